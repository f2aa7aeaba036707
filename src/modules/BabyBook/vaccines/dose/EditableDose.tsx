import Clock from '@tabler/icons/filled/clock-hour-4.svg';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { DoseStatuses } from '@/modules/healthRecords/vaccines/types';

import { DateSelectorBottomSheet } from '../../components/DateSelectorBottomSheet';
import { SheetContent } from '../../components/SheetContent';
import { DoseHeader, type DoseProps } from './DoseHeader';
import { type DoseChoice, formatDay, getStatusPreview } from './doseTexts';
import { useDoseEditor } from './useDoseEditor';
import { VaccineStatusCircle } from './VaccineStatusCircle';

const { notTaken, taken, skipped } = DoseStatuses;

const options = [
  { status: notTaken, label: 'Not Taken Yet', icon: <Clock aria-hidden width={24} height={24} color="#575C71" /> },
  { status: taken, label: 'Taken', icon: <VaccineStatusCircle status={taken} /> },
  { status: skipped, label: 'Skipped', icon: <VaccineStatusCircle status={skipped} /> },
];

export function EditableDose({ entry, mode, close }: DoseProps) {
  const { baby, marked, updateStatus } = useDoseEditor(entry, mode);
  const [changed, setChoice] = useState<DoseChoice>();
  const choice = changed ?? marked;
  const calendar = useRef<SheetRef>(null);
  const isPressed = useRef(false);

  function save() {
    // The button can still be pressed while the sheet sinks.
    if (isPressed.current) return;
    isPressed.current = true;
    close();
    void updateStatus(choice);
  }

  function pick(day: string) {
    setChoice({ ...choice, day });
    calendar.current?.dismiss();
  }

  return (
    <>
      <SheetContent buttonTitle="Save" disabled={choice.status === taken && !choice.day} onPress={save}>
        <DoseHeader entry={entry} mode={mode} status={getStatusPreview(entry, choice, baby)} />
        <View role="radiogroup" aria-label="Select Status" style={styles.section}>
          <Text xClass="Body2">Select Status</Text>
          {options.map(({ status, label, icon }) => (
            <RadioSelection
              key={status}
              inverted
              label={label}
              labelComponent={icon}
              contentStyle={styles.option}
              selected={status === choice.status}
              onPress={() => setChoice({ ...choice, status })}
            />
          ))}
        </View>
        {choice.status === taken && (
          <View style={styles.section}>
            <Text xClass="Body2">When was it administered?</Text>
            <Touchable onPress={() => calendar.current?.present()} style={styles.field}>
              <Text xClass={['Body1', 'flex', choice.day ? 'rgbBlack' : 'gray200']}>
                {choice.day ? formatDay(choice.day) : 'Select Date'}
              </Text>
              <CalendarIcon />
            </Touchable>
          </View>
        )}
      </SheetContent>
      <DateSelectorBottomSheet
        ref={calendar}
        dayId={choice.day}
        minDayId={toPhil(baby?.birthdate, calendarDateFormat)}
        onSelect={pick}
      />
    </>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.Colors.brand.gray100,
  },
});
