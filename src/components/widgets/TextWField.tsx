import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';

import { toClassNames, type XClass } from '../classStyles';
import { Text } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';

type Props = {
  title?: ReactNode;
  /** The label above `title`. */
  subtitle?: ReactNode;
  align?: 'left' | 'right';
  /** Additional text classes of `title`. */
  xClassStyle?: XClass<TextClass>;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  /** Only has an effect if there is a subtitle. */
  titleContainerStyle?: StyleProp<ViewStyle>;
  titleChild?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A value with a small grey label above it. */
export function TextWField(props: Props) {
  const {
    title: value,
    subtitle: label,
    align,
    xClassStyle,
    titleStyle: valueStyle,
    subtitleStyle: labelStyle,
    titleContainerStyle: containerStyleBelowLabel,
    titleChild: valueChild,
  } = props;
  const alignClass = align === 'right' && 'textRight';
  return (
    <View style={[{ gap: 4 }, props.style]}>
      {label ? (
        <Text xClass={['Label1', 'gray400', alignClass]} style={labelStyle}>
          {label}
        </Text>
      ) : null}
      {value ? (
        <View style={label ? containerStyleBelowLabel : undefined}>
          <Text xClass={['Body1', 'rgbBlack', alignClass, ...toClassNames(xClassStyle)]} style={valueStyle}>
            {value}
          </Text>
          {valueChild}
        </View>
      ) : null}
    </View>
  );
}
