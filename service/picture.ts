/** Quiet colours that go together: the ground, what is near, what is far, and one that stands out. */
const palettes = [
  ['#e3f3f8', '#0b7391', '#a9dcea', '#f2a65a'],
  ['#fbeee0', '#c8663b', '#f3cda5', '#2f8f9d'],
  ['#e7f1e6', '#4f8a5b', '#b9d8b7', '#e5a13d'],
  ['#f8e8ea', '#b4505f', '#ebbcc3', '#2f6f8f'],
  ['#eceaf6', '#5f5aa2', '#c6c2e6', '#ef9a6b'],
  ['#fdf3d6', '#a9791c', '#f0d894', '#3a7d8c'],
] as const

/** Drawn on 240 × 180, from the ground line at 140 upwards. */
const scenes: ((near: string, far: string, bright: string) => string)[] = [
  // Parcels, one on top of two others.
  (
    near,
    far,
    bright,
  ) => `<rect x="66" y="92" width="56" height="48" rx="3" fill="${near}"/><path fill="${bright}" d="M88 92h12v20l-6-4-6 4z"/>
<rect x="126" y="104" width="48" height="36" rx="3" fill="${far}"/><path fill="${near}" opacity=".5" d="M144 104h12v14h-12z"/>
<rect x="88" y="54" width="46" height="38" rx="3" fill="#fff"/><path fill="${far}" d="M105 54h12v14h-12z"/>`,
  // A ship with containers.
  (
    near,
    far,
    bright,
  ) => `<path fill="${far}" opacity=".6" d="M0 140q15-8 30 0t30 0 30 0 30 0 30 0 30 0 30 0 30 0v40H0z"/><path fill="${near}" d="M46 112h148l-16 30H64z"/>
<path fill="#fff" d="M150 74h26v38h-26z"/><path fill="${near}" d="M155 80h16v6h-16z"/><path fill="${bright}" d="M66 92h26v20H66z"/><path fill="${far}" d="M94 92h26v20H94z"/><path fill="#fff" d="M122 92h26v20h-26z"/><path fill="${far}" d="M80 72h26v20H80z"/><path fill="${near}" opacity=".7" d="M108 72h26v20h-26z"/>`,
  // A van on its round.
  (
    near,
    far,
    bright,
  ) => `<path fill="${far}" d="M24 140V96h26v44zM182 140V84h34v56z" opacity=".7"/><rect x="62" y="84" width="74" height="46" rx="5" fill="#fff"/><path fill="${near}" d="M136 98h24l16 18v14h-40z"/><path fill="#fff" opacity=".8" d="M142 104h15l10 12h-25z"/>
<path fill="${bright}" d="M86 98h26v18H86z"/><path stroke="#fff" stroke-width="3" d="M99 98v18"/><g fill="#22343f"><circle cx="84" cy="131" r="10"/><circle cx="154" cy="131" r="10"/></g><g fill="#fff"><circle cx="84" cy="131" r="4"/><circle cx="154" cy="131" r="4"/></g>`,
  // A plane over the clouds.
  (
    near,
    far,
    bright,
  ) => `<g fill="#fff"><circle cx="52" cy="132" r="20"/><circle cx="78" cy="122" r="26"/><circle cx="106" cy="134" r="18"/><circle cx="178" cy="130" r="22"/><circle cx="204" cy="138" r="17"/><path d="M34 134h90v18H34zM160 134h60v18h-60z"/></g>
<g transform="rotate(-14 126 72)"><path fill="${near}" d="M70 64h92q22 2 28 12-8 8-28 8H84z"/><path fill="${bright}" d="M70 64 58 42h13l18 22zM112 78h26l-30 30H94z"/><path fill="${far}" d="M116 64h18l-18-18h-12z"/></g>`,
  // A doorstep with a delivery.
  (
    near,
    far,
    bright,
  ) => `<path fill="${far}" d="M56 140V70l64-36 64 36v70z"/><path fill="${near}" d="m48 74 72-42 72 42-6 8-66-38-66 38z"/><rect x="102" y="88" width="36" height="52" rx="3" fill="${near}"/><circle cx="131" cy="116" r="2.5" fill="#fff"/>
<path fill="#fff" d="M70 92h20v20H70zM150 92h20v20h-20z"/><rect x="142" y="120" width="28" height="20" rx="2" fill="${bright}"/><path fill="#fff" opacity=".8" d="M153 120h6v9h-6z"/>`,
  // A shelf of the warehouse.
  (
    near,
    far,
    bright,
  ) => `<g fill="${near}"><path d="M48 44h5v96h-5zM187 44h5v96h-5zM48 84h144v5H48zM48 134h144v6H48z"/></g><rect x="62" y="58" width="30" height="26" rx="2" fill="${bright}"/><rect x="96" y="50" width="36" height="34" rx="2" fill="#fff"/><rect x="138" y="62" width="26" height="22" rx="2" fill="${far}"/>
<rect x="64" y="104" width="40" height="30" rx="2" fill="#fff"/><rect x="110" y="98" width="28" height="36" rx="2" fill="${far}"/><rect x="144" y="108" width="34" height="26" rx="2" fill="${bright}" opacity=".8"/>`,
  // A present among what was bought.
  (
    near,
    far,
    bright,
  ) => `<rect x="92" y="84" width="60" height="56" rx="4" fill="${near}"/><path fill="#fff" d="M117 84h10v56h-10z"/><rect x="86" y="72" width="72" height="16" rx="3" fill="${bright}"/><path fill="none" stroke="${bright}" stroke-width="6" d="M122 72q-26-2-20-18t20 18q14-34 20-18t-20 18"/>
<path fill="${far}" d="M48 100h32v40H48zM170 108h26v32h-26z"/><path fill="none" stroke="${far}" stroke-width="4" d="M56 100q0-14 8-14t8 14"/>`,
]

/**
 * Line breaks only keep the templates readable and are dropped. The encoding is needed because a
 * bare # of a colour would end the data address and start a fragment.
 */
const asAddress = (svg: string) => `data:image/svg+xml,${encodeURIComponent(svg.replaceAll('\n', ''))}`

/** A picture as the service would host it: what it shows and its colours follow from the number. */
export function picture(number: number, text = '', width = 640, height = 480): string {
  // The palette changes with each number and the scene with every fifth. Number 7 takes palette 7
  // % 6 = 1 and scene floor(7 / 5) = 1, the ship; 5 to 9 all show the ship, each in other colours.
  // The pairs repeat after 210 numbers. The number has to be whole and not negative, or the lookup
  // finds nothing and the destructuring throws.
  const [ground, near, far, bright] = palettes[number % palettes.length]!
  const scene = scenes[Math.floor(number / 5) % scenes.length]!(near, far, bright)
  // A banner shows the whole scene, other shapes are filled with it.
  const isBanner = width > height * 2
  // A banner fits the height of the drawing, so nothing is cut off and the sides stay free. Other
  // shapes take the larger factor and overflow in one direction: 400 × 400 gives max(1.67, 2.22) =
  // 2.22, a drawing about 533 wide of which 400 show.
  const scale = isBanner ? height / 180 : Math.max(width / 240, height / 180)
  // With words the scene moves to the right edge and leaves room for them, otherwise it is
  // centred. A banner of 1200 × 400 puts the 533 wide scene at 667 with words and at 333 without.
  // A negative value cuts both sides equally.
  const left = text ? width - 240 * scale : (width - 240 * scale) / 2
  // Lines up the bottom edges, so that what doesn't fit is lost from the sky and not from the
  // ground: 400 × 250 gives a scale of 1.67 and a top of -50.
  const top = height - 180 * scale
  const words = `<text x="${height / 5}" y="${height / 2}" dominant-baseline="central" font-family="sans-serif" font-weight="700" font-size="${height / 5.5}" fill="${near}">${text}</text>`
  // Later shapes cover earlier ones: ground colour, sun, far strip, scene, words. The strip lies
  // inside the moved and scaled group, so its start and width are divided back to span the whole
  // picture. In the 1200 × 400 banner without words it runs from -150 for 540 units, which lands
  // on 0 to 1200.
  return asAddress(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<path fill="${ground}" d="M0 0h${width}v${height}H0z"/><g transform="translate(${left} ${top}) scale(${scale})">
<circle cx="176" cy="52" r="26" fill="#fff" opacity=".75"/><path fill="${far}" opacity=".35" d="M${-left / scale} 140h${width / scale}v40H${-left / scale}z"/>${scene}</g>${text && words}</svg>`)
}

/** A member's face. */
export function portrait(number: number): string {
  // The third colour of the palette is skipped, as a face has no far side.
  const [ground, near, , bright] = palettes[number % palettes.length]!
  const skin = ['#f3c9a5', '#e0a97e', '#c98d62'][number % 3]!
  // Hair changes every third number while skin changes with each one, so neighbours differ. Number
  // 1 gets the second skin and the first hair, number 4 the same skin with the second hair. Faces
  // repeat after 18 numbers.
  const hair = ['#2c2430', '#4a3226', '#1f2a33'][Math.floor(number / 3) % 3]!
  // Odd numbers get 1, even ones 0. It decides both the long hair and the colour of the clothes.
  const isLong = number % 2
  // The long hair is drawn first so that shoulders, neck and head lie over it; the fringe comes
  // last, on top of the forehead.
  return asAddress(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96" width="96" height="96"><path fill="${ground}" d="M0 0h96v96H0z"/>
${isLong ? `<path fill="${hair}" d="M24 74V42a24 24 0 0 1 48 0v32z"/>` : ''}<path fill="${isLong ? bright : near}" d="M14 96q2-24 34-24t34 24z"/><path fill="${skin}" d="M40 60h16v14q-8 8-16 0z"/><circle cx="48" cy="45" r="18" fill="${skin}"/>
<path fill="${hair}" d="M29 45q-2-24 19-24t19 24q-6-12-16-13-14 1-22 13z"/></svg>`)
}
