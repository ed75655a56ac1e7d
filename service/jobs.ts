/*
 * Takes job applications and partner requests, and gives back what a member has sent. Applications
 * are held per member, with a few past ones for a demo member. A submission is checked for empty
 * fields, then for an open application to the same position, and only then recorded. Recording
 * touches two places, the list of applications and the status in aboutMember, which have to change
 * together.
 */
import { Hono } from 'hono'
import { courseNames } from './account/documents'
import { isDemo } from './demo'
import { aboutMember } from './members'
import { picture } from './picture'
import { hoursAgo } from './rewards/pages'
import { checkFilled, isRefused } from './sign-in-form'
import { perMember, refuseFields, say, sent, type SignedIn, signedIn } from './state'

interface Application {
  id: number
  position_applied: string
  status: string
  job_type: string | null
  created_at: string
}

let lastId = 950_500

/**
 * Age is given in days and turned into hours, with three more added: 9 days become 219 hours. Ids
 * follow the order of the calls, not the dates.
 */
const application = (position_applied: string, status: string, days: number, job_type = 'full_time') => ({
  id: ++lastId,
  position_applied,
  status,
  job_type,
  created_at: hoursAgo(days * 24 + 3),
})

/**
 * Written from the newest to the oldest, which is the order that submit keeps by adding in front.
 */
const applicationsOf = perMember((member): Application[] =>
  isDemo(member)
    ? [
        application('marketing', 'interviewing', 9),
        application('customer_service', 'interview_successful', 380, 'part_time'),
        application('hr', 'position_unavailable', 402),
        application('web_developer', 'experience_not_match', 731, 'internship'),
        application('sales', 'withdraw', 760),
      ]
    : [],
)

export const jobCalls = new Hono<SignedIn>()

jobCalls.get('/job-applications/get-job-application-history-data', signedIn, (c) =>
  c.json({ history_job_applications: applicationsOf(c.var.member.id) }),
)

jobCalls.get('/job-applications/get-job-applciation-modal-data', signedIn, (c) => {
  // An age that is not set becomes null, since JSON would leave out an undefined one and the key
  // would be missing.
  const { full_name, phone, email, age = null, gender } = c.var.member
  return c.json({ courses: courseNames, full_name, contact_number: phone, email, age, gender })
})

interface JobForm {
  full_name: string
  contact_number: string
  email: string
  gender: string
  age: string
  marital_status: string
  position_applied: string
  job_type: string | null
  resume: { base64: string | null }
}

jobCalls.post('/job-applications/submit', signedIn, async (c) => {
  const { id } = c.var.member
  const form = await sent<JobForm>(c)
  const errors = checkFilled(
    c,
    form,
    'full_name',
    'contact_number',
    'email',
    'gender',
    'age',
    'marital_status',
    'position_applied',
  )
  // The file lies one level down in resume, out of reach of the check by field names, so its error
  // is added by hand. This has to come before isRefused looks at the errors.
  if (!form.resume?.base64) errors.resume = [say(c, 'Please add your resume.', '请上传简历。')]
  if (isRefused(errors)) return refuseFields(c, errors)
  const { position_applied = '', job_type = null } = form
  const all = applicationsOf(id)
  // One at a time for each position.
  if (all.some((one) => one.position_applied === position_applied && one.status === 'submitted'))
    return c.json({ success: false }, 400)
  // The helper would date this three hours back and take a job_type of its own, 'full_time'. The
  // fields after the spread correct both: the time is now, and a job_type not given stays null.
  all.unshift({ ...application(position_applied, 'submitted', 0), job_type, created_at: hoursAgo(0) })
  aboutMember(id).job_application_status = 'submitted'
  return c.json({ success: true })
})

/** What the service's own site holds for the app. */
jobCalls.get('/-/content/assets/img/job-recruitment.png', (c) => {
  // Takes the part of the data URL after its first comma and decodes it to plain SVG. A bare comma
  // inside the picture would cut it short, so its commas must be encoded.
  const [, svg = ''] = picture(29).split(',')
  return c.body(decodeURIComponent(svg), 200, { 'Content-Type': 'image/svg+xml' })
})

/** Applications of those who want to be partners. */
const partnerships = perMember(() => ({ sent: undefined as object | undefined }))

jobCalls.get('/settings/join-us', signedIn, (c) =>
  c.json({ data: partnerships(c.var.member.id).sent ?? null }),
)

jobCalls.post('/settings/join-us', signedIn, async (c) => {
  const form = await sent<Record<'name' | 'gender' | 'phone' | 'email', string>>(c)
  const errors = checkFilled(c, form, 'name', 'gender', 'phone', 'email')
  if (isRefused(errors)) return refuseFields(c, errors)
  // One request is held per member, and a new one replaces it.
  partnerships(c.var.member.id).sent = form
  return c.json({ success: true })
})
