// What the packages warn of although nothing is wrong. Any other warning is one to look at.
const expected = [
  // Some routes are given functions, and their state is never saved.
  /^Non-serializable values .*\(Function\)/s,
  // Rows have no height here, so the list can't learn it.
  /^Exceeded max renders without commit/,
];

const { warn } = console;
console.warn = (...said) => expected.some((text) => text.test(said[0])) || warn(...said);

// The sandbox answers whenever it likes, also while a test awaits something else. React would take that for a mistake.
beforeEach(() => {
  globalThis.IS_REACT_ACT_ENVIRONMENT = false;
});
