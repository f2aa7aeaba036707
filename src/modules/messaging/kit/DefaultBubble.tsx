import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { toPhil } from '@/core/dates/philippineTime';

import type { BubbleProps } from './types';

export const MAX_BUBBLE_WIDTH = 300;
export const MIN_MEDIA_WIDTH = 120;

type BubbleTheme = { bubbleBackground: string; textStyle: TextClass[]; timeStyle: TextClass };

export const Themes: Record<BubbleProps['bubbleTheme'], BubbleTheme> = {
  default: { bubbleBackground: '#F5F6F7', textStyle: [], timeStyle: 'gray400' },
  patient: { bubbleBackground: Theme.Colors.brand.primary, textStyle: ['white'], timeStyle: 'white' },
};

type GroupProps = Pick<BubbleProps, 'position' | 'isPrevUserDifferent' | 'isNextUserDifferent'>;

/** Returns the style of a bubble. Between successive messages of one sender, the corners are less round. */
export function getBubbleStyle({
  position,
  isPrevUserDifferent,
  isNextUserDifferent,
}: GroupProps): StyleProp<ViewStyle> {
  const sideStyles = position === 'left' ? leftStyles : rightStyles;
  return [
    styles.bubble,
    sideStyles.bubble,
    !isPrevUserDifferent && sideStyles.joinedAbove,
    !isNextUserDifferent && sideStyles.joinedBelow,
  ];
}

type Props = BubbleProps & {
  text?: string;
  children?: ReactNode;
  onPress?: () => void;
  /** Replaces the default style of the bubble. */
  style?: StyleProp<ViewStyle>;
};

/** The frame of every message: shows the text, the children and the time. */
export function DefaultBubble(props: Props) {
  const { currentMessage, text, children, onPress, style, currDate, position, TextParserComponent } = props;
  const { bubbleBackground, textStyle, timeStyle } = Themes[props.bubbleTheme];
  const isUnsent = currentMessage._uploading || currentMessage.sent === false;
  const defaultStyle = [getBubbleStyle(props), { backgroundColor: bubbleBackground }, isUnsent && styles.unsent];
  const textClasses: TextClass[] = ['Paragraph1', ...textStyle];
  const formattedText = TextParserComponent && <TextParserComponent text={text} xClass={textClasses} />;
  const plainText = text ? (
    <Text selectable xClass={textClasses}>
      {text}
    </Text>
  ) : null;
  // Screen readers can't reach the buttons inside a pressable element, so they have to skip the bubble itself.
  const accessibilityProps = onPress ? accessibleGroupProps : undefined;

  return (
    <Touchable {...accessibilityProps} testID="bubble" onPress={onPress} style={style ?? defaultStyle}>
      {formattedText ?? plainText}
      {children}
      <Text xClass={['Label1', timeStyle]} style={position === 'right' && styles.rightTime}>
        {toPhil(currDate, 'hh:mm A')}
      </Text>
    </Touchable>
  );
}

const leftStyles = StyleSheet.create({
  bubble: { alignSelf: 'flex-start' },
  joinedAbove: { borderTopLeftRadius: 3 },
  joinedBelow: { borderBottomLeftRadius: 3 },
});

const rightStyles = StyleSheet.create({
  bubble: { alignSelf: 'flex-end' },
  joinedAbove: { borderTopRightRadius: 3 },
  joinedBelow: { borderBottomRightRadius: 3 },
});

const styles = StyleSheet.create({
  bubble: { maxWidth: '100%', justifyContent: 'flex-end', gap: 5, padding: 10, borderRadius: 10 },
  unsent: { opacity: 0.5 },
  rightTime: { alignSelf: 'flex-end' },
});
