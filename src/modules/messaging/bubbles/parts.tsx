import { StyleSheet } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { id as parseTextOrNumber } from '@/core/schemas/schema';

import type { ChatItem } from '../chatItem';

export function getMessageText({ msg, txt, text }: ChatItem): string {
  // Not all messages have their text in the same field.
  const possibleTexts = [msg, txt, text].map(parseTextOrNumber);
  return possibleTexts.find(Boolean) ?? '';
}

export const BubbleButton = (props: ButtonProps) => (
  <Button xClass="btn004Unselected" {...props} style={styles.fullWidth} />
);

const styles = StyleSheet.create({ fullWidth: { alignSelf: 'stretch', marginTop: 5 } });
