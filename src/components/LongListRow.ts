import { defineComponent, h, type PropType, type VNode } from 'vue'

/** A component and a box of its own, so that scrolling draws the new rows and leaves the others alone. */
export const LongListRow = defineComponent({
  props: {
    row: { type: null, required: true },
    index: { type: Number, required: true },
    draw: { type: Function as PropType<(props: { row: never; index: number }) => VNode[]>, required: true },
  },
  render() {
    const { row, index } = this
    return h('div', { style: 'contain: layout style' }, this.draw({ row: row as never, index }))
  },
})
