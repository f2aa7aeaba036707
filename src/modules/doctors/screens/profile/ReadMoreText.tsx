import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

const textClass = ['Paragraph1', 'gray400'] as const;

/** The text counts as cut off if its full height exceeds its collapsed height by more than this number of pixels. */
const heightTolerance = 2;

type Props = { description?: string; numLines: number };

/** Shows the first `numLines` lines of a text. If the text is longer, a link shows the whole text. */
export function ReadMoreText({ description, numLines }: Props) {
  const [isExpanded, setIsExpanded] = useState(false);
  // Browsers don't report the number of lines. To find out whether the collapsed text is cut off, compare its height
  // with the height of a hidden copy that is never cut off.
  const [fullHeight, setFullHeight] = useState(0);
  const [collapsedHeight, setCollapsedHeight] = useState(Number.POSITIVE_INFINITY);
  if (!description) return null;
  const isTextCutOff = fullHeight > collapsedHeight + heightTolerance;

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
          if (!isExpanded) setCollapsedHeight(nativeEvent.layout.height);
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
