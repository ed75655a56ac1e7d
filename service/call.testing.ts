import { app } from './app'

type Answer = { status: number; body: any } // eslint-disable-line @typescript-eslint/no-explicit-any

/** Asks the service as the app does; without a session the token is the word "null". */
export async function call(method: string, path: string, body?: object, token = 'null'): Promise<Answer> {
  const answer = await app.request(`/api/${path}`, {
    method,
    headers: { Authorization: `Bearer ${token}` },
    body: body && JSON.stringify(body),
  })
  const text = await answer.text()
  return { status: answer.status, body: text.startsWith('{') ? JSON.parse(text) : text }
}
