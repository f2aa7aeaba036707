// What React Native for the web asks of a browser and jsdom lacks.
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

/** The back end's answers to writes, and its refusals, as 'POST /api/orders 200 {"result":-2}': a failing test tells them. */
globalThis.notedCalls = [];
globalThis.openCalls = new Set();

function note(method, address, { status, response }) {
  const { pathname } = new URL(address, location.href);
  if (!pathname.startsWith('/api/')) return;
  let said = {};
  try {
    said = JSON.parse(response);
  } catch {}
  const { result, message } = said ?? {};
  if (method === 'GET' && status === 200 && (result ?? 1) === 1) return;
  globalThis.notedCalls.push(`${method} ${pathname} ${status || 'no answer'} ${JSON.stringify({ result, message })}`);
}

const { open, send } = XMLHttpRequest.prototype;
XMLHttpRequest.prototype.open = function (method, address, ...rest) {
  const call = `${method} ${address}`;
  this.addEventListener('loadstart', () => globalThis.openCalls.add(call));
  this.addEventListener('loadend', () => {
    globalThis.openCalls.delete(call);
    note(method, address, this);
  });
  open.call(this, method, address, ...rest);
};
// jsdom keeps the timer of a request that failed, and the process with it.
XMLHttpRequest.prototype.send = function (body) {
  this.addEventListener('error', () => {
    this.timeout = 0;
  });
  send.call(this, body);
};
