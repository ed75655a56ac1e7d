interface Line {
  label: string
  value?: string | null
}

/** A title with labelled lines below it, for the clipboard. */
export const copyBlock = (title: string, lines: Line[]) =>
  [title, '='.repeat(36), ...lines.map(({ label, value }) => `${label}: ${value ?? ''}`)].join('\n')
