type SandboxResponse = { status: number; headers: [string, string][]; text: string };

declare global {
  /** The sandbox of this test file, without a network. The test environment sets this variable. */
  var localSandbox: {
    setClock(instant: number): void;
    sendRequest(url: string, options: { method: string; headers: object; body?: unknown }): Promise<SandboxResponse>;
  };
}

/**
 * How the back end behaves:
 * - working: responds at once.
 * - minimal: responds at once, but only with the required fields.
 * - slow: responds after three seconds.
 * - failing: responds with the status 500.
 * - silent: never responds.
 */
export type BackEndBehaviour = 'working' | 'minimal' | 'slow' | 'failing' | 'silent';

const slowResponseDelay = 3000;
const errorResponse: SandboxResponse = { status: 500, headers: [], text: '{}' };

/** Each promise resolves when the app has received a response. */
const responsesInFlight = new Set<Promise<void>>();

/** The network between the app and the sandbox. A request is a method and a path, such as "GET /api/time". */
export const fakeNetwork = {
  backEndBehaviour: 'working' as BackEndBehaviour,
  /** This request fails until the given time, even if the back end works. */
  failingRequest: { request: '', until: 0 },
  /** The requests that the app has sent since a test last cleared this list. */
  sentRequests: new Set<string>(),
  /**
   * How often the app has sent each request since a test last cleared this list. The keys also contain the credential.
   */
  requestCounts: new Map<string, number>(),
  pendingRequests: new Set<{ request: string }>(),
  /** The requests that the app sends on every screen. */
  backgroundRequests: new Set<string>(),

  /** Waits for all responses that are due now. If the app then sends more requests, also waits for their responses. */
  async waitForResponses() {
    do {
      await Promise.all(responsesInFlight);
      await jest.advanceTimersByTimeAsync(0);
    } while (responsesInFlight.size);
  },
};

function getBehaviour(request: string): BackEndBehaviour {
  const { failingRequest, backEndBehaviour } = fakeNetwork;
  const isFailing = request === failingRequest.request && Date.now() < failingRequest.until;
  return isFailing ? 'failing' : backEndBehaviour;
}

/** Replaces `XMLHttpRequest`. Has only the members that the app uses. */
export class FakeXMLHttpRequest {
  status = 0;
  responseText = '';
  response = '';
  timeout = 0;
  onloadend: (() => void) | null = null;
  ontimeout?: () => void;

  /** The method and the path, such as "GET /api/time". */
  request = '';

  private method = '';
  private url = '';
  private readonly requestHeaders: Record<string, string> = {};
  private responseHeaders: [string, string][] = [];

  open(method: string, url: string) {
    this.method = method;
    this.url = url;
  }

  setRequestHeader(name: string, value: string) {
    this.requestHeaders[name] = value;
  }

  getAllResponseHeaders = () => this.responseHeaders.map((header) => header.join(': ')).join('\r\n');

  /** Returns whether the request was still in flight. */
  abort = () => fakeNetwork.pendingRequests.delete(this);

  send(body?: unknown) {
    const { hostname, pathname } = new URL(this.url);
    this.request = `${this.method} ${pathname}`;
    // Requests for analytics and push messages never fail, because these tests only simulate failures of the back end.
    const isOutsideBackEnd = hostname.startsWith('insight.');
    // These tests send no push messages, so this request gets no response.
    const isPushRequest = isOutsideBackEnd && pathname.endsWith('/events') && this.method === 'GET';
    if (isPushRequest) return;

    if (!isOutsideBackEnd) fakeNetwork.sentRequests.add(this.request);
    const requestWithCredential = `${this.request} ${this.requestHeaders.Authorization}`;
    const previousCount = fakeNetwork.requestCounts.get(requestWithCredential) ?? 0;
    fakeNetwork.requestCounts.set(requestWithCredential, previousCount + 1);
    fakeNetwork.pendingRequests.add(this);
    if (this.timeout) setTimeout(this.handleTimeout, this.timeout);

    const behaviour = isOutsideBackEnd ? 'working' : getBehaviour(this.request);
    this.respond(behaviour, body);
  }

  private handleTimeout = () => {
    const wasPending = this.abort();
    if (wasPending) this.ontimeout?.();
  };

  private respond(behaviour: BackEndBehaviour, body: unknown) {
    const sendToSandbox = () =>
      localSandbox.sendRequest(this.url, { method: this.method, headers: this.requestHeaders, body });
    switch (behaviour) {
      case 'working':
      case 'minimal':
        this.receive(sendToSandbox());
        break;
      case 'slow':
        setTimeout(() => this.receive(sendToSandbox()), slowResponseDelay);
        break;
      case 'failing':
        this.receive(Promise.resolve(errorResponse));
        break;
      case 'silent':
        break;
    }
  }

  private receive(responsePromise: Promise<SandboxResponse>) {
    const arrival = responsePromise.then(({ status, headers, text }) => {
      responsesInFlight.delete(arrival);
      const wasPending = fakeNetwork.pendingRequests.delete(this);
      if (!wasPending) return;
      this.status = status;
      this.responseHeaders = headers;
      this.responseText = text;
      this.response = text;
      this.onloadend?.();
    });
    responsesInFlight.add(arrival);
  }
}
