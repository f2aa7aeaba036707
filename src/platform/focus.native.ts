import { TextInput } from 'react-native';

/** What has the focus. */
export const focused = (): unknown => TextInput.State.currentlyFocusedInput();

/** Takes the focus away from the text field that has it, which closes the keyboard. The result gives it back. */
export function takeFocus(): (() => void) | undefined {
  const field = TextInput.State.currentlyFocusedInput();
  if (!field) return undefined;
  field.blur();
  return () => field.focus();
}
