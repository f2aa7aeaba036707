import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';
import { DateBlock, type WheelLook } from '@/modules/forms/date/DateBlock';

type Props<Option> = WheelLook & {
  /** What a screen reader calls the wheel. */
  name: string;
  options: readonly Option[];
  /** Shown in place of the options. */
  label?: readonly string[];
  /** Where it stands at first, and whenever this changes. */
  itemIndex?: number;
  height: number;
  /** Also tells, a moment after the wheel is drawn, where it stands. */
  onChange: (option: Option, index: number) => void;
  onScrollMovement?: (isMoving: boolean) => void;
};

/** A wheel that picks one entry of a list. */
export function ScrollPicker<Option>(props: Props<Option>) {
  const { options, label, itemIndex = 0, onChange, onScrollMovement, ...wheel } = props;
  const [place, setPlace] = useState(itemIndex);
  useEffect(() => setPlace(itemIndex), [itemIndex]);

  const timer = useTimer();
  const report = (index: number) => {
    timer.stop();
    setPlace(index);
    if (index in options) onChange(options[index] as Option, index);
    onScrollMovement?.(false);
  };
  const reportFirst = useEffectEvent(() => report(place));
  useEffect(() => timer.start(700, () => reportFirst()), [timer]);

  return (
    <View style={styles.wheel}>
      <DateBlock
        markColor="rgba(0, 0, 0, 0.05)"
        {...wheel}
        numbers={options.map((_, index) => index)}
        labels={label ?? options.map(String)}
        value={place}
        onChange={report}
        onScrollStart={() => {
          timer.stop();
          onScrollMovement?.(true);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row' } });
