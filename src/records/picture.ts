/** A picture's address in full size, without the service's mark for a small one. An empty one is drawn. */
export const fullSize = (address?: string | null) =>
  address ? address.replace('.thumb.', '.') : 'static/empty-square.png'
