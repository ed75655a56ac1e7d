/** A call that failed, as `$http` rejects with it. Without any answer, `status` is 0. */
export interface ApiFailure {
  status: number
  /** The answer's body as text. */
  error: string
  /** It ended the session: the login screen is the answer to it. */
  isSignedOut?: true
  /** Whoever has asked for the same since gets the answer. */
  isTakenOver?: true
  /** Nothing was sent: something like it is still on its way. */
  isUnderWay?: true
  /** Where the member sees what came of a request that may have been carried out all the same. */
  look?: () => unknown
}

export interface ReadFailure {
  status: number
  /** The answer's body, where it was JSON. */
  body: Record<string, unknown>
  /** A field's name to its first message. */
  fields: Record<string, string> | undefined
  /** The refusal's short code. */
  code: string | undefined
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function readBody(failure: unknown): Record<string, unknown> {
  try {
    const body: unknown = JSON.parse((failure as ApiFailure).error)
    return isRecord(body) ? body : {}
  } catch {
    return {}
  }
}

/** Only a 4xx is a no. After a lost line, a fault of the service's or an answer that can't be read nobody knows. */
export const mayBeDone = ({ status }: Pick<ApiFailure, 'status'>) => status < 400 || status >= 500

/** The service gives a reason for its no: messages for the fields, a code, texts of its own, or seconds to wait. */
export const isRefusal = ({ status, fields, body }: ReadFailure) =>
  status >= 400 && status < 500 && Boolean(fields || body.error || body.custom_error || body.sec)

/** Reads whatever a request was rejected with, also one without a JSON body. */
export function readFailure(failure: unknown): ReadFailure {
  const body = readBody(failure)
  const fields =
    isRecord(body.errors) && Object.keys(body.errors).length > 0
      ? Object.fromEntries(
          Object.entries(body.errors).map(([name, list]) => [name, String([list].flat()[0] ?? '')]),
        )
      : undefined
  return {
    status: isRecord(failure) ? Number(failure.status) || 0 : 0,
    body,
    fields,
    code: typeof body.error === 'string' && body.error ? body.error : undefined,
  }
}
