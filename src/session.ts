/** The one place that reads and writes the session's token. */
export const session = {
  get token() {
    return localStorage.getItem('token')
  },
  start(token: string) {
    localStorage.setItem('token', token)
  },
}
