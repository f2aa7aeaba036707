// Configures Testing Library: how long tests wait for the screen, and what the error says if they waited in vain.
const { cpus, loadavg } = require('node:os');
const { configure, getConfig } = require('@testing-library/react');

const { PendingRequest } = require('@/core/requests/PendingRequest');

/** While all tests run, or other programs use the processor, screens need longer to load. */
const isBusyMachine = () => Boolean(process.env.ALL_TESTS) || loadavg()[0] > cpus().length;
/** Jest's fake `setTimeout` has a property `clock`. */
const hasFakeTimers = () => 'clock' in setTimeout;
// With fake timers, waiting takes no real time.
const getWaitTimeout = () => (isBusyMachine() || hasFakeTimers() ? 40_000 : 15_000);

// The app aborts most requests after ten seconds. On a busy machine, the sandbox can be slower without any fault.
const { abortAfter } = PendingRequest.prototype;
PendingRequest.prototype.abortAfter = function (seconds) {
  const needsLongerTimeout = isBusyMachine() && seconds >= 10 && !hasFakeTimers();
  abortAfter.call(this, needsLongerTimeout ? 120 : seconds);
};

function getTexts(container) {
  const walker = document.createTreeWalker(container.body ?? container, NodeFilter.SHOW_TEXT);
  const texts = [];
  while (walker.nextNode()) texts.push(walker.currentNode.data);
  return texts.join(' | ');
}

const textsHeading = '\n\nTexts on the screen: ';

function describeRequests() {
  const lines = [
    '\n\nLast responses to writes, and last error responses:',
    ...globalThis.loggedResponses.slice(-8),
    '\nRequests without a response yet:',
    ...globalThis.pendingRequests,
  ];
  return lines.join('\n  ');
}

const { asyncWrapper } = getConfig();

configure({
  asyncWrapper(waitForElement) {
    configure({ asyncUtilTimeout: getWaitTimeout() });
    return asyncWrapper(waitForElement);
  },
  // While a test waits, Testing Library creates this error again and again. Its default error contains the whole page,
  // and takes so long to create that the app's requests time out.
  getElementError(message, container) {
    // The message of a previous error can already contain texts and requests. Keep only the part before the texts.
    const [reason] = (message ?? '').split(textsHeading);
    const error = new Error(reason + textsHeading + getTexts(container) + describeRequests());
    error.name = 'TestingLibraryElementError';
    return error;
  },
});
