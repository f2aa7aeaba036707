let leaving: EventTarget | null = null;
const forget = () => {
  leaving = null;
};
document.addEventListener(
  'focusout',
  ({ target }) => {
    leaving = target;
    setTimeout(forget);
  },
  true,
);
// Whatever is pressed has got the focus by then.
document.addEventListener('click', forget, true);

/** What has the focus, or is just losing it: a dialog may open because a field is left. */
export const getFocusedElement = (): unknown => leaving ?? document.activeElement;

/** Whether it has the focus at this moment. */
export const hasFocus = (element: unknown): boolean => element === document.activeElement;

/** Takes the focus away from whatever has it. The result gives it back. */
export function blurFocusedElement(): (() => void) | undefined {
  const element = document.activeElement;
  if (!(element instanceof HTMLElement) || element === document.body) return undefined;
  element.blur();
  return () => restoreFocus(element);
}

/** Moves the focus to a screen or dialog, unless something in it has the focus already. */
export function focusOn(view: unknown): void {
  if (!(view instanceof HTMLElement) || view.contains(document.activeElement)) return;
  view.tabIndex = -1;
  view.style.outline = 'none';
  view.focus({ preventScroll: true });
}

const firstOfPage = '[role="heading"], input, textarea, [tabindex="0"]:not(:has([role="heading"]))';

/** Moves the focus to the top of a screen's new page: to its heading, unless a field or button stands before that. */
export function focusOnPage(page: unknown): void {
  if (!(page instanceof HTMLElement)) return;
  const first = [...page.querySelectorAll(firstOfPage)].find((it) => it.getClientRects().length);
  focusOn(first?.matches('[role="heading"]') ? first : page);
}

/** Gets the focus once the dialog over it has gone. */
let waiting: HTMLElement | undefined;

export function restoreFocus(element: unknown): void {
  if (!(element instanceof HTMLElement) || !element.isConnected || element === document.body) return;
  waiting = element.closest('[inert]') ? element : undefined;
  if (!waiting) element.focus({ preventScroll: true });
}

/** For the ref of what is only looked at: no key gets into it. */
export function makeInert(view: unknown): void {
  if (view instanceof HTMLElement) view.setAttribute('inert', '');
}

/** Keeps the keys from what lies under a cover, which is all that stands beside it, until the result is called. */
export function makeSiblingsInert(view: unknown): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const before = document.activeElement;
  const beside = [...(view.parentElement?.children ?? [])].filter((it) => it !== view && !it.hasAttribute('inert'));
  for (const element of beside) element.setAttribute('inert', '');
  return () => {
    for (const element of beside) element.removeAttribute('inert');
    if (document.activeElement === document.body) restoreFocus(before);
  };
}

/** Moves the focus to the control within a field, to hear its name and what is wrong with it. */
export function focusOnField(field: unknown): void {
  if (!(field instanceof HTMLElement)) return;
  const controls = 'input, textarea, button, [tabindex]:not([tabindex="-1"])';
  const wrong = field.querySelector('[aria-invalid="true"]');
  const control = wrong?.matches(controls) ? wrong : (wrong ?? field).querySelector(controls);
  if (control instanceof HTMLElement) control.focus({ preventScroll: true });
}

const dialogs = new Set<HTMLElement>();
let covered: Element[] = [];

/** Keeps keyboard and screen reader within a dialog, until the result is called. */
export function trapFocus(view: unknown): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  dialogs.add(view);
  coverTheRest();
  focusOn(view);
  return () => {
    dialogs.delete(view);
    coverTheRest();
    restoreFocus(waiting);
  };
}

function coverTheRest() {
  // What comes later in the page is drawn on top, whichever opened first.
  const top = [...dialogs].sort((a, b) => (a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1));
  for (const element of covered) element.removeAttribute('inert');
  // Messages are still to be heard.
  covered = around(top.at(-1)).filter((element) => !element.hasAttribute('aria-live'));
  for (const element of covered) element.setAttribute('inert', '');
}

function around(element?: HTMLElement): Element[] {
  const parent = element?.parentElement;
  if (!parent || element === document.body) return [];
  return [...[...parent.children].filter((other) => other !== element), ...around(parent)];
}

/** Names a dialog by its heading, or else its first words, as they come and change, until the result is called. */
export function labelByContent(view: unknown): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const name = () => {
    const words = view.querySelector('[role="heading"]') ?? view.querySelector('[dir]:not([aria-hidden])');
    view.setAttribute('aria-label', words?.textContent || 'Dialog');
  };
  const watcher = new MutationObserver(name);
  watcher.observe(view, { childList: true, characterData: true, subtree: true });
  name();
  return () => watcher.disconnect();
}
