/** A picture as the service would host it: a soft gradient with a parcel and, if given, a line of text. */
export function picture(hue: number, text = '', width = 640, height = 480): string {
  const middle = height / 2
  const size = height / 4
  const left = text ? height / 3 : width / 2
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<linearGradient id="a" x2="1" y2="1"><stop stop-color="hsl(${hue} 75% 70%)"/><stop offset="1" stop-color="hsl(${hue + 35} 70% 48%)"/></linearGradient>
<path fill="url(#a)" d="M0 0h${width}v${height}H0z"/>
<circle cx="${width}" cy="0" r="${height * 0.7}" fill="#fff" opacity=".14"/>
<g transform="translate(${left} ${middle}) scale(${size / 24})" fill="#fff" stroke="hsl(${hue + 35} 60% 40%)" stroke-width="1.2" stroke-linejoin="round">
<path d="m0-20 20 9v22L0 20l-20-9v-22z"/><path fill="none" d="m-20-11 20 9 20-9M0-2v22M-10-15.5l20 9v6"/></g>
<text x="${left + height / 3}" y="${middle}" dominant-baseline="central" font-family="sans-serif" font-weight="700" font-size="${height / 6}" fill="#fff">${text}</text></svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg.replaceAll('\n', ''))}`
}
