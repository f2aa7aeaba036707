/*
 * Shows a text below optional children in one view. The caller styles the view and the text
 * separately, and the text element is rendered even without a `textString`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

type Props = {
  /** "error" has a look of its own. */
  type?: string;
  textString?: ReactNode;
  textClass?: string | string[];
  textStyle?: StyleProp<TextStyle>;
  componentStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Note({ textString, textStyle, componentStyle, children }: Props) {
  return (
    <View style={componentStyle}>
      {children}
      <Text style={textStyle}>{textString}</Text>
    </View>
  );
}
