import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

type SwitchProps = {
  value?: boolean;
  onValueChange?: (value: boolean) => void;
  'aria-label'?: string;
};

/** Position of the knob when the switch is on, in points from the left. */
const KNOB_ON_POSITION = 20;

/**
 * An on/off switch. The colour changes as soon as the user presses the switch. The knob only moves when the `value`
 * prop changes. @unused
 */
export function Switch({ value = false, onValueChange, ...pressableProps }: SwitchProps) {
  const [isOn, setIsOn] = useState(value);
  const [previousValue, setPreviousValue] = useState(value);
  if (previousValue !== value) {
    setPreviousValue(value);
    setIsOn(value);
  }

  const knobPosition = value ? KNOB_ON_POSITION : 0;
  const [animatedPosition] = useState(() => new Animated.Value(knobPosition));
  useEffect(() => {
    const easing = Easing.elastic(0.7);
    const animation = { toValue: knobPosition, duration: 100, easing, useNativeDriver: false };
    Animated.timing(animatedPosition, animation).start();
  }, [animatedPosition, knobPosition]);

  const toggle = () => {
    setIsOn(!isOn);
    onValueChange?.(!isOn);
  };
  const color = Theme.Colors.switcher[isOn ? 'true' : 'false'];
  return (
    <Pressable
      role="switch"
      aria-checked={isOn}
      {...pressableProps}
      onPress={onValueChange && toggle}
      hitSlop={7}
      style={[trackStyle, { backgroundColor: color }]}
    >
      <Animated.View style={[knobStyle, { borderColor: color, transform: [{ translateX: animatedPosition }] }]} />
    </Pressable>
  );
}

const trackStyle: ViewStyle = { width: 50, height: 30, borderRadius: 15 };
const knobStyle: ViewStyle = {
  width: 30,
  height: 30,
  borderRadius: 15,
  borderWidth: 4,
  elevation: 3,
  backgroundColor: Theme.Colors.brand.white,
};
