import type { Fault, LoggedRequest, SampleAccount } from './controlTypes.ts';

/**
 * Sends a request to a path below /control and returns the text of the response. Throws if the response is an error.
 */
export type RequestControl = (method: string, path: string, body?: string) => Promise<string>;

export type ControlClient = ReturnType<typeof createControlClient>;

const minimalResponsesPath = '/spare';

/** Creates the functions with which tests control the sandbox, a simulated back end. */
export function createControlClient(sendRequest: RequestControl) {
  const send = async <ResponseBody>(method: string, path: string, body?: unknown): Promise<ResponseBody> => {
    const requestText = body === undefined ? undefined : JSON.stringify(body);
    const responseText = await sendRequest(method, path, requestText);
    return JSON.parse(responseText);
  };

  return {
    get: <ResponseBody>(path: string) => send<ResponseBody>('GET', path),
    post: <ResponseBody>(path: string, body: unknown = {}) => send<ResponseBody>('POST', path, body),
    delete: <ResponseBody>(path: string) => send<ResponseBody>('DELETE', path),

    /**
     * Creates an account that is signed in. `details` can contain fields of the account, such as `firstname`, and the
     * number of additional patient records as `more`.
     */
    createAccount: (details: object = {}) => send<SampleAccount>('POST', '/accounts', details),
    /**
     * Returns the app's network requests whose path begins with the given text, without their bodies:
     * `sandbox.getRequests('/api/time')`.
     */
    getRequests: (pathStart: string) => send<LoggedRequest[]>('GET', `/calls?path=${encodeURIComponent(pathStart)}`),
    /** Delays or fails the app's next network request that matches the fault's `host`, `path` and `method`. */
    addFault: (fault: Fault) => send<void>('POST', '/faults', fault),
    /** From now on, responses only contain the fields that the real back end always sends. */
    omitOptionalFields: () => send<void>('POST', minimalResponsesPath),
    restoreOptionalFields: () => send<void>('DELETE', minimalResponsesPath),
    moveClock: (milliseconds: number) => send<{ now: number }>('POST', '/clock', { move: milliseconds }),
  };
}
