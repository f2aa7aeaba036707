import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';
import { Theme } from '../../theme/Theme';

type Props = {
  note?: ReactNode;
  /** Rendered above the note. */
  children?: ReactNode;
  componentStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export const FormNote = ({ note, children, componentStyle, textStyle }: Props) => (
  <View style={[styles.box, componentStyle]}>
    {children}
    {!!note && <Text style={textStyle}>{note}</Text>}
  </View>
);

const styles = StyleSheet.create({
  box: {
    width: '100%',
    padding: 10,
    borderRadius: 5,
    backgroundColor: Theme.Colors.brand.warning + Theme.decimalToHex(0.15),
  },
});
