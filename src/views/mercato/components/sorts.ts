const sorts: Record<string, string[]> = {
  taobao: ['bid', 'sale', 'bid2'],
  1688: ['bid', 'sale', 'credit'],
  PDD: ['bid', 'sale'],
}

/** The orders in which a platform lists its products; nothing for one whose orders nobody knows. */
export const knownSorts = (source?: string): string[] | undefined => sorts[source ?? '']

export const sortsOf = (source?: string) => knownSorts(source) ?? ['bid', 'sale', 'credit', 'bid2']
