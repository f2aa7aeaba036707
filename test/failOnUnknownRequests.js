// A test fails if the app has sent a request to a route that the sandbox doesn't have. The app hides many errors from
// the patient, so a wrong URL or method would otherwise go unnoticed.
afterEach(async () => {
  const unknownRequests = JSON.parse(await globalThis.sendControlRequest('DELETE', '/calls/unknown'));
  if (unknownRequests.length) {
    throw new Error(`The app sent requests that the sandbox has no route for:\n  ${unknownRequests.join('\n  ')}`);
  }
});
