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

import { type Compliment, complimentItems, complimentOf } from './compliments';

type ComplimentItem = CustomItem<string, object>;

const BADGE = 86;
const GAP = 4;
const calloutColour = '#DFDEF4';

export function RenderItem__DoctorCompliment({ item, targetData, setValue }: ItemProps<ComplimentItem>) {
  const chosen = complimentOf(item.value);
  const choose = ({ key }: Compliment) => key !== chosen?.key && setValue(targetData, item.id)(key);
  return <ComplimentList chosen={chosen} onChoose={choose} />;
}

/** An old draft may name a compliment that is no longer offered. */
RenderItem__DoctorCompliment.__validator = ({ value }: ComplimentItem) => ({ valid: Boolean(complimentOf(value)) });

function ComplimentList({ chosen, onChoose }: { chosen?: Compliment; onChoose: (compliment: Compliment) => void }) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(200);
  const [{ position, offset }] = useState(() => ({ position: new Animated.Value(0), offset: new Animated.Value(0) }));

  const press = (compliment: Compliment, index: number) => {
    const x = (BADGE + GAP) * index;
    row.current?.scrollTo({ x });
    Animated.timing(position, { toValue: x + BADGE / 2 - 10, duration: 300, useNativeDriver }).start();
    onChoose(compliment);
  };

  return (
    <>
      <Animated.ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], { useNativeDriver })}
        style={styles.row}
      >
        <View role="radiogroup" aria-label={Language.get('txt685')} style={styles.badges}>
          {complimentItems.map((compliment, index) => (
            <ComplimentBadge
              key={compliment.key}
              compliment={compliment}
              chosen={chosen}
              onPress={() => press(compliment, index)}
            />
          ))}
        </View>
      </Animated.ScrollView>
      <View onLayout={({ nativeEvent }) => setWidth(Math.max(40, nativeEvent.layout.width))}>
        <Pointer x={Animated.subtract(position, offset)} width={width} />
        {chosen && (
          <View style={styles.description}>
            <Text xClass={['Paragraph2', 'textCenter', 'purpleColor']}>{chosen.desc}</Text>
          </View>
        )}
      </View>
    </>
  );
}

type BadgeProps = { compliment: Compliment; chosen?: Compliment; onPress: () => void };

function ComplimentBadge({ compliment, chosen, onPress }: BadgeProps) {
  const selected = compliment === chosen;
  return (
    <Touchable role="radio" aria-checked={selected} onPress={onPress}>
      <View style={[styles.badge, chosen && (selected ? styles.selected : styles.dimmed)]}>
        <ColorIllustration picture={compliment.icon} size={70} />
        <Text
          xClass={selected ? ['Label2', 'purpleColor', 'textCenter'] : ['Label1', 'rgbBlack', 'textCenter']}
          style={styles.title}
        >
          {compliment.title}
        </Text>
      </View>
    </Touchable>
  );
}

/** Stays under the chosen badge, and drops away where that leaves the row. */
function Pointer({ x, width }: { x: Animated.AnimatedSubtraction; width: number }) {
  const along = (inputRange: number[], outputRange: number[]) =>
    x.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const shown = along([0, 3, width - 18, width - 15], [0, 1, 1, 0]);
  const translateY = along([0, 5, width - 20, width - 15], [10, 0, 0, 10]);
  return (
    <Animated.View
      aria-hidden
      style={[styles.pointer, { opacity: shown, transform: [{ translateX: x }, { translateY }, { scale: shown }] }]}
    >
      <Svg width={13} height={12}>
        <Path d="M6.5 0 13 12H0z" fill={calloutColour} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { marginHorizontal: -20 },
  badges: { flexDirection: 'row', gap: GAP, paddingHorizontal: 20 },
  badge: { width: BADGE, height: 120, alignItems: 'center', gap: 10, paddingTop: 10, borderRadius: 5 },
  selected: { backgroundColor: '#FDB57333' },
  dimmed: { opacity: 0.5 },
  title: { lineHeight: 13 },
  pointer: { width: 13, height: 10, zIndex: 1 },
  description: { marginBottom: 5, padding: 10, borderRadius: 5, backgroundColor: calloutColour },
});
