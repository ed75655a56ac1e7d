import { onScopeDispose } from 'vue'
import { mayBeDone, readFailure } from '@/api/failure'
import { session } from '@/session'
import { tellNewcomers } from './on-show'

/**
 * Lets only the newest answer through, and only while the screen that asked is there. Whatever waits for an
 * answer that came too late simply never goes on.
 */
export function useLatest() {
  let turn = 0
  // Equal to nothing, itself included: what is asked after the end doesn't get through either.
  onScopeDispose(() => (turn = NaN), true)
  return <T>(asked: Promise<T>): Promise<T> => {
    const mine = ++turn
    return new Promise((resolve, reject) =>
      asked.then(
        (answer) => mine === turn && resolve(answer),
        (failure: unknown) => mine === turn && reject(failure),
      ),
    )
  }
}

/**
 * Lets an answer through wherever the member is by then, though never to the next member on the phone. A screen that was
 * opened meanwhile learns that something has changed, or may have; so does the host of a sheet that has gone, where
 * `isHere` tells that.
 */
export function forThisMember<T>(asked: Promise<T>, isHere?: () => boolean): Promise<T> {
  const { token } = session
  const changed = tellNewcomers(isHere)
  return new Promise((resolve, reject) =>
    asked.then(
      (answer) => {
        if (session.token !== token) return
        changed()
        resolve(answer)
      },
      (failure: unknown) => {
        if (session.token !== token) return
        if (mayBeDone(readFailure(failure))) changed()
        reject(failure)
      },
    ),
  )
}

/**
 * For what only makes sense while its screen is there. An alert outlives the screen that it came from: its way back
 * is `whileHere(goBack)`.
 */
export function useHere() {
  let isGone = false
  onScopeDispose(() => (isGone = true), true)
  return {
    isHere: () => !isGone,
    whileHere: (run: () => unknown) => () => {
      if (!isGone) void run()
    },
  }
}

/** Timers that end with their screen. Each gives what stops it. */
export function useTimers() {
  const running = new Set<() => void>()
  onScopeDispose(() => running.forEach((stop) => stop()))

  function keep(stopTimer: () => void) {
    const stop = () => {
      stopTimer()
      running.delete(stop)
    }
    running.add(stop)
    return stop
  }
  return {
    after(milliseconds: number, run: () => void) {
      const timer = setTimeout(() => (stop(), run()), milliseconds)
      const stop = keep(() => clearTimeout(timer))
      return stop
    },
    every(milliseconds: number, run: () => void) {
      const timer = setInterval(run, milliseconds)
      return keep(() => clearInterval(timer))
    },
  }
}
