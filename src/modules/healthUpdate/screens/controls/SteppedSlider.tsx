import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';
import { getSliderKeyProps } from '@/platform/input/keys';

type Props = {
  label: string;
  value: number;
  maxValue: number;
  step: number;
  /** One for each whole number from 0. */
  trackMarkLabels: string[];
  disabled?: boolean;
  onChange: (value: number) => void;
};

const thumb = 22;
/** Room at both ends for half a label. */
const inset = 20;

/** From 0 up, with a mark at every whole number. */
export function SteppedSlider({ label, value, maxValue, step, trackMarkLabels, disabled, onChange }: Props) {
  const [width, setWidth] = useState(0);
  const left = useRef(0);
  function set(wanted: number) {
    const next = clamp(Math.round(wanted / step) * step, 0, maxValue);
    if (!disabled && next !== value) onChange(next);
  }
  const follow = ({ nativeEvent }: GestureResponderEvent) =>
    set(((nativeEvent.pageX - left.current - inset) / (width - 2 * inset)) * maxValue);
  const grab = (event: GestureResponderEvent) => {
    left.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
    follow(event);
    // Else an Android page scrolls as soon as the finger slips up or down, and takes it away.
    return true;
  };
  const share = (point: number) => `${(100 * point) / maxValue}%` as const;
  const marks = Array.from({ length: maxValue + 1 }, (_, mark) => mark);

  return (
    <View
      accessible
      role="slider"
      aria-label={label}
      aria-disabled={disabled}
      aria-valuemin={0}
      aria-valuemax={maxValue / step}
      aria-valuenow={value / step}
      aria-valuetext={String(value)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => set(value + (nativeEvent.actionName === 'increment' ? step : -step))}
      {...getSliderKeyProps((way) => set(value + way * step))}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => !disabled && width > 0}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={follow}
      style={styles.slider}
    >
      <View aria-hidden style={styles.track}>
        <View style={[styles.passed, { width: share(value) }]} />
        {marks.map((mark) => (
          <View key={mark} style={[styles.point, { left: share(mark) }]}>
            <View style={[styles.mark, mark < value && styles.active]} />
            <Text xClass="Label1">{trackMarkLabels[mark]}</Text>
          </View>
        ))}
        <View style={[styles.thumb, { left: share(value) }]} />
      </View>
    </View>
  );
}

const { primary, white } = Theme.Colors.brand;
const idle = '#E7E7E7';

const styles = StyleSheet.create({
  slider: { height: 60, paddingTop: 16, paddingHorizontal: inset, userSelect: 'none' },
  track: { height: 4, backgroundColor: idle, pointerEvents: 'none' },
  passed: { height: 4, backgroundColor: primary },
  point: { position: 'absolute', top: -3, alignItems: 'center', gap: 14, width: 64, marginLeft: -32 },
  mark: { width: 10, height: 10, borderRadius: 5, backgroundColor: idle },
  active: { backgroundColor: primary },
  thumb: {
    position: 'absolute',
    top: 2 - thumb / 2,
    width: thumb,
    height: thumb,
    marginLeft: -thumb / 2,
    borderWidth: 4,
    borderRadius: thumb / 2,
    borderColor: white,
    backgroundColor: primary,
    boxShadow: `0 1px 6px ${primary}99`,
  },
});
