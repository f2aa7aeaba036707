import { type ComponentRef, useRef, useState } from 'react';
import { Animated, type ScrollView, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps } from '@/modules/forms/types';
import { useNativeDriver } from '@/platform/motion';
import { Language } from '@/texts/Language';

import { type Compliment, complimentItems, findCompliment } from './compliments';

type ComplimentItem = CustomItem<string, object>;

const BADGE_WIDTH = 86;
const BADGE_GAP = 4;
const POINTER_WIDTH = 13;
const RIGHT_MARGIN = 2;
const POINTER_OFFSET = 10;
const initialCalloutWidth = 200;
/** Below a width of 25, the positions in `CalloutPointer` would overlap, and its animation could throw an error. */
const minCalloutWidth = 40;
const calloutColor = '#DFDEF4';

export function RenderItem__DoctorCompliment({ item, targetData, setValue: createSetter }: ItemProps<ComplimentItem>) {
  const selectedCompliment = findCompliment(item.value);
  const selectCompliment = ({ key }: Compliment) => {
    if (key === selectedCompliment?.key) return;
    const setCompliment = createSetter(targetData, item.id);
    setCompliment(key);
  };
  return <ComplimentList selectedCompliment={selectedCompliment} onSelect={selectCompliment} />;
}

/** If a draft contains a compliment that no longer exists, the patient has to choose another one. */
RenderItem__DoctorCompliment.__validator = ({ value }: ComplimentItem) => ({ valid: Boolean(findCompliment(value)) });

type ListProps = { selectedCompliment?: Compliment; onSelect: (compliment: Compliment) => void };

function ComplimentList({ selectedCompliment, onSelect }: ListProps) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const [calloutWidth, setCalloutWidth] = useState(initialCalloutWidth);
  const [animatedValues] = useState(() => ({ pointerX: new Animated.Value(0), scrollX: new Animated.Value(0) }));
  const { pointerX, scrollX } = animatedValues;

  const handlePress = (compliment: Compliment, index: number) => {
    const badgeX = (BADGE_WIDTH + BADGE_GAP) * index;
    scrollViewRef.current?.scrollTo({ x: badgeX });
    const badgeCenter = badgeX + BADGE_WIDTH / 2;
    Animated.timing(pointerX, { toValue: badgeCenter - POINTER_OFFSET, duration: 300, useNativeDriver }).start();
    onSelect(compliment);
  };

  return (
    <>
      <Animated.ScrollView
        ref={scrollViewRef}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: scrollX } } }], { useNativeDriver })}
        style={styles.scrollView}
      >
        <View role="radiogroup" aria-label={Language.get('txt685')} style={styles.badges}>
          {complimentItems.map((compliment, index) => (
            <ComplimentBadge
              key={compliment.key}
              compliment={compliment}
              selectedCompliment={selectedCompliment}
              onPress={() => handlePress(compliment, index)}
            />
          ))}
        </View>
      </Animated.ScrollView>
      <View onLayout={({ nativeEvent }) => setCalloutWidth(Math.max(minCalloutWidth, nativeEvent.layout.width))}>
        <CalloutPointer x={Animated.subtract(pointerX, scrollX)} calloutWidth={calloutWidth} />
        {selectedCompliment && (
          <View style={styles.callout}>
            <Text xClass={['Paragraph2', 'textCenter', 'purpleColor']}>{selectedCompliment.desc}</Text>
          </View>
        )}
      </View>
    </>
  );
}

type BadgeProps = { compliment: Compliment; selectedCompliment?: Compliment; onPress: () => void };

function ComplimentBadge({ compliment, selectedCompliment, onPress }: BadgeProps) {
  const isSelected = compliment === selectedCompliment;
  const isOtherBadgeSelected = !!selectedCompliment && !isSelected;
  return (
    <Touchable role="radio" aria-checked={isSelected} onPress={onPress}>
      <View style={[styles.badge, isSelected && styles.selectedBadge, isOtherBadgeSelected && styles.dimmedBadge]}>
        <ColorIllustration picture={compliment.icon} size={70} />
        <Text
          xClass={isSelected ? ['Label2', 'purpleColor', 'textCenter'] : ['Label1', 'rgbBlack', 'textCenter']}
          style={styles.badgeTitle}
        >
          {compliment.title}
        </Text>
      </View>
    </Touchable>
  );
}

type PointerProps = { x: Animated.AnimatedSubtraction; calloutWidth: number };

/**
 * A triangle that points from the callout to the selected badge. The triangle disappears if the badge is scrolled out
 * of view.
 */
function CalloutPointer({ x, calloutWidth }: PointerProps) {
  const interpolateX = (inputRange: number[], outputRange: number[]) =>
    x.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const maxX = calloutWidth - POINTER_WIDTH - RIGHT_MARGIN;
  // At both edges of the callout, the triangle fades out, shrinks and moves down.
  const visibility = interpolateX([0, 3, maxX - 3, maxX], [0, 1, 1, 0]);
  const translateY = interpolateX([0, 5, maxX - 5, maxX], [10, 0, 0, 10]);
  const transform = [{ translateX: x }, { translateY }, { scale: visibility }];
  return (
    <Animated.View aria-hidden style={[styles.pointer, { opacity: visibility, transform }]}>
      <Svg width={POINTER_WIDTH} height={12}>
        <Path d="M6.5 0 13 12H0z" fill={calloutColor} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  scrollView: { marginHorizontal: -20 },
  badges: { flexDirection: 'row', gap: BADGE_GAP, paddingHorizontal: 20 },
  badge: { width: BADGE_WIDTH, height: 120, alignItems: 'center', gap: 10, paddingTop: 10, borderRadius: 5 },
  selectedBadge: { backgroundColor: '#FDB57333' },
  dimmedBadge: { opacity: 0.5 },
  badgeTitle: { lineHeight: 13 },
  pointer: { width: POINTER_WIDTH, height: 10, zIndex: 1 },
  callout: { marginBottom: 5, padding: 10, borderRadius: 5, backgroundColor: calloutColor },
});
