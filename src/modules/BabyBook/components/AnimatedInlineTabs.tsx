import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { MAX_FONT_SIZE_MULTIPLIER } from '@/components/text/StyledText';
import { textClasses } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';

import { paleBlue } from '../colors';

type Props = {
  labels: readonly string[];
  selectedIndex: number;
  onChangeTabIndex: (index: number) => void;
  containerStyle?: StyleProp<ViewStyle>;
};

const { gray400, purple, white } = Theme.Colors.brand;

/** A strip of tabs whose highlight slides to the selected one. */
export function AnimatedInlineTabs({ labels, selectedIndex, onChangeTabIndex, containerStyle }: Props) {
  const [place] = useState(() => new Animated.Value(selectedIndex));
  const share = 100 / labels.length;
  const left = place.interpolate({ inputRange: [0, 1], outputRange: ['0%', `${share}%`] });
  const colorAt = (index: number) =>
    place.interpolate({
      inputRange: [index - 1, index, index + 1],
      outputRange: [gray400, white, gray400],
      extrapolate: 'clamp',
    });

  useEffect(() => {
    const motion = Animated.timing(place, { toValue: selectedIndex, duration: 200, useNativeDriver: false });
    motion.start();
    return () => motion.stop();
  }, [place, selectedIndex]);

  return (
    <View style={[styles.band, containerStyle]}>
      <View role="tablist" style={styles.track}>
        <Animated.View style={[styles.highlight, { left, width: `${share}%` }]} />
        {labels.map((label, index) => (
          <Touchable
            key={label}
            role="tab"
            aria-selected={index === selectedIndex}
            onPress={() => onChangeTabIndex(index)}
            style={styles.tab}
          >
            <Animated.Text
              numberOfLines={1}
              maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
              style={[textClasses.Body2, { color: colorAt(index) }]}
            >
              {label}
            </Animated.Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: white },
  track: { flexDirection: 'row', borderRadius: 20, backgroundColor: paleBlue },
  highlight: { position: 'absolute', top: 0, bottom: 0, borderRadius: 20, backgroundColor: purple },
  tab: { flex: 1, height: 38, alignItems: 'center', justifyContent: 'center' },
});
