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
  const [isMoreShowing, setMoreShowing] = useState(false);
  // Browsers don't report the number of lines. To find out whether the text is cut off, compare the height of the text
  // with the height of a hidden copy that is never cut off.
  const [fullHeight, setFullHeight] = useState(0);
  const [cutHeight, setCutHeight] = useState(Number.POSITIVE_INFINITY);
  if (!description) return null;
  const isLongerThanLimit = fullHeight > cutHeight + heightTolerance;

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
        numberOfLines={isMoreShowing ? undefined : numLines}
        onLayout={({ nativeEvent }) => {
          if (!isMoreShowing) setCutHeight(nativeEvent.layout.height);
        }}
      >
        {description}
      </Text>
      {isLongerThanLimit && (
        <Touchable hitSlop={12} onPress={() => setMoreShowing(!isMoreShowing)} style={styles.link}>
          <Text xClass={['Hyperlink2', 'dodgerBlue']}>{isMoreShowing ? 'Read Less' : 'Read More'}</Text>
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
