import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

const textClass = ['Paragraph1', 'gray400'] as const;

/** The text counts as cut off if the two measured heights differ by more than this number of pixels. */
const heightTolerance = 2;

type Props = { description?: string; numLines: number };

/** Shows the first `numLines` lines of a text. If the text is longer, a link shows the whole text. */
export function ReadMoreText({ description, numLines }: Props) {
  const [isExpanded, setIsExpanded] = useState(false);
  // Browsers don't report the number of lines. To find out whether the text is cut off, compare the height of the text
  // with the height of a hidden copy that is never cut off.
  const [fullHeight, setFullHeight] = useState(0);
  const [cutHeight, setCutHeight] = useState(Number.POSITIVE_INFINITY);
  if (!description) return null;
  const isTextCutOff = fullHeight > cutHeight + heightTolerance;

  return (
    <View>
      <View aria-hidden style={styles.hidden}>
        <Text
          xClass={textClass}
          style={styles.fullText}
          onLayout={({ nativeEvent }) => setFullHeight(nativeEvent.layout.height)}
        >
          {description}
        </Text>
      </View>
      <Text
        selectable
        xClass={textClass}
        numberOfLines={isExpanded ? undefined : numLines}
        onLayout={({ nativeEvent }) => {
          if (!isExpanded) setCutHeight(nativeEvent.layout.height);
        }}
      >
        {description}
      </Text>
      {isTextCutOff && (
        <Touchable hitSlop={12} onPress={() => setIsExpanded(!isExpanded)} style={styles.link}>
          <Text xClass={['Hyperlink2', 'dodgerBlue']}>{isExpanded ? 'Read Less' : 'Read More'}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { height: 0, overflow: 'hidden' },
  fullText: { position: 'absolute', left: 0, right: 0 },
  link: { alignSelf: 'flex-start', marginTop: 5 },
});
