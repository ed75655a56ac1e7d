import { vi } from 'vitest'
import { $http } from './client'
import type { ApiFailure } from './failure'

type Reply = object | (() => unknown)

/** How the service says no. */
export const refusing = (status: number, body?: unknown) => () => {
  throw { status, error: JSON.stringify(body) ?? '' } satisfies ApiFailure
}

/** Plays the service: answers by path, which a test may change, and what the app posted. */
export function playService(answers: Record<string, Reply>) {
  const sent: [path: string, data: unknown][] = []
  const answer = async (path: string): Promise<never> => {
    const reply = answers[path] ?? refusing(500)
    return (typeof reply === 'function' ? await reply() : reply) as never
  }
  vi.spyOn($http, 'get').mockImplementation(answer)
  vi.spyOn($http, 'post').mockImplementation((path, data) => {
    sent.push([path, JSON.parse(JSON.stringify(data ?? null))])
    return answer(path)
  })
  return { answers, sent }
}
