/*
 * Takes a member's identity papers and student applications, and lists the applications. Both
 * forms go the same way: all field errors are collected first, then an earlier submission may
 * stand in the way, and only then is the member's record changed and marked as waiting for a
 * decision. Student applications are also kept in a list per member, which both GET calls read.
 */
import { type Context, Hono } from 'hono'
import type { MemberStudent } from '../../src/records/member'
import { isDemo } from '../demo'
import { picture } from '../picture'
import { checkFilled, isRefused } from '../sign-in-form'
import { dayFromNow, perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'

interface Photo {
  extension: string
  base64: string
}
/**
 * Puts the picture itself into the address, so that a record can show it without a stored file.
 */
const address = ({ base64 }: Photo) => `data:image/jpeg;base64,${base64}`
const photoMissing = (c: Context) => [say(c, 'Please add a photo.', '请上传照片。')]

export const documentCalls = new Hono<SignedIn>()

interface IdentityForm {
  identification_name: string
  identification_no: string
  image: Photo
}

documentCalls.post('/settings/identification', signedIn, async (c) => {
  const { member } = c.var
  const form = await sent<IdentityForm>(c)
  const errors = checkFilled(c, form, 'identification_name', 'identification_no')
  // Runs only for a number that was sent, so a missing one keeps the message from checkFilled.
  // 123456-78-9012 passes, while the same digits without hyphens do not.
  if (form.identification_no && !/^\d{6}-\d{2}-\d{4}$/.test(form.identification_no))
    errors.identification_no = [say(c, 'This number is not complete.', '号码不完整。')]
  if (!form.image?.base64) errors.img = photoMissing(c)
  if (isRefused(errors)) return refuseFields(c, errors)
  // Only an accepted identity blocks another submission. With 0, the member may send the form
  // again, and it replaces the earlier details.
  if (member.is_identified === 1) return refuse(c, 'already_submitted')
  const { identification_name, identification_no, image } = form as IdentityForm
  const identification_image = address(image)
  // Now the staff looks at it.
  const waiting = { is_identified: 0, identification_remark: '' }
  // Emptying the remark along with the new details keeps a comment on an earlier submission from
  // showing beside this one.
  Object.assign(member, { identification_name, identification_no, identification_image, ...waiting })
  return c.json({ success: true })
})

/** Those whose logo the app has, by its name. */
const schools: Record<string, string> = {
  'INTI International University': 'inti',
  'Multimedia University': 'mmu',
  'Sunway University': 'sunway',
  "Taylor's University": 'taylors',
  'Universiti Kebangsaan Malaysia': 'ukm',
  'Universiti Malaya': 'um',
  'Universiti Putra Malaysia': 'upm',
  'Universiti Sains Malaysia': 'usm',
  'Universiti Teknologi Malaysia': 'utm',
  'Universiti Tunku Abdul Rahman': 'utar',
}
/**
 * The choices that the student form gets; the call that takes the form does not compare the course
 * with them.
 */
export const courseNames = [
  'Accounting',
  'Architecture',
  'Business Administration',
  'Civil Engineering',
  'Computer Science',
  'Graphic Design',
  'Law',
  'Mass Communication',
  'Medicine',
  'Pharmacy',
]

/** Earlier applications, the latest first. */
const applicationsOf = perMember((member): MemberStudent[] =>
  isDemo(member)
    ? [
        {
          university: 'Universiti Malaya',
          course: 'Business Administration',
          started_at: '2015-09-07',
          expired_at: '2018-07-31',
          attachments: [picture(4, 'UM'), picture(33)],
          expired: 1,
        },
        {
          university: 'Kolej Vokasional Klang',
          course: 'Accounting',
          started_at: '2012-01-09',
          expired_at: '2014-11-28',
          attachments: [],
          expired: 1,
        },
      ]
    : [],
)

// The institutions are the keys of the table of logos, so each one offered here has a logo.
documentCalls.get('/account/student', signedIn, (c) =>
  c.json({
    institutions: Object.keys(schools),
    courses: courseNames,
    member_students: applicationsOf(c.var.member.id),
  }),
)

// The same list as member_students above, without the choices for the form.
documentCalls.get('/account/student-history', signedIn, (c) =>
  c.json({ student_histories: applicationsOf(c.var.member.id) }),
)

interface StudentForm {
  institution: string
  course: string
  started_at: string
  expired_at: string
  images: Photo[]
}

documentCalls.post('/account/student', signedIn, async (c) => {
  const { member } = c.var
  const form = await sent<StudentForm>(c)
  const errors = checkFilled(c, form, 'institution', 'course', 'started_at', 'expired_at')
  if (!form.images?.length) errors.images = photoMissing(c)
  // Compares the dates as text, which needs both to be written year first, like 2018-07-31. A card
  // that ends today counts as expired already.
  if (form.expired_at && form.expired_at <= dayFromNow(0))
    errors.expired_at = [say(c, 'The student card has expired.', '学生证已过期。')]
  if (isRefused(errors)) return refuseFields(c, errors)
  // A new application needs the latest one to be absent, expired or failed. One that is pending
  // therefore blocks the next.
  const latest = member.member_student
  if (latest && !latest.expired && latest.status !== 'fail')
    return c.json({ success: false, message: 'already_submitted' })
  const { institution, course, started_at, expired_at, images } = form as StudentForm
  // An institution outside the table of logos leaves university_image undefined, and the
  // application is stored all the same.
  member.member_student = {
    status: 'pending',
    university: institution,
    university_image: schools[institution],
    course,
    started_at,
    expired_at,
    attachments: images.map(address),
    expired: 0,
  }
  member.is_student = 0
  // The list gets the very object that the member holds, so a later change of its status shows in
  // both places. Adding it at the front keeps the latest first.
  applicationsOf(member.id).unshift(member.member_student)
  return c.json({ success: true })
})
