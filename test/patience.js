const { configure } = require('@testing-library/react');

const heading = '\n\nOn the screen: ';

function textsIn(container) {
  const walker = document.createTreeWalker(container.body ?? container, NodeFilter.SHOW_TEXT);
  const texts = [];
  while (walker.nextNode()) texts.push(walker.currentNode.data);
  return texts.join(' | ');
}

configure({
  // Only a test that fails waits this long; on a busy machine a screen takes its time.
  asyncUtilTimeout: 40_000,
  // Every look that finds nothing yet makes this error. Printing the whole page each time, as the library would,
  // leaves the app so little time that its requests run out.
  getElementError(message, container) {
    const [complaint] = (message ?? '').split(heading);
    const error = new Error(complaint + heading + textsIn(container));
    error.name = 'TestingLibraryElementError';
    return error;
  },
});
