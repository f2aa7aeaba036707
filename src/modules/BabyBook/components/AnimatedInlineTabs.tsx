/*
 * Draws equally wide tabs over a sliding highlight. The parent owns the selection: a press only
 * reports the index, and the slide starts once `selectedIndex` comes back changed. One animated
 * value drives both the highlight's position and the label colours, so they stay in step.
 */
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { MAX_FONT_SIZE_MULTIPLIER } from '@/components/text/StyledText';
import { textClasses } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';

import { paleBlue } from '../colors';

type Props = {
  /**
   * Labels also serve as React keys, so they must be unique.
   */
  labels: readonly string[];
  selectedIndex: number;
  onChangeTabIndex: (index: number) => void;
  containerStyle?: StyleProp<ViewStyle>;
};

const { gray400, purple, white } = Theme.Colors.brand;

/** A tab bar whose highlight slides to the selected tab. */
export function AnimatedInlineTabs({ labels, selectedIndex, onChangeTabIndex, containerStyle }: Props) {
  /** The position of the highlight as a tab index. While the highlight slides to another tab, this is a fraction. */
  const [highlightIndex] = useState(() => new Animated.Value(selectedIndex));
  const tabWidthPercent = 100 / labels.length;
  // The range covers one step and continues beyond it: with four tabs, index 1 gives 25% and index
  // 3 gives 75%.
  const highlightLeft = highlightIndex.interpolate({ inputRange: [0, 1], outputRange: ['0%', `${tabWidthPercent}%`] });
  // A label is white at its own index and gray one tab away. Halfway between tabs 0 and 1, both
  // have the colour in between. Clamping keeps tabs further away gray.
  const getLabelColor = (tabIndex: number) =>
    highlightIndex.interpolate({
      inputRange: [tabIndex - 1, tabIndex, tabIndex + 1],
      outputRange: [gray400, white, gray400],
      extrapolate: 'clamp',
    });

  useEffect(() => {
    // The native driver does not handle layout properties such as `left`.
    const animation = Animated.timing(highlightIndex, {
      toValue: selectedIndex,
      duration: 200,
      useNativeDriver: false,
    });
    animation.start();
    // If the selection changes during a slide, the old animation stops and the next one continues
    // from the current position.
    return () => animation.stop();
  }, [highlightIndex, selectedIndex]);

  return (
    <View style={[styles.container, containerStyle]}>
      <View role="tablist" style={styles.tabBar}>
        <Animated.View style={[styles.highlight, { left: highlightLeft, width: `${tabWidthPercent}%` }]} />
        {labels.map((label, tabIndex) => (
          <Touchable
            key={label}
            role="tab"
            aria-selected={tabIndex === selectedIndex}
            onPress={() => onChangeTabIndex(tabIndex)}
            style={styles.tab}
          >
            <Animated.Text
              numberOfLines={1}
              maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
              style={[textClasses.Body2, { color: getLabelColor(tabIndex) }]}
            >
              {label}
            </Animated.Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/**
 * `flex: 1` gives tabs the same share of the width as `tabWidthPercent` gives the highlight.
 */
const styles = StyleSheet.create({
  container: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: white },
  tabBar: { flexDirection: 'row', borderRadius: 20, backgroundColor: paleBlue },
  highlight: { position: 'absolute', top: 0, bottom: 0, borderRadius: 20, backgroundColor: purple },
  tab: { flex: 1, height: 38, alignItems: 'center', justifyContent: 'center' },
});
