/*
 * Draws a horizontal slider and turns touches, keys and screen reader actions into values. All
 * these inputs end in `selectClosestValue`, which rounds to a step, keeps the result in range and
 * reports only real changes. The value belongs to the caller; the component itself only remembers
 * its measured width and its left edge on the page. The width must be known before a touch is
 * accepted, and the start of a touch must set the left edge before a position can be converted.
 */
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
  /** The texts below the slider at the values 0, 1, 2 … */
  trackMarkLabels: string[];
  disabled?: boolean;
  onChange: (value: number) => void;
};

const thumbSize = 22;
/** The space on both sides of the track, for the first and the last label. */
const trackInset = 20;

export function SteppedSlider({ label, value, maxValue, step, trackMarkLabels, disabled, onChange }: Props) {
  // Stays 0 until the first layout. Touches are refused until then, because a position can't be
  // converted without the track's width.
  const [sliderWidth, setSliderWidth] = useState(0);
  // A ref rather than state, because `handleTouchStart` sets it and `handleMove` reads it within
  // the same event, before a new render could deliver a state change.
  const sliderLeftRef = useRef(0);

  // With a step of 0.5 and a maximum of 3, 1.3 becomes Math.round(2.6) * 0.5 = 1.5, and -0.4
  // becomes -0.5 and then 0. The comparison with `value` avoids a call for each small movement
  // within the same step.
  function selectClosestValue(exactValue: number) {
    const newValue = clamp(Math.round(exactValue / step) * step, 0, maxValue);
    if (!disabled && newValue !== value) onChange(newValue);
  }
  // For a slider 340 wide, the track is 300. With the left edge at 10, a touch at 180 is 150 along
  // the track, so a maximum of 3 gives 1.5.
  const handleMove = ({ nativeEvent }: GestureResponderEvent) => {
    const trackWidth = sliderWidth - 2 * trackInset;
    const distanceFromStart = nativeEvent.pageX - sliderLeftRef.current - trackInset;
    selectClosestValue((distanceFromStart / trackWidth) * maxValue);
  };
  // The difference is the slider's own left edge only because the track has `pointerEvents:
  // 'none'`; otherwise `locationX` could be relative to a mark or the thumb.
  const handleTouchStart = (event: GestureResponderEvent) => {
    sliderLeftRef.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
    handleMove(event);
    // On Android, scrolling the page would end the slider's gesture, so block native gestures.
    const blocksNativeGestures = true;
    return blocksNativeGestures;
  };
  const getPosition = (trackValue: number) => `${(100 * trackValue) / maxValue}%` as const;
  // The marks stand at whole numbers whatever the step is, so a maximum of 3 needs four labels.
  const wholeNumbers = Array.from({ length: maxValue + 1 }, (_, index) => index);

  // The ARIA range counts steps, which keeps the numbers whole: with a maximum of 3 and a step of
  // 0.5, the value 1.5 is 3 of 6. `aria-valuetext` carries the real value.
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
      onAccessibilityAction={({ nativeEvent }) =>
        selectClosestValue(nativeEvent.actionName === 'increment' ? value + step : value - step)
      }
      {...getSliderKeyProps((direction) => selectClosestValue(value + direction * step))}
      onLayout={({ nativeEvent }) => setSliderWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => !disabled && sliderWidth > 0}
      onResponderTerminationRequest={() => false}
      onResponderGrant={handleTouchStart}
      onResponderMove={handleMove}
      style={styles.slider}
    >
      <View aria-hidden style={styles.track}>
        <View style={[styles.activeTrack, { width: getPosition(value) }]} />
        {wholeNumbers.map((wholeNumber) => (
          <View key={wholeNumber} style={[styles.labelledMark, { left: getPosition(wholeNumber) }]}>
            <View style={[styles.mark, wholeNumber < value && styles.activeMark]} />
            <Text xClass="Label1">{trackMarkLabels[wholeNumber]}</Text>
          </View>
        ))}
        <View style={[styles.thumb, { left: getPosition(value) }]} />
      </View>
    </View>
  );
}

const { primary, white } = Theme.Colors.brand;
const inactiveColor = '#E7E7E7';

const styles = StyleSheet.create({
  slider: { height: 60, paddingTop: 16, paddingHorizontal: trackInset, userSelect: 'none' },
  track: { height: 4, backgroundColor: inactiveColor, pointerEvents: 'none' },
  activeTrack: { height: 4, backgroundColor: primary },
  labelledMark: { position: 'absolute', top: -3, alignItems: 'center', gap: 14, width: 64, marginLeft: -32 },
  mark: { width: 10, height: 10, borderRadius: 5, backgroundColor: inactiveColor },
  activeMark: { backgroundColor: primary },
  thumb: {
    position: 'absolute',
    top: 2 - thumbSize / 2,
    width: thumbSize,
    height: thumbSize,
    marginLeft: -thumbSize / 2,
    borderWidth: 4,
    borderRadius: thumbSize / 2,
    borderColor: white,
    backgroundColor: primary,
    boxShadow: `0 1px 6px ${primary}99`,
  },
});
