import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { toPhil } from '@/core/dates/philippineTime';

import type { BubbleProps } from './types';

export const MAX_BUBBLE_WIDTH = 300;
export const MIN_MEDIA_WIDTH = 120;

type Look = { bubbleBackground: string; textStyle: TextClass[]; timeStyle: TextClass };

export const Themes: Record<BubbleProps['bubbleTheme'], Look> = {
  default: { bubbleBackground: '#F5F6F7', textStyle: [], timeStyle: 'gray400' },
  patient: { bubbleBackground: Theme.Colors.brand.primary, textStyle: ['white'], timeStyle: 'white' },
};

type Grouping = Pick<BubbleProps, 'position' | 'isPrevUserDifferent' | 'isNextUserDifferent'>;

/** Tight corners on the sender's side join a run of messages into one block. */
export function getBubbleStyle({ position, isPrevUserDifferent, isNextUserDifferent }: Grouping): StyleProp<ViewStyle> {
  const side = position === 'left' ? left : right;
  return [styles.box, side.box, !isPrevUserDifferent && side.joinedAbove, !isNextUserDifferent && side.joinedBelow];
}

type Props = BubbleProps & {
  text?: string;
  children?: ReactNode;
  onPress?: () => void;
  /** Takes the place of the box's whole look. */
  style?: StyleProp<ViewStyle>;
};

/** The frame of every message: its words, its own content, and its time. */
export function DefaultBubble(props: Props) {
  const { currentMessage, text, children, onPress, style, currDate, position, TextParserComponent } = props;
  const { bubbleBackground, textStyle, timeStyle } = Themes[props.bubbleTheme];
  const isWaiting = currentMessage._uploading || currentMessage.sent === false;
  const box = style ?? [getBubbleStyle(props), { backgroundColor: bubbleBackground }, isWaiting && styles.waiting];
  const xClass: TextClass[] = ['Paragraph1', ...textStyle];

  return (
    <Touchable {...(onPress && pressableGroupProps)} testID="bubble" onPress={onPress} style={box}>
      {TextParserComponent ? (
        <TextParserComponent text={text} xClass={text ? xClass : undefined} />
      ) : text ? (
        <Text selectable xClass={xClass}>
          {text}
        </Text>
      ) : null}
      {children}
      <Text xClass={['Label1', timeStyle]} style={position === 'left' ? undefined : right.box}>
        {toPhil(currDate, 'hh:mm A')}
      </Text>
    </Touchable>
  );
}

const left = StyleSheet.create({
  box: { alignSelf: 'flex-start' },
  joinedAbove: { borderTopLeftRadius: 3 },
  joinedBelow: { borderBottomLeftRadius: 3 },
});

const right = StyleSheet.create({
  box: { alignSelf: 'flex-end' },
  joinedAbove: { borderTopRightRadius: 3 },
  joinedBelow: { borderBottomRightRadius: 3 },
});

const styles = StyleSheet.create({
  box: { maxWidth: '100%', justifyContent: 'flex-end', gap: 5, padding: 10, borderRadius: 10 },
  waiting: { opacity: 0.5 },
});
