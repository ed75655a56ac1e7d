import { open } from '@/navigation'
import type { Article } from '@/records/article'

/** Lists have the whole article: it's shown at once, and asked for only when the member comes back to it. */
export const openArticle = (article: Article) =>
  open('help-center-detail-info', {
    params: { article, handle: article.category_handle, info_handle: article.handle },
  })
