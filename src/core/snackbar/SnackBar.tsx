import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { getOwnEntry } from '../values';
import type { SnackbarBodyProps } from './types';

/** How a message looks unless it brings a body of its own. */
export function SnackBar({ type = 'default', message, containerStyle, children }: SnackbarBodyProps) {
  const backgroundColor = getOwnEntry(backgrounds, type);
  return (
    <View style={[Styles.paddedContainer, containerStyle]}>
      <View style={backgroundColor && [styles.box, { backgroundColor }]}>
        <Text xClass={['Body3', 'textCenter', 'whiteColor']}>{message}</Text>
        {children}
      </View>
    </View>
  );
}

const { purple, mountainGreen, crimson } = Theme.Colors.brand;
const backgrounds: Record<string, string> = { default: purple, success: mountainGreen, error: crimson };

const row = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' } as const;

/** Outer boxes of a message; the second one is for hosts that sit flush with a control. */
const Styles = StyleSheet.create({
  paddedContainer: { ...row, margin: 10 },
  noHorizontalMarginContainer: { ...row, marginHorizontal: 0, marginVertical: 10 },
});

const styles = StyleSheet.create({
  box: {
    flex: 1,
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderRadius: 5,
    opacity: 0.9,
  },
});
