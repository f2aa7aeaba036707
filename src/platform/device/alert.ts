import type { AlertButton } from './alert.types';

/** The system's own message box, with one button or with a choice of two. */
export function showAlert(title: string, message = '', buttons: AlertButton[] = []): void {
  const text = [title, message].filter(Boolean).join('\n\n');
  if (buttons.length < 2) {
    window.alert(text);
    buttons[0]?.onPress?.();
    return;
  }
  const agreed = window.confirm(text);
  buttons.find((button) => (button.style !== 'cancel') === agreed)?.onPress?.();
}
