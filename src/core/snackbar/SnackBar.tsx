import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { getValueByKey } from '../values';
import type { SnackbarBodyProps } from './types';

/** The default component for messages. A message with a `component` field uses that component instead. */
export function SnackBar({ type = 'default', message, containerStyle, children }: SnackbarBodyProps) {
  const backgroundColor = getValueByKey(backgroundColors, type);
  return (
    <View style={[Styles.paddedContainer, containerStyle]}>
      <View style={backgroundColor && [Styles.box, { backgroundColor }]}>
        <Text xClass={['Body3', 'textCenter', 'whiteColor']}>{message}</Text>
        {children}
      </View>
    </View>
  );
}

const { purple, mountainGreen, crimson } = Theme.Colors.brand;
const backgroundColors: Record<string, string> = { default: purple, success: mountainGreen, error: crimson };

const centredRow = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' } as const;

const Styles = StyleSheet.create({
  paddedContainer: { ...centredRow, margin: 10 },
  noHorizontalMarginContainer: { ...centredRow, marginHorizontal: 0, marginVertical: 10 },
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
