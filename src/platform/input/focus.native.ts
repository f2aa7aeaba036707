import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';

/** What has the focus. */
export const getFocusedElement = (): unknown => TextInput.State.currentlyFocusedInput();

export const hasFocus = (element: unknown): boolean => element === getFocusedElement();

/** Takes the focus away from the text field that has it, which closes the keyboard. The result gives it back. */
export function blurFocusedElement(): (() => void) | undefined {
  const field = TextInput.State.currentlyFocusedInput();
  if (!field) return undefined;
  field.blur();
  return () => field.focus();
}

/** A phone's screen reader goes to a new screen by itself. */
export function focusOn(_view: unknown): void {}

/** But not to another page of the same screen. */
export function focusOnPage(page: unknown): void {
  if (page) AccessibilityInfo.sendAccessibilityEvent(page as HostInstance, 'focus');
}

/** It also finds its way back. */
export function restoreFocus(_element: unknown): void {}

/** Without touches nothing on a phone gets into what is only looked at. */
export function makeInert(_view: unknown): void {}

/** On a phone `Covered` does it. */
export const makeSiblingsInert = (_view: unknown) => () => {};

/** Only the screen reader: a field's own focus would open the keyboard. */
export function focusOnField(field: unknown): void {
  focusOnPage(field);
}

/** Takes the screen reader to a dialog; `Covered` keeps it there. */
export function trapFocus(view: unknown): () => void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view as HostInstance, 'focus');
  return () => {};
}

/** Without a name a phone reads the dialog's first words. */
export const labelByContent = (_view: unknown) => () => {};
