import type { Member } from './member'

/** What a small picture at the dashboard's edge invites to. */
export type Promotion = 'lumora_pro' | 'hiring_intern'

/** Where it's kept whether one was closed. */
export const promotionKeys: Record<Promotion, string> = {
  lumora_pro: 'lumora_pro_float',
  hiring_intern: 'job_application_float',
}

const isStudentNow = ({ is_student, member_student }: Member) =>
  Boolean(is_student && member_student && !member_student.expired)

/** The one to show on this visit: the next one waits until the first was closed before. */
export function promotionFor(
  member: Member,
  isClosed: (promotion: Promotion) => boolean,
): Promotion | undefined {
  if (!member.pro_subscription && !isClosed('lumora_pro')) return 'lumora_pro'
  return isStudentNow(member) && !isClosed('hiring_intern') ? 'hiring_intern' : undefined
}
