import '@/sass/icons.css'
import '@/sass/main.scss'
import { createApp, h } from 'vue'

// One field in the app's framework and style sheet: what the app's own start is measured against.
createApp({ render: () => h('input', { class: 'form-control', type: 'email' }) }).mount('#app')
