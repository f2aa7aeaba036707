/** What has the focus. */
export const focused = (): unknown => document.activeElement;

/** Takes the focus away from whatever has it. The result gives it back. */
export function takeFocus(): (() => void) | undefined {
  const element = document.activeElement;
  if (!(element instanceof HTMLElement) || element === document.body) return undefined;
  element.blur();
  return () => element.focus();
}
