import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useEffect, useEffectEvent, useId, useRef } from 'react';
import { type DimensionValue, ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useScrolling } from '@/core/hooks/useScrolling';
import { clamp } from '@/core/values';
import { getArrowKeyProps } from '@/platform/input/keys';

export type WheelLook = {
  fontSize?: number;
  textColor?: string;
  /** Of the band across the middle. */
  markColor?: string;
  markHeight?: number;
  markWidth?: DimensionValue;
  linearGradientColors?: { toptobottom: Fade; bottomtotop: Fade };
};

type Fade = readonly [string, string];

type Props = WheelLook & {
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
export function DateBlock({ name, numbers, labels, value, height, onChange, onScrollStart, ...look }: Props) {
  const rowHeight = Math.round(height / 4);
  const { fontSize, textColor, markHeight = Math.min(rowHeight, 65), markWidth = '90%' } = look;
  const { markColor = Theme.Colors.brand.gray10, linearGradientColors: fades = linearGradient } = look;
  const letters = fontSize || textColor ? { fontSize: fontSize ?? 16, color: textColor ?? 'black' } : undefined;
  const id = useId();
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
    const index = clamp(Math.round(y / rowHeight), 0, numbers.length - 1);
    bringIntoBand(index, true);
    onChange(numbers[index] as number);
  });
  const choose = (number: number, index: number) => {
    // At once: a list that rests where it was, or on its way, would report the wrong number.
    beStill();
    bringIntoBand(index);
    onChange(number);
  };
  const turnBy = (step: number) => {
    const next = numbers[place + step];
    if (next !== undefined) choose(next, place + step);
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
    <View
      role="radiogroup"
      aria-label={name}
      aria-activedescendant={`${id}${value}`}
      {...getArrowKeyProps(turnBy)}
      style={{ flex: name === 'month' ? 1.4 : 1, height }}
    >
      <View
        style={[
          styles.band,
          { top: (height - markHeight) / 2, height: markHeight, width: markWidth, backgroundColor: markColor },
        ]}
      />
      <ScrollView
        ref={list}
        {...scrollProps}
        tabIndex={-1}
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
            nativeID={`${id}${number}`}
            focusable={false}
            role="radio"
            aria-checked={number === value}
            onPress={() => choose(number, index)}
            style={[styles.row, { height: rowHeight }]}
          >
            <Text xClass={number === value ? 'Body2' : 'Body1'} style={letters}>
              {labels?.[index] ?? number}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
      <LinearGradient colors={fades.toptobottom} style={[styles.edge, { top: 0, height: height / 4 }]} />
      <LinearGradient colors={fades.bottomtotop} style={[styles.edge, { bottom: 0, height: height / 4 }]} />
    </View>
  );
}

const { white } = Theme.Colors.brand;
const clear = white + Theme.decimalToHex(0);
const linearGradient = { toptobottom: [white, clear], bottomtotop: [clear, white] } as const;

const styles = StyleSheet.create({
  band: { position: 'absolute', alignSelf: 'center', borderRadius: 10 },
  edge: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  row: { alignItems: 'center', justifyContent: 'center' },
});
