// The app bears many a refusal in silence, so a wrong address or method would go unseen.
afterEach(async () => {
  const unknownCalls = JSON.parse(await globalThis.askSandbox('DELETE', '/calls/unknown'));
  if (unknownCalls.length) throw new Error(`The sandbox knows no ${unknownCalls.join(', no ')}`);
});
