import '../theme/typeFaces';

import { type ComponentProps, memo } from 'react';
import { Text as PlatformText, type StyleProp, type TextStyle } from 'react-native';

import { componentStyle, type XClass } from '../classStyles';
import { Typography } from '../theme/Typography';
import { type TextClass, textClasses } from './textClasses';

/** How far the phone's font-size setting may enlarge a text. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.2;

export type StyledTextProps = Omit<ComponentProps<typeof PlatformText>, 'style'> & {
  /** The text classes, in order: a later one wins. */
  xClass?: XClass<TextClass>;
  style?: StyleProp<TextStyle>;
};

const face = { fontFamily: Typography.TypeFaces.DDIN };

export const StyledText = memo(function StyledText({ xClass, style, ...rest }: StyledTextProps) {
  return (
    <PlatformText
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      {...rest}
      style={[face, componentStyle({ Styles: textClasses, xClass, style })]}
    />
  );
});

export { StyledText as Text };
