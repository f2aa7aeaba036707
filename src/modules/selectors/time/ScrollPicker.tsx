import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';
import { DateBlock, type WheelStyle } from '@/modules/forms/date/DateBlock';

type Props<Option> = WheelStyle & {
  /** The name of the wheel for screen readers. */
  name: string;
  options: readonly Option[];
  /** The text for each option. By default, the option itself is shown. */
  label?: readonly string[];
  /** The index of the selected option. When this index changes, the wheel scrolls to the new option. */
  itemIndex?: number;
  height: number;
  /** Called when the wheel stops at an option, and once shortly after the wheel has appeared. */
  onChange: (option: Option, index: number) => void;
  onScrollMovement?: (isScrolling: boolean) => void;
};

/** The wheel reports the initially selected option after this delay, in milliseconds. */
const initialReportDelay = 700;

/** A wheel with which the patient selects one option. */
export function ScrollPicker<Option>(props: Props<Option>) {
  const { options, label: optionLabels, itemIndex = 0, onChange, onScrollMovement, ...wheelProps } = props;
  const [selectedIndex, setSelectedIndex] = useState(itemIndex);
  useEffect(() => setSelectedIndex(itemIndex), [itemIndex]);

  const initialReportTimer = useTimer();
  const selectOption = (index: number) => {
    initialReportTimer.stop();
    setSelectedIndex(index);
    if (index in options) onChange(options[index] as Option, index);
    onScrollMovement?.(false);
  };
  const handleScrollStart = () => {
    initialReportTimer.stop();
    onScrollMovement?.(true);
  };

  const reportInitialOption = useEffectEvent(() => selectOption(selectedIndex));
  useEffect(() => initialReportTimer.start(initialReportDelay, () => reportInitialOption()), [initialReportTimer]);

  return (
    <View style={styles.wheel}>
      <DateBlock
        markColor="rgba(0, 0, 0, 0.05)"
        {...wheelProps}
        numbers={options.map((_, index) => index)}
        labels={optionLabels ?? options.map(String)}
        value={selectedIndex}
        onChange={selectOption}
        onScrollStart={handleScrollStart}
      />
    </View>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row' } });
