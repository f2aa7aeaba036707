import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';

import { classNames, type XClass } from '../classStyles';
import { Text } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';

type Props = {
  /** The value. */
  title?: ReactNode;
  /** The label above it. */
  subtitle?: ReactNode;
  align?: 'left' | 'right';
  xClassStyle?: XClass<TextClass>;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  /** Only used below a subtitle. */
  titleContainerStyle?: StyleProp<ViewStyle>;
  titleChild?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A value with a small grey label above it. */
export function TextWField(props: Props) {
  const { title, subtitle, align, xClassStyle, titleStyle, subtitleStyle, titleContainerStyle, titleChild } = props;
  const side = align === 'right' && 'textRight';
  return (
    <View style={[{ gap: 4 }, props.style]}>
      {subtitle ? (
        <Text xClass={['Label1', 'gray400', side]} style={subtitleStyle}>
          {subtitle}
        </Text>
      ) : null}
      {title ? (
        <View style={subtitle ? titleContainerStyle : undefined}>
          <Text xClass={['Body1', 'rgbBlack', side, ...classNames(xClassStyle)]} style={titleStyle}>
            {title}
          </Text>
          {titleChild}
        </View>
      ) : null}
    </View>
  );
}
