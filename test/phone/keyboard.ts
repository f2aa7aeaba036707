import { act, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, type ViewStyle } from 'react-native';

/** A rendered native element, such as a text or a text field. */
export type RenderedElement = ReturnType<typeof screen.getByText>;

const keyboardHeight = 300;
const endCoordinates = { screenX: 0, screenY: 440, width: 360, height: keyboardHeight };

// Android doesn't resize the app's window for the keyboard, but only sends these events.
const emitKeyboardEvent = (event: string) =>
  act(async () => void DeviceEventEmitter.emit(event, { duration: 0, endCoordinates }));
export const openKeyboard = () => emitKeyboardEvent('keyboardDidShow');
export const closeKeyboard = () => emitKeyboardEvent('keyboardDidHide');

const getStyle = (element: RenderedElement | null): ViewStyle => StyleSheet.flatten(element?.props.style) ?? {};

/** Returns the sum of the margins and paddings between an element and the bottom of the window. */
function getSpaceBelow(element: RenderedElement | null): number {
  if (!element) return 0;
  const { marginBottom, position } = getStyle(element);
  const { paddingBottom } = getStyle(element.parent);
  // The parent's padding has no effect on elements with an absolute position.
  const parentPadding = position === 'absolute' ? 0 : Number(paddingBottom ?? 0);
  return Number(marginBottom ?? 0) + parentPadding + getSpaceBelow(element.parent);
}

const isEditableField = ({ type, props }: RenderedElement) => type === 'TextInput' && props.editable !== false;

/** Returns the `texts` and text fields that the open keyboard covers. */
export function findTextsUnderKeyboard(...texts: string[]): unknown[] {
  const fields = screen.container.queryAll(isEditableField);
  const textElements = texts.map((text) => screen.getByText(text));
  const coveredElements = [...fields, ...textElements].filter((element) => getSpaceBelow(element) < keyboardHeight);
  return coveredElements.map(({ props }) => props['aria-label'] ?? props.children);
}
