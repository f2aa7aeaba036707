import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';

/** Returned by functions that have nothing to undo. */
const noCleanup = () => {};

const focusScreenReader = (view: unknown) => AccessibilityInfo.sendAccessibilityEvent(view as HostInstance, 'focus');

export const getFocusedElement = (): unknown => TextInput.State.currentlyFocusedInput();

export const hasFocus = (element: unknown): boolean => element === getFocusedElement();

/** Blurs the focused text field, which closes the keyboard. Returns a function that focuses the field again. */
export function blurFocusedElement(): (() => void) | undefined {
  const field = TextInput.State.currentlyFocusedInput();
  if (!field) return undefined;
  field.blur();
  return () => field.focus();
}

/** Does nothing, because the phone's screen reader moves to a new screen automatically. */
export function focusOn(_view: unknown): void {}

/** Moves the screen reader to a new page of the same screen. */
export function focusOnPage(page: unknown): void {
  if (page) focusScreenReader(page);
}

/** Does nothing, because the phone's screen reader returns to the previous element automatically. */
export function restoreFocus(_element: unknown): void {}

/** Does nothing, because `aria-hidden` and `pointerEvents: 'none'` are enough to make a view inert on a phone. */
export function makeInert(_view: unknown): void {}

/** Does nothing, because `CoverableContent` makes the content inert on a phone. */
export const makeSiblingsInert = (_view: unknown) => noCleanup;

/** Moves only the screen reader to the field. The input focus would open the keyboard. */
export function focusOnField(field: unknown): void {
  if (field) focusScreenReader(field);
}

/** Moves the screen reader to a dialog. `CoverableContent` keeps the screen reader there. */
export function trapFocus(dialog: unknown): () => void {
  if (dialog) focusScreenReader(dialog);
  return noCleanup;
}

/** Does nothing, because the phone's screen reader reads the first words of a dialog without a label. */
export const labelByContent = (_dialog: unknown) => noCleanup;
