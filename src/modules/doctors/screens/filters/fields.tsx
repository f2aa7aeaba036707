import Slider from '@react-native-community/slider';
import Check from '@tabler/icons/outline/check.svg';
import Cross from '@tabler/icons/outline/x.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { TimePeriods } from '@/modules/directory/filters';
import { getSliderKeyProps } from '@/platform/input/keys';

const { purple, gray100, white, default: grey } = Theme.Colors.brand;

const Label = ({ children }: { children: ReactNode }) => (
  <Text xClass={['Label1', 'gray400']} style={styles.label}>
    {children}
  </Text>
);

type BoxProps = { label: string; placeholder: string; value?: string; onPress: () => void; children?: ReactNode };

/** A grey box that opens a selector. */
export const FilterBox = ({ label, placeholder, value, onPress, children }: BoxProps) => (
  <View style={styles.field}>
    <Label>{label}</Label>
    <Touchable onPress={onPress} style={styles.box}>
      <Text xClass={value ? ['Body1', 'bold'] : ['Body1', 'gray600']}>{value || placeholder}</Text>
    </Touchable>
    {children}
  </View>
);

type PillProps = TouchableProps & { text: string; icon?: typeof Check };

/** One with an icon is chosen. */
const Pill = ({ text, icon: Icon, ...rest }: PillProps) => (
  <Touchable {...rest} hitSlop={4} style={[styles.pill, Icon && styles.chosen]}>
    <Text xClass={Icon ? ['Body3', 'bold', 'white', 'flexShrink'] : 'Body3'}>{text}</Text>
    {Icon && <Icon aria-hidden width={14} height={14} color={white} style={styles.icon} />}
  </Touchable>
);

export const ChosenPills = ({ names, onRemove }: { names: string[]; onRemove: (name: string) => void }) =>
  names.length > 0 && (
    <View style={styles.pills}>
      {names.map((name) => (
        <Pill key={name} text={name} icon={Cross} aria-label={`Remove ${name}`} onPress={() => onRemove(name)} />
      ))}
    </View>
  );

const timePreferenceConstants = {
  [TimePeriods.morning]: 'Morning',
  [TimePeriods.noon]: 'Noon',
  [TimePeriods.evening]: 'Evening',
};

export function TimePills({ time, onChange }: { time: string[]; onChange: (time: string[]) => void }) {
  const toggle = (key: string) => onChange(time.includes(key) ? time.filter((one) => one !== key) : [...time, key]);
  return (
    <View style={styles.field}>
      <Label>TIME PREFERENCE</Label>
      <View style={styles.pills}>
        {Object.entries(timePreferenceConstants).map(([key, text]) => (
          <Pill
            key={key}
            role="checkbox"
            aria-checked={time.includes(key)}
            text={text}
            icon={time.includes(key) ? Check : undefined}
            onPress={() => toggle(key)}
          />
        ))}
      </View>
    </View>
  );
}

const fees = { most: 2000, step: 50 };

export function FeeSlider({ fee, onChange }: { fee: number; onChange: (fee: number) => void }) {
  const shown = Math.min(fee, fees.most);
  const turn = (way: number) => onChange(Math.max(0, Math.min(fees.most, shown + way * fees.step)));
  return (
    <View style={styles.field}>
      <View style={styles.fee}>
        <Label>Fee</Label>
        <Text xClass={['Body1', 'bold']}>{fee || 'Unspecified'}</Text>
      </View>
      <Slider
        aria-label="Fee"
        aria-valuemin={0}
        aria-valuemax={fees.most}
        aria-valuenow={shown}
        {...getSliderKeyProps(turn)}
        maximumValue={fees.most}
        step={fees.step}
        value={shown}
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
  box: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 10, backgroundColor: grey },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  pill: {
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
  chosen: { borderColor: purple, backgroundColor: purple },
  icon: { flexShrink: 0 },
  fee: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  slider: { height: 40 },
});
