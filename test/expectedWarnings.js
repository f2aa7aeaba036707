/** Warnings of packages that don't point to a mistake in the app. All other warnings are printed. */
const expectedWarnings = [
  // Some routes have functions in their params. That is safe, because the app never saves the navigation state.
  /^Non-serializable values .*\(Function\)/s,
  // FlashList measures its rows, but rows have no height in the tests.
  /^Exceeded max renders without commit/,
];

const { warn } = console;
console.warn = (...messages) => {
  const isExpected = expectedWarnings.some((warning) => warning.test(messages[0]));
  if (!isExpected) warn(...messages);
};

// Responses of the sandbox can arrive at any time, so the state can change outside of `act`. React must not warn about
// it.
beforeEach(() => {
  globalThis.IS_REACT_ACT_ENVIRONMENT = false;
});
