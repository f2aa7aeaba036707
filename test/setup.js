// Runs before each test file in the simulated browser. Adds browser functions that jsdom lacks, and logs the requests
// for the error messages of failing tests.

// React Native for the web needs these browser functions.
window.matchMedia ??= () => ({
  matches: false,
  addListener() {},
  removeListener() {},
  addEventListener() {},
  removeEventListener() {},
});
window.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
Element.prototype.setPointerCapture ??= () => {};
Element.prototype.releasePointerCapture ??= () => {};
Element.prototype.scrollIntoView ??= () => {};

/** The responses to writes, and all error responses, such as 'POST /api/orders 200 {"result":-2}'. */
globalThis.loggedResponses = [];
/** The requests in flight, such as "GET http://…". */
globalThis.pendingRequests = new Set();

function parseResponse(text) {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}

function logResponse(method, url, { status, response }) {
  const { pathname } = new URL(url, location.href);
  if (!pathname.startsWith('/api/')) return;
  const { result, message } = parseResponse(response);
  // Most responses have a `result`, which is 1 if the request succeeded.
  const isSuccessfulRead = method === 'GET' && status === 200 && (result ?? 1) === 1;
  if (isSuccessfulRead) return;
  const outcome = `${status || 'no response'} ${JSON.stringify({ result, message })}`;
  globalThis.loggedResponses.push(`${method} ${pathname} ${outcome}`);
}

const { open, send } = XMLHttpRequest.prototype;
XMLHttpRequest.prototype.open = function (method, url, ...otherArguments) {
  const request = `${method} ${url}`;
  this.addEventListener('loadstart', () => globalThis.pendingRequests.add(request));
  this.addEventListener('loadend', () => {
    globalThis.pendingRequests.delete(request);
    logResponse(method, url, this);
  });
  open.call(this, method, url, ...otherArguments);
};
// jsdom doesn't clear the timeout of a failed request, which would keep the test process running.
XMLHttpRequest.prototype.send = function (body) {
  this.addEventListener('error', () => {
    this.timeout = 0;
  });
  send.call(this, body);
};
