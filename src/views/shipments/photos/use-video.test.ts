/*
 * Checks when useVideo asks the service for the video, with the client mocked to fail once and to
 * answer from then on.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { useVideo } from './use-video'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn() }))

test('the video is asked for at the first look, and again only after a lost line', async () => {
  const get = vi.mocked($http.get).mockRejectedValueOnce({ status: 0, error: '' })
  get.mockResolvedValue({ status: 'success', url: 'film.mp4' })
  let film!: ReturnType<typeof useVideo>
  mount({ setup: () => ((film = useVideo(9)), () => null) })
  expect(get).not.toHaveBeenCalled()
  // The first look fails and clears isAsked, the second succeeds, and the third returns early: 1,
  // 2 and again 2 calls.
  for (const calls of [1, 2, 2]) {
    void film.load()
    await flushPromises()
    expect(get).toHaveBeenCalledTimes(calls)
  }
  expect(film.video.value.url).toBe('film.mp4')
})
