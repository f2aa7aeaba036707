// Makes the simulated browser as strict as a phone, so that tests also find code that only fails on phones.

// Hermes, the JavaScript engine of the phone app, doesn't support the functions that are deleted here.
delete Array.prototype.toSorted;
delete Array.fromAsync;
const hermesIntl = ['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'];
for (const name of Object.getOwnPropertyNames(Intl)) {
  if (!hermesIntl.includes(name)) delete Intl[name];
}

/** Hermes parses fewer date formats than Node. All other texts become an invalid date. */
function parseLikeHermes(value) {
  const canParse = typeof value !== 'string' || /^\d{4}-\d\d-\d\d|GMT/.test(value);
  return canParse ? value : Number.NaN;
}

globalThis.Date = new Proxy(Date, {
  construct(RealDate, dateArguments, target) {
    const isSingleValue = dateArguments.length === 1;
    return Reflect.construct(RealDate, isSingleValue ? dateArguments.map(parseLikeHermes) : dateArguments, target);
  },
});

// Browsers render a text outside of a <Text> component, but phones don't. A test fails if it has rendered such a text.
const textOutsideTextComponent = [];

function collectTextOutsideComponent(node) {
  if (node.nodeType !== Node.TEXT_NODE) node.childNodes.forEach(collectTextOutsideComponent);
  else if (node.parentElement?.matches('[class*="css-view-"]')) textOutsideTextComponent.push(node.data);
}

function checkAddedNodes(mutations) {
  for (const { addedNodes } of mutations) addedNodes.forEach(collectTextOutsideComponent);
}

const observer = new MutationObserver(checkAddedNodes);
observer.observe(document.body, { childList: true, subtree: true });

afterEach(() => {
  checkAddedNodes(observer.takeRecords());
  expect({ textOutsideTextComponent: textOutsideTextComponent.splice(0) }).toEqual({ textOutsideTextComponent: [] });
});
