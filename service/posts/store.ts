/*
 * Builds each member's own view of the community and turns it into the records that the app reads.
 * The constructor pairs every seed, which holds the texts in both languages, with a Post and
 * comments made for this member alone. Hiding, liking, commenting and publishing then touch only
 * that Community. The describing functions run last, per request, because only the request tells
 * which language say() should pick.
 */
import type { Context } from 'hono'
import type { Comment } from '../../src/records/comment'
import { memberNumber } from '../../src/records/member'
import type { Post } from '../../src/records/post'
import { isDemo } from '../demo'
import { webSite } from '../feeds'
import { picture } from '../picture'
import { type KnownMember, perMember, say } from '../state'
import { earningsOf, type Earnings } from './earnings'
import { ownPostSeeds, postSeeds, type PostSeed as Seed, type Text, writers } from './seed'
import { cardSeeds, shortSeeds } from './short-seeds'

type CommentSeed = NonNullable<Seed['comments']>[number]

/** Texts wait in both languages for whoever asks. */
export type KnownComment = Omit<Comment, 'content' | 'sub_comments'> & {
  text: Text
  sub_comments: KnownComment[]
}

/**
 * Ages are kept in hours and become a UTC timestamp when this is called, so a seed's date counts
 * back from the moment its Community is built.
 */
const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString()

/** The community as one member finds it, with what this member did there. */
class Community {
  /**
   * Counts up before use, so the first comment gets 90001. The posts are sorted before their
   * comments are made, so the numbering starts with the newest post that has any.
   */
  private lastComment = 90_000
  /** What this member hid: "31", or "31/90001" for a comment. */
  readonly hidden = new Set<string>()
  readonly reported = new Set<string>()
  /** The newest first. */
  readonly posts
  readonly earnings: Earnings

  constructor(readonly member: KnownMember) {
    // The demo member gets copies of the own seeds under their number. An edit replaces fields on
    // the copy and leaves the shared seed as it was.
    const own = isDemo(member) ? ownPostSeeds.map((seed) => ({ ...seed, by: memberNumber(member) })) : []
    // The spread makes a new array, so sorting leaves the imported lists alone. Fewer hours means
    // newer, hence the ascending order.
    this.posts = [...postSeeds, ...shortSeeds, ...cardSeeds, ...own]
      .sort((one, other) => one.hours - other.hours)
      .map((seed) => ({ seed, ...this.start(seed) }))
    // Gives the demo member some bookmarks to begin with: even ids below 50, such as 24 and 22 of
    // the short posts, but none of the card posts from 1001 up.
    if (isDemo(member))
      for (const { seed, post } of this.posts) post.is_bookmark = seed.id % 2 === 0 && seed.id < 50
    this.earnings = earningsOf(own)
  }

  get own() {
    return this.posts.filter(({ seed }) => seed.by === memberNumber(this.member))
  }

  /** What a member reads: nothing hidden, and of what was taken down only their own. */
  get readable() {
    // Hiding applies to the member's own posts too; only the rule for rejected posts makes an
    // exception for their author.
    const isOwn = ({ by }: Seed) => by === memberNumber(this.member)
    return this.posts.filter(
      ({ seed }) => !this.hidden.has(String(seed.id)) && (!seed.rejected || isOwn(seed)),
    )
  }

  /**
   * The first published post becomes 2001, above the card posts. The counter belongs to one
   * Community, so two members may both have a post 2001.
   */
  private lastPost = 2000
  publish(fields: Pick<Seed, 'title' | 'text' | 'keywords' | 'type' | 'written'>) {
    const seed: Seed = {
      ...{ id: ++this.lastPost, by: memberNumber(this.member), hues: [], hours: 0, views: 0, likes: 0 },
      ...fields,
    }
    // Going in at the front keeps the list newest first without sorting it again.
    this.posts.unshift({ seed, ...this.start(seed) })
  }

  private start({ id, by, comments = [], hours, views, likes }: Seed) {
    const post: Post = {
      id,
      member_id: by,
      created_at: hoursAgo(hours),
      total_view: views,
      total_like: likes,
      is_like: false,
      is_bookmark: false,
    }
    return { post, comments: comments.map((comment) => this.startComment(comment)) }
  }

  private startComment({ by, text, hours, likes = 0, replies = [] }: CommentSeed): KnownComment {
    // The parent is written before its replies, so it has the lower id.
    const comment = this.write(by, text, hoursAgo(hours))
    comment.total_like = likes
    comment.sub_comments = replies.map((reply) => this.startComment(reply))
    return comment
  }

  private write(by: number, text: Text, at: string): KnownComment {
    // An unknown author yields an empty record, hence the default name. The replace below drops
    // the last word of a name: three words keep the first two, and a single word stays whole.
    const { full_name = '', gender, level_id, avatar } = this.writer(by)
    return {
      id: ++this.lastComment,
      member_id: by,
      first_name: full_name.replace(/ \S+$/, ''),
      gender,
      avatar,
      level: level_id,
      text,
      created_at: at,
      updated_at: at,
      total_like: 0,
      is_like: false,
      sub_comments: [],
    }
  }

  /**
   * An arrow function, because postFeed takes it off the community and calls it without its
   * object. The member's own number is tried first, so their posts show their present profile.
   */
  writer = (number: number): Partial<KnownMember> =>
    number === memberNumber(this.member) ? this.member : (writers[number] ?? {})

  /**
   * An id that isn't a number becomes NaN, which equals nothing, so the result is undefined.
   */
  find = (id: string) => this.posts.find(({ post }) => post.id === Number(id))

  findComment = (id: string, comment: string) =>
    this.find(id)
      ?.comments.flatMap((one) => [one, ...one.sub_comments])
      .find((one) => one.id === Number(comment))

  /** The newest comment and the newest reply come last, as in a talk. */
  comment(to: KnownComment[], content: string) {
    // What a member types exists in one language only, so it fills both places and say() finds it
    // either way.
    const comment = this.write(memberNumber(this.member), [content, content], hoursAgo(0))
    to.push(comment)
    return comment.id
  }
}

export const communityOf = perMember((member) => new Community(member))
type KnownPost = Community['posts'][number]

/** What the dashboard shows: what others wrote, without what the member hid. */
export function postFeed(c: Context) {
  const member = c.get('member') as KnownMember
  // Filtering comes before the cut to eight, so own and hidden posts don't use up places.
  const { posts, hidden, writer } = communityOf(member.id)
  return posts
    .filter(({ seed }) => seed.by !== memberNumber(member) && !hidden.has(String(seed.id)))
    .slice(0, 8)
    .map(({ seed }) => {
      const { avatar, gender } = writer(seed.by)
      return {
        id: seed.id,
        cover_img: coverOf(seed),
        title: say(c, ...seed.title),
        member: { avatar, gender },
      }
    })
}

/**
 * Pictures from the form win over hues, which an edited seed still carries. Without either, the
 * cover is an empty string.
 */
const coverOf = ({ hues, written }: Seed) => written?.images[0] ?? (hues.length ? picture(hues[0]!) : '')

/** The text with its hashtags, as it stands in the editor. */
export const typedText = (c: Context, { text, keywords, written }: Seed) =>
  written?.orig ?? [say(c, ...text), ...keywords.map((keyword) => `#${say(c, ...keyword)}`)].join(' ')

/**
 * The spread of post brings the member's likes, bookmark and counts; the seed adds the rest in the
 * asker's language. Linked items from the form win over those of the seed. Seed items are numbered
 * by post, so item 0 of post 31 is 31 * 200 = 6200, and ids can't meet while a post has at most
 * 200 items.
 */
export function describePost(c: Context, community: Community, { seed, post }: KnownPost): Post {
  const { full_name, avatar, gender, level_id } = community.writer(seed.by)
  return {
    ...post,
    title: say(c, ...seed.title),
    type: seed.type,
    status: seed.rejected ? -1 : 1,
    is_hide: false,
    cover_img: coverOf(seed),
    images: seed.written?.images ?? seed.hues.map((hue) => picture(hue, '', 800, 800)),
    description: {
      description: say(c, ...seed.text),
      keywords: seed.keywords.map((keyword) => say(c, ...keyword)),
    },
    url: `${webSite}/posts/${seed.id}`,
    member: { full_name, avatar, gender, level_id },
    total_income: seed.income ?? 0,
    link_items:
      seed.written?.items ??
      seed.items?.map(({ title, hue, price, before, is_tmall }, index) => ({
        id: seed.id * 200 + index,
        source_id: String(684_000_000_000 + seed.id * 200 + index),
        title: say(c, ...title),
        image: picture(hue, '', 200, 200),
        price,
        price_original: before ?? price,
        is_tmall,
      })),
  }
}

/** Those that the member hid are left out. */
export const describeComments = (
  c: Context,
  hidden: Set<string>,
  post: Post,
  comments: KnownComment[],
): Comment[] =>
  comments
    .filter(({ id }) => !hidden.has(`${post.id}/${id}`))
    .map(({ text, sub_comments, ...comment }) => ({
      ...comment,
      content: say(c, ...text),
      sub_comments: describeComments(c, hidden, post, sub_comments),
    }))
