import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useScrolling } from '@/core/hooks/useScrolling';

type Props = {
  name: string;
  numbers: readonly number[];
  /** Shown in place of the numbers. */
  labels?: readonly string[];
  value: number;
  height: number;
  onChange: (value: number) => void;
  onScrollStart?: (name: string) => void;
};

/** One column of the wheel. Whichever number comes to rest in the band across its middle is the chosen one. */
export function DateBlock({ name, numbers, labels, value, height, onChange, onScrollStart }: Props) {
  const rowHeight = Math.round(height / 4);
  const margin = (height - rowHeight) / 2;
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const place = numbers.indexOf(value);

  /** Where the list was last sent. */
  const goal = useRef(-1);
  const bringIntoBand = (index: number, animated = false) => {
    goal.current = index;
    list.current?.scrollTo({ y: index * rowHeight, animated });
  };

  const { scrolling, scrollProps, beStill } = useScrolling(({ y }) => {
    const index = Math.min(numbers.length - 1, Math.max(0, Math.round(y / rowHeight)));
    bringIntoBand(index, true);
    onChange(numbers[index] as number);
  });
  const choose = (number: number, index: number) => {
    // At once: a list that rests where it was, or on its way, would report the wrong number.
    beStill();
    bringIntoBand(index);
    onChange(number);
  };
  const tellStart = useEffectEvent(() => onScrollStart?.(name));
  useEffect(() => {
    if (scrolling) tellStart();
  }, [scrolling]);

  const follow = useEffectEvent((index: number) => {
    if (index !== goal.current) bringIntoBand(index);
  });
  useEffect(() => follow(place), [place]);

  return (
    <View role="radiogroup" aria-label={name} style={{ flex: name === 'month' ? 1.4 : 1, height }}>
      <View style={[styles.band, { top: margin, height: rowHeight }]} />
      <ScrollView
        ref={list}
        {...scrollProps}
        onLayout={() => bringIntoBand(place)}
        showsVerticalScrollIndicator={false}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        nestedScrollEnabled
        contentContainerStyle={{ paddingVertical: margin }}
      >
        {numbers.map((number, index) => (
          <Touchable
            key={number}
            role="radio"
            aria-checked={number === value}
            onPress={() => choose(number, index)}
            style={[styles.row, { height: rowHeight }]}
          >
            <Text xClass={number === value ? 'Body2' : 'Body1'}>{labels?.[index] ?? number}</Text>
          </Touchable>
        ))}
      </ScrollView>
      <LinearGradient colors={fade} style={[styles.edge, { top: 0, height: height / 4 }]} />
      <LinearGradient colors={[fade[1], fade[0]]} style={[styles.edge, { bottom: 0, height: height / 4 }]} />
    </View>
  );
}

const { white } = Theme.Colors.brand;
const fade = [white, white + Theme.decimalToHex(0)] as const;

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    left: '5%',
    right: '5%',
    borderRadius: 10,
    backgroundColor: Theme.Colors.brand.gray10,
  },
  edge: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  row: { alignItems: 'center', justifyContent: 'center' },
});
