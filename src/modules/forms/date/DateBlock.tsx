import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useEffect, useEffectEvent, useId, useRef } from 'react';
import { type DimensionValue, ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useScrolling } from '@/core/hooks/useScrolling';
import { clamp } from '@/core/values';
import { getArrowKeyProps } from '@/platform/input/keys';

/** The mark is the bar behind the selected number. */
export type WheelStyle = {
  fontSize?: number;
  textColor?: string;
  markColor?: string;
  markHeight?: number;
  markWidth?: DimensionValue;
  linearGradientColors?: { toptobottom: GradientColors; bottomtotop: GradientColors };
};

type GradientColors = readonly [string, string];

type Props = WheelStyle & {
  name: string;
  numbers: readonly number[];
  labels?: readonly string[];
  value: number;
  height: number;
  onChange: (value: number) => void;
  onScrollStart?: (name: string) => void;
};

const VISIBLE_ROWS = 4;
const MAX_MARK_HEIGHT = 65;
/** The column "month" is wider than the other columns by this factor, because it shows names. */
const MONTH_WIDTH = 1.4;

/** One column of a date wheel, such as the days. */
export function DateBlock(props: Props) {
  const { name, numbers, labels, value, height, onChange, onScrollStart } = props;
  const rowHeight = Math.round(height / VISIBLE_ROWS);
  const { fontSize, textColor, markHeight = Math.min(rowHeight, MAX_MARK_HEIGHT), markWidth = '90%' } = props;
  const { markColor = Theme.Colors.brand.gray10, linearGradientColors: gradients = defaultGradients } = props;
  const hasTextStyle = Boolean(fontSize || textColor);
  const textStyle = hasTextStyle ? { fontSize: fontSize ?? 16, color: textColor ?? 'black' } : undefined;
  const markStyle = {
    top: (height - markHeight) / 2,
    height: markHeight,
    width: markWidth,
    backgroundColor: markColor,
  };
  const id = useId();
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const selectedIndex = numbers.indexOf(value);

  const scrollTargetRef = useRef(-1);
  const scrollToIndex = (index: number, { animated = false } = {}) => {
    scrollTargetRef.current = index;
    scrollViewRef.current?.scrollTo({ y: index * rowHeight, animated });
  };

  const selectNearestRow = ({ y }: { y: number }) => {
    const nearestIndex = clamp(Math.round(y / rowHeight), 0, numbers.length - 1);
    scrollToIndex(nearestIndex, { animated: true });
    onChange(numbers[nearestIndex] as number);
  };
  const { isScrolling, scrollProps, cancelScrolling: stopScrolling } = useScrolling(selectNearestRow);
  const selectIndex = (index: number) => {
    // Stop a column that is still scrolling. Otherwise, the row at which the column stops would replace the pressed
    // row.
    stopScrolling();
    scrollToIndex(index);
    onChange(numbers[index] as number);
  };
  const handleArrowKey = (step: number) => {
    const newIndex = selectedIndex + step;
    const isInList = newIndex >= 0 && newIndex < numbers.length;
    if (isInList) selectIndex(newIndex);
  };
  const reportScrollStart = useEffectEvent(() => onScrollStart?.(name));
  useEffect(() => {
    if (isScrolling) reportScrollStart();
  }, [isScrolling]);

  const scrollToNewValue = useEffectEvent((index: number) => {
    // Don't scroll again if this column itself has selected the value.
    if (index !== scrollTargetRef.current) scrollToIndex(index);
  });
  useEffect(() => scrollToNewValue(selectedIndex), [selectedIndex]);

  return (
    <View
      role="radiogroup"
      aria-label={name}
      aria-activedescendant={`${id}${value}`}
      {...getArrowKeyProps(handleArrowKey)}
      style={{ flex: name === 'month' ? MONTH_WIDTH : 1, height }}
    >
      <View style={[styles.mark, markStyle]} />
      <ScrollView
        ref={scrollViewRef}
        {...scrollProps}
        tabIndex={-1}
        onLayout={() => scrollToIndex(selectedIndex)}
        showsVerticalScrollIndicator={false}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        nestedScrollEnabled
        contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
      >
        {numbers.map((number, index) => {
          const isSelected = number === value;
          return (
            <Touchable
              key={number}
              nativeID={`${id}${number}`}
              focusable={false}
              role="radio"
              aria-checked={isSelected}
              onPress={() => selectIndex(index)}
              style={[styles.row, { height: rowHeight }]}
            >
              <Text xClass={isSelected ? 'Body2' : 'Body1'} style={textStyle}>
                {labels?.[index] ?? number}
              </Text>
            </Touchable>
          );
        })}
      </ScrollView>
      <LinearGradient colors={gradients.toptobottom} style={[styles.gradient, { top: 0, height: height / 4 }]} />
      <LinearGradient colors={gradients.bottomtotop} style={[styles.gradient, { bottom: 0, height: height / 4 }]} />
    </View>
  );
}

const { white } = Theme.Colors.brand;
const transparentWhite = white + Theme.decimalToHex(0);
const defaultGradients = {
  toptobottom: [white, transparentWhite],
  bottomtotop: [transparentWhite, white],
} as const;

const styles = StyleSheet.create({
  mark: { position: 'absolute', alignSelf: 'center', borderRadius: 10 },
  gradient: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  row: { alignItems: 'center', justifyContent: 'center' },
});
