import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

const look = ['Paragraph1', 'gray400'] as const;

/** A text cut to so many lines, with a link to the rest where there is any. */
export function ReadMoreText({ description, numLines }: { description?: string; numLines: number }) {
  const [isMoreShowing, setMoreShowing] = useState(false);
  // Browsers don't count lines, so an unseen whole copy is held against the cut text.
  const [wholeHeight, setWholeHeight] = useState(0);
  const [shownHeight, setShownHeight] = useState(Number.POSITIVE_INFINITY);
  if (!description) return null;

  return (
    <View>
      <View aria-hidden style={styles.unseen}>
        <Text
          xClass={look}
          style={styles.copy}
          onLayout={({ nativeEvent }) => setWholeHeight(nativeEvent.layout.height)}
        >
          {description}
        </Text>
      </View>
      <Text
        selectable
        xClass={look}
        numberOfLines={isMoreShowing ? undefined : numLines}
        onLayout={({ nativeEvent }) => isMoreShowing || setShownHeight(nativeEvent.layout.height)}
      >
        {description}
      </Text>
      {wholeHeight > shownHeight + 2 && (
        <Touchable hitSlop={12} onPress={() => setMoreShowing(!isMoreShowing)} style={styles.link}>
          <Text xClass={['Hyperlink2', 'dodgerBlue']}>{isMoreShowing ? 'Read Less' : 'Read More'}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { height: 0, overflow: 'hidden' },
  copy: { position: 'absolute', left: 0, right: 0 },
  link: { alignSelf: 'flex-start', marginTop: 5 },
});
