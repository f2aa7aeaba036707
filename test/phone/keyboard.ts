import { act, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, type ViewStyle } from 'react-native';

/** What React Native hands to the phone. */
export type Drawn = ReturnType<typeof screen.getByText>;

const height = 300;
const endCoordinates = { screenX: 0, screenY: 440, width: 360, height };

/** The app is drawn from edge to edge: Android lays its keyboard over it, and no more than tells of that. */
const tellOfKeyboard = (event: string) =>
  act(async () => void DeviceEventEmitter.emit(event, { duration: 0, endCoordinates }));
export const openKeyboard = () => tellOfKeyboard('keyboardDidShow');
export const closeKeyboard = () => tellOfKeyboard('keyboardDidHide');

const styleOf = (element: Drawn | null): ViewStyle => StyleSheet.flatten(element?.props.style) ?? {};

/** What is left free below, down to the window's edge. A padding doesn't move what is pinned to an edge. */
function roomBelow(element: Drawn | null): number {
  if (!element) return 0;
  const { marginBottom, position } = styleOf(element);
  const { paddingBottom } = styleOf(element.parent);
  const own = Number(marginBottom ?? 0) + (position === 'absolute' ? 0 : Number(paddingBottom ?? 0));
  return own + roomBelow(element.parent);
}

const isField = ({ type, props }: Drawn) => type === 'TextInput' && props.editable !== false;

/** The fields, and those of the given words, that lie under the open keyboard. */
export function coveredByKeyboard(...words: string[]): unknown[] {
  const seen = [...screen.container.queryAll(isField), ...words.map((text) => screen.getByText(text))];
  const covered = seen.filter((element) => roomBelow(element) < height);
  return covered.map(({ props }) => props['aria-label'] ?? props.children);
}
