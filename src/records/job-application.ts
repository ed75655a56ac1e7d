/** An application for a job, as its history tells it. */
export interface SentApplication {
  position_applied: string
  status: string
  job_type: string | null
  created_at: string
}

const underWay = { colour: 'chip-lightblue', icon: 'fas fa-eye' }
const successful = { colour: 'chip-green', icon: 'fas fa-circle-check' }
const ended = { colour: 'chip-red', icon: 'fas fa-circle-xmark' }

const looks: Record<string, typeof underWay> = {
  submitted: underWay,
  reviewing: underWay,
  interviewing: underWay,
  interview_successful: successful,
  position_unavailable: ended,
  application_unsuccessful: ended,
  interview_failed: ended,
  missing_in_action: ended,
  withdraw: ended,
  reject_offer: ended,
}

export const statusBadge = (status: string) => looks[status] ?? { colour: 'chip-gray', icon: undefined }

/** A choice that is made on a sheet: what the sheet sends back with it, and the keys of its options' texts. */
export interface Selection {
  type: string
  title: string
  options: { value: string; text: string }[]
}

const selection = (type: string, values: string[]): Selection => ({
  type,
  title: `job_application.${type}.title`,
  options: values.map((value) => ({ value, text: `job_application.${type}.${value}` })),
})

export const selections = {
  'select-gender': {
    type: 'gender',
    title: 'job_application.gender.title',
    options: [
      { value: 'M', text: 'job_application.gender.male' },
      { value: 'F', text: 'job_application.gender.female' },
    ],
  },
  'select-marital-status': selection('marital_status', ['single', 'married']),
  'select-job-type': selection('job_type', ['full_time', 'internship', 'part_time']),
  'select-highest-education-status': selection('highest_education_status', [
    'primary',
    'secondary',
    'diploma',
    'degree',
    'master_above',
  ]),
  'select-secondary-education-background': {
    type: 'secondary_education_background',
    title: 'job_application.education_background',
    options: [
      {
        value: 'Science Stream',
        text: 'job_application.secondary_education_background.science_stream',
      },
      {
        value: 'Account Stream',
        text: 'job_application.secondary_education_background.account_stream',
      },
    ],
  },
  'select-position-applied-background': selection('position_applied', [
    'customer_service',
    'admin',
    'storehand',
    'deliveryman',
    'account',
    'web_developer',
    'hr',
    'sales',
    'marketing',
  ]),
} satisfies Record<string, Selection>

export type SelectionKind = keyof typeof selections

/** For higher education: a text, or a record with its label. */
export type Course = string | { label: string }
export const courseName = (course: Course) => (typeof course === 'string' ? course : course.label)

/** The field that a choice is for. */
export const fieldOf = (type: string) =>
  type === 'secondary_education_background' ? 'education_background' : type

/** What is asked about an education: its stream at school, its course later, and nothing for the first years. */
export function askedBackground(education: string | null): 'stream' | 'course' | undefined {
  if (education === 'secondary') return 'stream'
  return ['diploma', 'degree', 'master_above'].includes(education ?? '') ? 'course' : undefined
}
