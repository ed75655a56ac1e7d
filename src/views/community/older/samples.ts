/*
 * Draws pictures as inline SVG addresses that need no request, and makes comments to begin a talk
 * with. The comments come from a function, so each caller gets objects of its own to change.
 */
import type { Comment } from '@/records/comment'

/** A picture that tells its own size. */
const sample = (width: number, height: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><path fill="#dfeaf0" d="M0 0h${width}v${height}H0z"/><text x="50%" y="50%" text-anchor="middle" font-family="sans-serif" font-size="48" fill="#5d6b76">${width} × ${height}</text></svg>`,
  )}`

/**
 * A portrait of 3:4, a narrower one of 1:2 and a square.
 */
export const samplePictures = [sample(600, 800), sample(400, 800), sample(800, 800)]

const said = (id: number, first_name: string, content: string): Comment => ({
  ...{ id, first_name, content },
  ...{ level: 1, total_like: 1 },
})

/** Until the member has written something. */
export const sampleComments = () => [said(11, 'Ana', 'abc'), said(12, 'Ben', 'hey'), said(14, 'Chai', 'ok')]
