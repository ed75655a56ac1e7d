import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { settled } from '@/api/under-way'
import { errorDialog } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { naming } from '@/helpers/sheets'
import { lookFor } from '@/helpers/waiting'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import type { LinkedItem, Post } from '@/records/post'

interface Saved {
  success?: boolean
}

/** What is sent. A picture that the post had already is only named by its address. */
const newPost = () => ({
  cover_image: { extension: null as string | null, base64: null as string | null },
  images: [] as { extension?: string; base64: string }[],
  title: null as string | null,
  description: null as string | null,
  type: 'share',
  link_items: [] as LinkedItem[],
})

/** The service may have cut the blanks at a text's ends; a chosen hashtag leaves one there. */
const isSame = (text?: string | null, other?: string | null) => (text ?? '').trim() === (other ?? '').trim()

/** A post that is being written, or the one that is being changed. It goes out once its `pictures` are there. */
export function useEditor(post_id: string | number | undefined, pictures: () => Promise<boolean>) {
  const { form, errors, sending, send } = useForm(newPost, { isLasting: true })
  const { whileHere } = useHere()

  const { data, failed, load } = useLoading(async () => {
    await settled(path`posts/${post_id!}`)
    const { post } = await holding($http.get<{ post?: Post }>(path`posts/${post_id!}/edit`), 'post')
    const { cover_img = null, images, title = null, description_orig = null, type, link_items } = post!
    Object.assign(form, {
      cover_image: { extension: null, base64: cover_img },
      images: (images ?? []).map((address) => ({ base64: address ?? '' })),
      ...{ title, description: description_orig, type, link_items: link_items ?? [] },
    })
    return post!
  })
  if (post_id) void load()

  const backToOwnPosts = whileHere(() => returnTo('my_community'))
  let named: ReturnType<typeof naming>
  async function submit() {
    named = naming(form.title)
    const answer = await send(async () => {
      if (!(await pictures())) return undefined
      return post_id
        ? accepted($http.put<Saved>(path`posts/${post_id}`, form))
        : orLook(accepted($http.post<Saved>('posts', form)), look)
    })
    if (answer) tellSaved()
  }

  /** After a lost answer: the member's newest post is this one, or it hasn't arrived. */
  async function look() {
    if (await lookFor(isNewest())) tellSaved()
  }
  async function isNewest() {
    const { posts } = await $http.get<{ posts?: Post[] }>('author?limit=1')
    const newest = posts?.[0]
    if (!newest || !isSame(newest.title, form.title)) return false
    // Another one may have the same title.
    const { post } = await $http.get<{ post?: Post }>(path`posts/${newest.id}/edit`)
    return isSame(post?.description_orig, form.description)
  }

  function tellSaved() {
    const text = t(`dialog.message.${post_id ? 'update' : 'create'}_post`)
    errorDialog(t('dialog.title.success'), named(text), t('common.ok'), backToOwnPosts)
  }

  return { form, errors, sending, loaded: data, failed, load, submit }
}
