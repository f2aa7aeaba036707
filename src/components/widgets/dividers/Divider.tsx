import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { type StyledTextProps, Text } from '../../text/StyledText';
import { Theme } from '../../theme/Theme';

type Props = {
  title?: string;
  containerStyle?: StyleProp<ViewStyle>;
  lineStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  textProps?: StyledTextProps;
  children?: ReactNode;
};

export function Divider({ title, containerStyle, lineStyle, contentStyle, textProps, children }: Props) {
  const line = <View style={lineStyle ?? styles.line} />;
  return (
    <View style={[styles.row, containerStyle]}>
      {line}
      {title || children ? (
        <View style={contentStyle ?? styles.content}>
          {title ? (
            <Text xClass={['Body5', 'gray200']} {...textProps}>
              {title}
            </Text>
          ) : null}
          {children}
        </View>
      ) : null}
      {line}
    </View>
  );
}

/** Separates two alternatives, such as two ways to log in. */
export const Row__Divider = () => <Divider title="OR" containerStyle={styles.centred} />;

const styles = StyleSheet.create({
  centred: { alignSelf: 'center' },
  row: { width: 180, minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  content: { marginHorizontal: 10 },
  line: { flex: 1, borderBottomWidth: 0.5, borderBottomColor: Theme.Colors.brand.gray200 },
});
