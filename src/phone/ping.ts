import { phonePlugin } from './bridge'

export interface PingTarget {
  query: string
  /** Seconds that one try waits. */
  timeout: number
  retry: number
  version: 'v4'
}

export interface PingResult {
  response?: { status?: string }
}

export interface PingPlugin {
  ping(targets: { targets: PingTarget[] }): Promise<{ results?: PingResult[] }>
}

const Ping = phonePlugin<PingPlugin>('Ping')

/** One result for each target, in their order. */
export const ping = async (targets: PingTarget[]) => (await Ping.ping({ targets })).results
