// Makes the browser of the tests as strict as a phone, in every state that any test reaches.

// Hermes has none of these.
delete Array.prototype.toSorted;
delete Array.fromAsync;
for (const name of Object.getOwnPropertyNames(Intl)) {
  if (!['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'].includes(name)) delete Intl[name];
}

const asHermesReads = (date) => (typeof date === 'string' && !/^\d{4}-\d\d-\d\d|GMT/.test(date) ? Number.NaN : date);
globalThis.Date = new Proxy(Date, {
  construct: (RealDate, given, target) =>
    Reflect.construct(RealDate, given.length === 1 ? given.map(asHermesReads) : given, target),
});

// A browser draws a text that stands outside of <Text>; a phone doesn't.
const outsideText = [];

function findBareText(node) {
  if (node.nodeType !== Node.TEXT_NODE) node.childNodes.forEach(findBareText);
  else if (node.parentElement?.matches('[class*="css-view-"]')) outsideText.push(node.data);
}

function lookThrough(changes) {
  for (const { addedNodes } of changes) addedNodes.forEach(findBareText);
}

const watcher = new MutationObserver(lookThrough);
watcher.observe(document.body, { childList: true, subtree: true });

afterEach(() => {
  lookThrough(watcher.takeRecords());
  expect({ outsideText: outsideText.splice(0) }).toEqual({ outsideText: [] });
});
