import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

type SwitchProps = {
  value?: boolean;
  onValueChange?: (value: boolean) => void;
  'aria-label'?: string;
};

const KNOB_WAY = 20;

/** The colour answers the press at once; the knob follows the value that the caller gives back. @unused */
export function Switch({ value = false, onValueChange, ...rest }: SwitchProps) {
  const [isOn, setIsOn] = useState(value);
  const [given, setGiven] = useState(value);
  const [offset] = useState(() => new Animated.Value(value ? KNOB_WAY : 0));
  if (given !== value) {
    setGiven(value);
    setIsOn(value);
  }

  useEffect(() => {
    const easing = Easing.elastic(0.7);
    Animated.timing(offset, { toValue: value ? KNOB_WAY : 0, duration: 100, easing, useNativeDriver: false }).start();
  }, [offset, value]);

  const press = () => {
    setIsOn(!isOn);
    onValueChange?.(!isOn);
  };
  const color = Theme.Colors.switcher[isOn ? 'true' : 'false'];
  return (
    <Pressable
      role="switch"
      aria-checked={isOn}
      {...rest}
      onPress={onValueChange && press}
      hitSlop={7}
      style={[track, { backgroundColor: color }]}
    >
      <Animated.View style={[knob, { borderColor: color, transform: [{ translateX: offset }] }]} />
    </Pressable>
  );
}

const track: ViewStyle = { width: 50, height: 30, borderRadius: 15 };
const knob: ViewStyle = {
  width: 30,
  height: 30,
  borderRadius: 15,
  borderWidth: 4,
  elevation: 3,
  backgroundColor: Theme.Colors.brand.white,
};
