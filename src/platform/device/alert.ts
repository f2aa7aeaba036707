import type { AlertButton } from './alert.types';

/** Shows the browser's message dialog. If there are two buttons, one of them must have the style "cancel". */
export function showAlert(title: string, message = '', buttons: AlertButton[] = []): void {
  const text = [title, message].filter(Boolean).join('\n\n');
  const [firstButton] = buttons;
  if (buttons.length < 2) {
    window.alert(text);
    firstButton?.onPress?.();
    return;
  }
  const isConfirmed = window.confirm(text);
  const confirmButton = buttons.find(({ style }) => style !== 'cancel');
  const cancelButton = buttons.find(({ style }) => style === 'cancel');
  const pressedButton = isConfirmed ? confirmButton : cancelButton;
  pressedButton?.onPress?.();
}
