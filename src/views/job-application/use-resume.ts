import { reactive } from 'vue'
import { invalidFile, isPdf, noFile, readContent, splitName } from '@/helpers/files'

/** The PDF that goes along with an application. */
export function useResume() {
  const resume = reactive(noFile())
  let reading: Promise<void> = Promise.resolve()

  function resumeUpload(event: Event) {
    const picker = event.target as HTMLInputElement
    const file = picker.files?.[0]
    if (!file) return
    // Else the same file, put right meanwhile, couldn't be chosen again.
    picker.value = ''
    if (!isPdf(file)) return invalidFile()
    const [full_name, extension] = splitName(file.name)
    // What the file before it held goes at once, so that it's never sent under the new name.
    Object.assign(resume, { full_name, extension, size: file.size, base64: null })
    const mine = readContent(file).then(
      (content) => void (mine === reading && (resume.base64 = content)),
      () => {
        if (mine !== reading) return
        Object.assign(resume, noFile())
        invalidFile()
      },
    )
    reading = mine
  }
  return { resume, resumeUpload, whenRead: () => reading }
}
