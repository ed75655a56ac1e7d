import './phone/older'
import './phone/quick-taps'
import './sass/icons.css'
import './sass/main.scss'
import { createApp } from 'vue'
import App from './App.vue'
import { onSessionEnded } from './api/client'
import { endVisit } from './helpers/member'
import { i18n, loadAllTexts, startTranslations } from './i18n'
import { router } from './navigation'
import './phone/stand-in'
import { onDeviceReady } from './startup'
import { session } from './session'
import { pinia } from './store'
import login from './views/login.vue'
import splash from './views/splash.vue'

onSessionEnded(() => void endVisit())

// The first screens come with the first script: nothing is loaded to open them.
router.addRoute({ path: '/', name: 'splash', component: splash })
router.addRoute({ path: '/login', name: 'login', component: login })

/** What lies behind in the history was the last member's: without a session only these open. */
const entrances = ['splash', 'login', 'register', 'forget-password']
router.beforeEach(
  ({ name }) =>
    Boolean(session.token) || entrances.includes(String(name)) || { name: 'login', replace: true },
)

await startTranslations()
// A signed-in member is about to need them.
if (session.token) void loadAllTexts().catch(() => {})
createApp(App).use(pinia).use(router).use(i18n).mount('#app')
onDeviceReady()
