/*
 * Renders texts as a numbered list, with each number in its own column so that wrapped lines align
 * with the text.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { type StyledTextProps, Text } from './StyledText';

type Props = {
  /**
   * Each text is also the React key of its item, so the texts must be unique.
   */
  data: readonly string[];
  textProps?: StyledTextProps;
  containerStyle?: StyleProp<ViewStyle>;
  itemContainerStyle?: StyleProp<ViewStyle>;
  itemContentContainer?: StyleProp<ViewStyle>;
};

export const OrderedList = ({
  data: texts,
  textProps,
  containerStyle,
  itemContainerStyle,
  itemContentContainer,
}: Props) => (
  <View role="list" style={containerStyle}>
    {texts.map((text, index) => (
      <View key={text} role="listitem" style={[styles.row, itemContainerStyle]}>
        <Text {...textProps} style={[textProps?.style, styles.number]}>{`${index + 1}.`}</Text>
        <View style={[styles.content, itemContentContainer]}>
          <Text {...textProps}>{text}</Text>
        </View>
      </View>
    ))}
  </View>
);

/**
 * Tabular digits are equally wide, so the texts after `1.` and `7.` start at the same position.
 * `10.` still takes more space.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  number: { fontVariant: ['tabular-nums'] },
  content: { flex: 1, marginStart: 5 },
});
