/*
 * Keeps, for one member, the reviews they can see and what they did with them. The seeds are
 * turned into reviews once, when the member's `Reviews` is built, while those from shipments are
 * gathered at each reading and remembered by id. `all` joins both, drops the hidden and sorts, and
 * `find` goes through it. The functions at the end shape the result for the list and the
 * dashboard.
 */
import type { Context } from 'hono'
import type { Comment } from '../../src/records/comment'
import { memberNumber } from '../../src/records/member'
import type { FeedReview } from '../../src/records/review'
import { localShipmentsOf } from '../local-shipments/store'
import { picture } from '../picture'
import { type Text, writers } from '../posts/seed'
import { shipmentsOf } from '../shipments/store'
import { type KnownMember, perMember, say } from '../state'
import { reviewSeeds, type ReviewSeed } from './seed'

/**
 * Both languages stay in `text`; the one to show is picked when a call is answered.
 */
type KnownComment = Omit<Comment, 'content' | 'sub_comments'> & { text: Text; sub_comments: KnownComment[] }

/** A review with what this member did there. */
export interface KnownReview {
  id: number
  by: number
  rating: number
  text: Text
  images: string[]
  at: string
  official?: Text
  /**
   * Changed in place by the like calls, together with `total_like`.
   */
  is_like: boolean
  total_like: number
  comments: KnownComment[]
}

/**
 * The Swedish form is year, month, day, then time, so these strings sort by time as plain text.
 * `all` and `age` rely on that form.
 */
const told = (time: Date) => time.toLocaleString('sv')
const hoursAgo = (hours: number) => told(new Date(Date.now() - hours * 3_600_000))

class Reviews {
  /**
   * Raised before use, so the first comment gets 70001. One counter serves all reviews, which
   * keeps comment ids unique for the member.
   */
  private lastComment = 70_000
  readonly hidden = new Set<string>()
  readonly reported = new Set<string>()
  /** When this member last wrote a comment. */
  lastWritten = 0
  private readonly others: KnownReview[]
  /**
   * Without this a shipment's review would be built anew at each reading and lose its likes and
   * comments.
   */
  private readonly own = new Map<number, KnownReview>()

  constructor(readonly member: KnownMember) {
    this.others = reviewSeeds.map((seed) => this.start(seed))
  }

  private start({
    id,
    by,
    rating,
    text,
    photos,
    hours,
    likes,
    official,
    comments = [],
  }: ReviewSeed): KnownReview {
    return {
      ...{ id, by, rating, text, official },
      images: photos.map((photo) => picture(photo)),
      at: hoursAgo(hours),
      is_like: false,
      total_like: likes,
      comments: comments.map((comment) => this.startComment(comment)),
    }
  }

  /**
   * The parent takes its number before its replies: in the first seed the question is 70001, its
   * reply 70002 and the next comment 70003.
   */
  private startComment({
    by,
    text,
    hours,
    likes = 0,
    replies = [],
  }: NonNullable<ReviewSeed['comments']>[number]) {
    const comment = this.write(by, text, hoursAgo(hours))
    comment.total_like = likes
    comment.sub_comments = replies.map((reply): KnownComment => this.startComment(reply))
    return comment
  }

  /**
   * The member's own entry is read live. An unknown number gives an empty object, so callers need
   * defaults but no null check.
   */
  writer = (number: number): Partial<KnownMember> =>
    number === memberNumber(this.member) ? this.member : (writers[number] ?? {})

  /**
   * Builds a comment without putting it anywhere; the caller adds it to a list. The reply list is
   * a new one each time, so no two comments share it.
   */
  write(by: number, text: Text, at: string): KnownComment {
    const { full_name = '', gender, level_id, avatar } = this.writer(by)
    return {
      ...{ id: ++this.lastComment, member_id: by, first_name: full_name.replace(/ \S+$/, '') },
      ...{ gender, avatar, level: level_id, text, created_at: at, updated_at: at },
      ...{ total_like: 0, is_like: false, sub_comments: [] },
    }
  }

  /** What the member wrote about a shipment stands among all others. */
  private fromShipments(): KnownReview[] {
    const { id } = this.member
    return [...shipmentsOf(id).all, ...localShipmentsOf(id)].flatMap(({ review, delivered_at }) => {
      if (!review) return []
      const known = this.own.get(review.id) ?? {
        ...{ id: review.id, by: memberNumber(this.member), rating: review.rating ?? 3 },
        text: [review.review ?? '', review.review ?? ''] as Text,
        images: (review.images ?? []).map(({ url }) => url),
        at: review.created_at ?? delivered_at ?? hoursAgo(0),
        ...{ is_like: false, total_like: 0, comments: [] },
      }
      this.own.set(review.id, known)
      return [known]
    })
  }

  /** The newest first. */
  get all() {
    // Sorts a fresh array, so `others` keeps its order. Comment keys contain a slash and cannot
    // match a bare review id here.
    return [...this.others, ...this.fromShipments()]
      .filter(({ id }) => !this.hidden.has(String(id)))
      .sort((one, other) => other.at.localeCompare(one.at))
  }

  find = (id: string) => this.all.find((review) => review.id === Number(id))
}

export const reviewsOf = perMember((member) => new Reviews(member))

/**
 * Rounds down: 59 minutes is just now, 29 and 47 hours are both yesterday, and 70 hours are 2
 * days. The T makes the text a form that parses as local time, the zone it was written in.
 */
function age(c: Context, at: string) {
  const hours = Math.floor((Date.now() - Date.parse(at.replace(' ', 'T'))) / 3_600_000)
  if (hours < 1) return say(c, 'Just now', '刚刚')
  if (hours < 24) return say(c, `${hours} hours ago`, `${hours} 小时前`)
  const days = Math.floor(hours / 24)
  return days === 1 ? say(c, 'Yesterday', '昨天') : say(c, `${days} days ago`, `${days} 天前`)
}

export function listedReview(c: Context, reviews: Reviews, review: KnownReview): FeedReview {
  const { id, by, rating, text, images, at, is_like, total_like, comments } = review
  const { full_name = '', level_id, avatar, gender } = reviews.writer(by)
  return {
    ...{ id, name: full_name, level: level_id, avatar, gender, images, is_like, total_like },
    time_readable: age(c, at),
    rating: { img: `/rating${rating}.png` },
    review: say(c, ...text),
    total_comment: comments.reduce((sum, { sub_comments }) => sum + 1 + sub_comments.length, 0),
    url: `https://www.lumora.example/reviews/${id}`,
  }
}

/** What the dashboard shows: those of others. */
export function reviewStrip(c: Context) {
  // The context is not typed for it, but `member` must have been set before this runs.
  const reviews = reviewsOf(c.get('member').id)
  // The seeds, with ids from 68 to 82, pass this filter. It comes before the cut, so reviews with
  // higher ids do not use up the six places.
  return reviews.all
    .filter(({ id }) => id < 1000)
    .slice(0, 6)
    .map(({ id, by, images, text }) => {
      const { avatar, gender } = reviews.writer(by)
      return { id, avatar, gender, images: images.map((url) => ({ url })), review: say(c, ...text) }
    })
}
