/* Position, contacts and map drags, played by a browser. */
import { WebPlugin } from '@capacitor/core'
import { phone } from './stand-in'

/**
 * The code travels on the error itself, so a caller can tell the refusals apart.
 */
const refusal = (code: string) => Object.assign(new Error('No position'), { code })

export class Geolocation extends WebPlugin {
  async getCurrentPosition() {
    // May be a promise: the answer then waits until it settles.
    const position = await phone.position
    if (position === 'off') throw refusal('OS-PLUG-GLOC-0007')
    if (!position) throw refusal('OS-PLUG-GLOC-0003')
    const [latitude, longitude] = position.split(',').map(Number)
    return { coords: { latitude, longitude } }
  }
}

export class Contacts extends WebPlugin {
  async pickContact() {
    if (!phone.contact) throw new Error('cancelled')
    const { name, phone: number } = phone.contact
    // Without a number the list is empty, not a list with an empty entry.
    return { contact: { name: { given: name }, phones: number ? [{ number }] : [] } }
  }
}

export class MapDrags extends WebPlugin {
  drag(position: string) {
    // `true` keeps the drag until a listener is there to hear it.
    this.notifyListeners('drag', position, true)
  }
}
