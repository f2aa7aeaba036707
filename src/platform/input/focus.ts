/** The element that is losing the focus. Meanwhile, `document.activeElement` is the body. */
let blurringElement: EventTarget | null = null;
const clearBlurringElement = () => {
  blurringElement = null;
};
document.addEventListener(
  'focusout',
  ({ target }) => {
    blurringElement = target;
    setTimeout(clearBlurringElement);
  },
  true,
);
// When a click fires, the pressed element already has the focus, so no element is losing the focus.
document.addEventListener('click', clearBlurringElement, true);

/**
 * Returns the focused element, or the element that is losing the focus, so that a new dialog can pass it to
 * `restoreFocus` later.
 */
export const getFocusedElement = (): unknown => blurringElement ?? document.activeElement;

export const hasFocus = (element: unknown): boolean => element === document.activeElement;

/** Returns a function that focuses the element again. */
export function blurFocusedElement(): (() => void) | undefined {
  const element = document.activeElement;
  if (!(element instanceof HTMLElement) || element === document.body) return undefined;
  element.blur();
  return () => restoreFocus(element);
}

/** Moves the focus to a screen or a dialog, unless the focus is already inside it. */
export function focusOn(view: unknown): void {
  if (!(view instanceof HTMLElement) || view.contains(document.activeElement)) return;
  view.tabIndex = -1;
  view.style.outline = 'none';
  view.focus({ preventScroll: true });
}

const isDisplayed = (element: Element) => element.getClientRects().length > 0;

/**
 * `[tabindex="0"]` matches buttons, but also scrollable areas. Scrollable areas usually contain a heading, so exclude
 * elements that contain a heading.
 */
const headingOrControlSelector = '[role="heading"], input, textarea, [tabindex="0"]:not(:has([role="heading"]))';

/** Focuses the heading of a page, or the whole page if a field or a button comes before the heading. */
export function focusOnPage(page: unknown): void {
  if (!(page instanceof HTMLElement)) return;
  const firstElement = [...page.querySelectorAll(headingOrControlSelector)].find(isDisplayed);
  const startsWithHeading = firstElement?.matches('[role="heading"]');
  focusOn(startsWithHeading ? firstElement : page);
}

/** An element that `restoreFocus` couldn't focus, because a dialog covers it. Gets the focus when the dialog closes. */
let postponedFocusTarget: HTMLElement | undefined;

/** Focuses an element again. If a dialog covers the element, waits until the dialog has closed. */
export function restoreFocus(element: unknown): void {
  if (!(element instanceof HTMLElement) || !element.isConnected || element === document.body) return;
  const isCovered = !!element.closest('[inert]');
  if (isCovered) {
    postponedFocusTarget = element;
    return;
  }
  postponedFocusTarget = undefined;
  element.focus({ preventScroll: true });
}

/** Makes a view inert, so that the focus can't move into it. Pass this function as the `ref` of the view. */
export function makeInert(view: unknown): void {
  if (view instanceof HTMLElement) view.setAttribute('inert', '');
}

/**
 * Makes the siblings of an overlay inert, so that the keyboard and the screen reader skip them. Returns a function that
 * makes them usable again.
 */
export function makeSiblingsInert(overlay: unknown): () => void {
  if (!(overlay instanceof HTMLElement)) return () => {};
  const previouslyFocused = document.activeElement;
  const siblings = getSiblings(overlay).filter((sibling) => !sibling.hasAttribute('inert'));
  setInert(siblings);
  return () => {
    removeInert(siblings);
    const hasLostFocus = document.activeElement === document.body;
    if (hasLostFocus) restoreFocus(previouslyFocused);
  };
}

const getSiblings = (element: Element): Element[] =>
  [...(element.parentElement?.children ?? [])].filter((child) => child !== element);

function setInert(elements: Element[]) {
  for (const element of elements) element.setAttribute('inert', '');
}

function removeInert(elements: Element[]) {
  for (const element of elements) element.removeAttribute('inert');
}

const controlSelector = 'input, textarea, button, [tabindex]:not([tabindex="-1"])';

/** Focuses the control of a form field, so that a screen reader reads its label and its error. */
export function focusOnField(field: unknown): void {
  if (!(field instanceof HTMLElement)) return;
  const control = findControlToFocus(field);
  if (control instanceof HTMLElement) control.focus({ preventScroll: true });
}

function findControlToFocus(field: HTMLElement): Element | null {
  const invalidElement = field.querySelector('[aria-invalid="true"]');
  if (!invalidElement) return field.querySelector(controlSelector);
  const isControl = invalidElement.matches(controlSelector);
  return isControl ? invalidElement : invalidElement.querySelector(controlSelector);
}

const openDialogs = new Set<HTMLElement>();
let elementsBehindDialog: Element[] = [];

/** Keeps the keyboard and the screen reader inside a dialog. Returns a function that releases them. */
export function trapFocus(dialog: unknown): () => void {
  if (!(dialog instanceof HTMLElement)) return () => {};
  openDialogs.add(dialog);
  updateElementsBehindDialog();
  focusOn(dialog);
  return () => {
    openDialogs.delete(dialog);
    updateElementsBehindDialog();
    // If `restoreFocus` was called for an element behind the dialog, it has only stored the element here.
    restoreFocus(postponedFocusTarget);
  };
}

function updateElementsBehindDialog() {
  removeInert(elementsBehindDialog);
  const elementsAround = getElementsAround(getTopDialog());
  // Screen readers still have to read messages in live regions.
  elementsBehindDialog = elementsAround.filter((element) => !element.hasAttribute('aria-live'));
  setInert(elementsBehindDialog);
}

/** The top dialog is the last one in the DOM, not the one that was opened last. */
function getTopDialog(): HTMLElement | undefined {
  const isBefore = (a: Node, b: Node) => !!(a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING);
  const dialogsInOrder = [...openDialogs].sort((a, b) => (isBefore(a, b) ? -1 : 1));
  return dialogsInOrder.at(-1);
}

function getElementsAround(element: HTMLElement | undefined): Element[] {
  const parent = element?.parentElement;
  if (!parent || element === document.body) return [];
  return [...getSiblings(element), ...getElementsAround(parent)];
}

/**
 * Labels a dialog with its heading, or else with its first text. Updates the label when the content changes. Returns a
 * function that stops the updates.
 */
export function labelByContent(dialog: unknown): () => void {
  if (!(dialog instanceof HTMLElement)) return () => {};
  const updateLabel = () => {
    const heading = dialog.querySelector('[role="heading"]');
    // `[dir]` matches React Native's texts.
    const labelElement = heading ?? dialog.querySelector('[dir]:not([aria-hidden])');
    dialog.setAttribute('aria-label', labelElement?.textContent || 'Dialog');
  };
  const contentObserver = new MutationObserver(updateLabel);
  contentObserver.observe(dialog, { childList: true, characterData: true, subtree: true });
  updateLabel();
  return () => contentObserver.disconnect();
}
