import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { XClass } from '../../classStyles';
import { Text } from '../../text/StyledText';
import type { TextClass } from '../../text/textClasses';
import { Theme } from '../../theme/Theme';

type Props = {
  /** "error" has a red background and ignores `componentStyle` and `textClass`. */
  type?: string;
  textString?: ReactNode;
  textClass?: XClass<TextClass>;
  textStyle?: StyleProp<TextStyle>;
  componentStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Note({ type, textString, textClass = defaultTextClasses, textStyle, componentStyle, children }: Props) {
  const isError = type === 'error';
  const boxStyle = isError ? [styles.box, styles.error] : (componentStyle ?? styles.box);
  const textClasses = isError ? [...defaultTextClasses, 'white'] : textClass;
  return (
    <View style={boxStyle}>
      {children}
      {textString ? (
        <Text xClass={textClasses} style={textStyle}>
          {textString}
        </Text>
      ) : null}
    </View>
  );
}

const defaultTextClasses = ['Body4', 'textCenter'] as const;

const styles = StyleSheet.create({
  box: {
    width: '100%',
    minHeight: 36,
    padding: 10,
    borderRadius: 5,
    backgroundColor: Theme.Colors.brand.gray50,
  },
  error: { backgroundColor: Theme.Colors.brand.crimson },
});
