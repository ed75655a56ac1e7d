import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { showRefusal } from '@/helpers/refusal'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import type { LinkedItem, Post } from '@/records/post'

/** What is sent. A picture that the post had already is only named by its address. */
const newPost = () => ({
  cover_image: { extension: null as string | null, base64: null as string | null },
  images: [] as { extension?: string; base64: string }[],
  title: null as string | null,
  description: null as string | null,
  type: 'share',
  link_items: [] as LinkedItem[],
})

/** A post that is being written, or the one that is being changed. */
export function useEditor(post_id?: string | number) {
  const { form, errors, sending, send } = useForm(newPost)

  const { data, failed, load } = useLoading(async () => {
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

  async function submit() {
    const request = () => (post_id ? $http.put(path`posts/${post_id}`, form) : $http.post('posts', form))
    const answer = await send(() => accepted(request() as Promise<{ success?: boolean }>), showRefusal)
    if (!answer) return
    const text = t(`dialog.message.${post_id ? 'update' : 'create'}_post`)
    errorDialog(t('dialog.title.success'), text, t('common.ok'), () => void replace('my_community'))
  }

  return { form, errors, sending, loaded: data, failed, load, submit }
}
