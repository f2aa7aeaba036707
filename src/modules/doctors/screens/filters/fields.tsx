import Slider from '@react-native-community/slider';
import Check from '@tabler/icons/outline/check.svg';
import Cross from '@tabler/icons/outline/x.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';
import { TimePeriods } from '@/modules/directory/filters';
import { getSliderKeyProps } from '@/platform/input/keys';

const { purple, gray100, white, default: lightGray } = Theme.Colors.brand;

const Label = ({ children }: { children: ReactNode }) => (
  <Text xClass={['Label1', 'gray400']} style={styles.label}>
    {children}
  </Text>
);

type FilterBoxProps = {
  label: string;
  placeholder: string;
  value?: string;
  onPress: () => void;
  children?: ReactNode;
};

/** Shows the value of a filter. `onPress` opens the screen where the patient selects the value. */
export const FilterBox = ({ label, placeholder, value, onPress, children }: FilterBoxProps) => (
  <View style={styles.field}>
    <Label>{label}</Label>
    <Touchable onPress={onPress} style={styles.box}>
      <Text xClass={value ? ['Body1', 'bold'] : ['Body1', 'gray600']}>{value || placeholder}</Text>
    </Touchable>
    {children}
  </View>
);

type FilterButtonProps = TouchableProps & {
  text: string;
  isSelected: boolean;
  icon: typeof Check;
};

function FilterButton({ text, isSelected, icon: Icon, ...touchableProps }: FilterButtonProps) {
  return (
    <Touchable {...touchableProps} hitSlop={4} style={[styles.button, isSelected && styles.selectedButton]}>
      <Text xClass={isSelected ? ['Body3', 'bold', 'white', 'flexShrink'] : 'Body3'}>{text}</Text>
      {isSelected && <Icon aria-hidden width={14} height={14} color={white} style={styles.icon} />}
    </Touchable>
  );
}

type SelectedItemsProps = { names: string[]; onRemove: (name: string) => void };

export const SelectedItemButtons = ({ names, onRemove }: SelectedItemsProps) =>
  names.length > 0 && (
    <View style={styles.buttons}>
      {names.map((name) => (
        <FilterButton
          key={name}
          text={name}
          isSelected
          icon={Cross}
          aria-label={`Remove ${name}`}
          onPress={() => onRemove(name)}
        />
      ))}
    </View>
  );

const timePeriodNames = {
  [TimePeriods.morning]: 'Morning',
  [TimePeriods.noon]: 'Noon',
  [TimePeriods.evening]: 'Evening',
};

type TimeButtonsProps = { selectedPeriods: string[]; onChange: (selectedPeriods: string[]) => void };

/** Buttons to select the times of day for a consultation. */
export function TimeButtons({ selectedPeriods, onChange }: TimeButtonsProps) {
  const renderTimeButton = ([period, name]: [string, string]) => {
    const isSelected = selectedPeriods.includes(period);
    const otherPeriods = selectedPeriods.filter((selectedPeriod) => selectedPeriod !== period);
    return (
      <FilterButton
        key={period}
        role="checkbox"
        aria-checked={isSelected}
        text={name}
        isSelected={isSelected}
        icon={Check}
        onPress={() => onChange(isSelected ? otherPeriods : [...selectedPeriods, period])}
      />
    );
  };
  return (
    <View style={styles.field}>
      <Label>TIME PREFERENCE</Label>
      <View style={styles.buttons}>{Object.entries(timePeriodNames).map(renderTimeButton)}</View>
    </View>
  );
}

const maxSliderFee = 2000;
const feeStep = 50;

type FeeSliderProps = { fee: number; onChange: (fee: number) => void };

/** Filters the doctors by the fee for a consultation: `fee` is the highest fee that the patient accepts. */
export function FeeSlider({ fee, onChange }: FeeSliderProps) {
  // A link can set a fee that is higher than the maximum of the slider.
  const sliderValue = Math.min(fee, maxSliderFee);
  const handleArrowKey = (direction: number) => onChange(clamp(sliderValue + direction * feeStep, 0, maxSliderFee));
  return (
    <View style={styles.field}>
      <View style={styles.feeRow}>
        <Label>Fee</Label>
        <Text xClass={['Body1', 'bold']}>{fee || 'Unspecified'}</Text>
      </View>
      <Slider
        aria-label="Fee"
        aria-valuemin={0}
        aria-valuemax={maxSliderFee}
        aria-valuenow={sliderValue}
        {...getSliderKeyProps(handleArrowKey)}
        maximumValue={maxSliderFee}
        step={feeStep}
        value={sliderValue}
        onValueChange={onChange}
        thumbTintColor={purple}
        minimumTrackTintColor={purple}
        maximumTrackTintColor={gray100}
        style={styles.slider}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  label: { textTransform: 'uppercase' },
  field: { gap: 8 },
  box: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 10, backgroundColor: lightGray },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: {
    minHeight: 36,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 18,
    borderColor: gray100,
  },
  selectedButton: { borderColor: purple, backgroundColor: purple },
  icon: { flexShrink: 0 },
  feeRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  slider: { height: 40 },
});
