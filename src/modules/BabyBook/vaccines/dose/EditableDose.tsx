import ClockIcon from '@tabler/icons/filled/clock-hour-4.svg';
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
import { type DoseFormValues, formatDay, getStatusPreview } from './doseTexts';
import { useDoseEditor } from './useDoseEditor';
import { VaccineStatusCircle } from './VaccineStatusCircle';

const { notTaken, taken, skipped } = DoseStatuses;

const statusOptions = [
  {
    status: notTaken,
    label: 'Not Taken Yet',
    icon: <ClockIcon aria-hidden width={24} height={24} color="#575C71" />,
  },
  { status: taken, label: 'Taken', icon: <VaccineStatusCircle status={taken} /> },
  { status: skipped, label: 'Skipped', icon: <VaccineStatusCircle status={skipped} /> },
];

/** The form in which the user marks a dose as taken or skipped. */
export function EditableDose({ vaccineEntry, historySortMode, onClose }: DoseProps) {
  const { baby, initialValues, updateStatus } = useDoseEditor(vaccineEntry, historySortMode);
  const [changedValues, setChangedValues] = useState<DoseFormValues>();
  const formValues = changedValues ?? initialValues;
  const isTaken = formValues.status === taken;
  const calendarRef = useRef<SheetRef>(null);
  const hasSavedRef = useRef(false);

  function save() {
    // The user can still press the button while the sheet closes.
    if (hasSavedRef.current) return;
    hasSavedRef.current = true;
    onClose();
    void updateStatus(formValues);
  }

  function selectDay(day: string) {
    setChangedValues({ ...formValues, day });
    calendarRef.current?.dismiss();
  }

  return (
    <>
      <SheetContent buttonTitle="Save" disabled={isTaken && !formValues.day} onPress={save}>
        <DoseHeader
          vaccineEntry={vaccineEntry}
          historySortMode={historySortMode}
          statusText={getStatusPreview(vaccineEntry, formValues, baby)}
        />
        <View role="radiogroup" aria-label="Select Status" style={styles.section}>
          <Text xClass="Body2">Select Status</Text>
          {statusOptions.map(({ status, label, icon }) => (
            <RadioSelection
              key={status}
              inverted
              label={label}
              labelComponent={icon}
              contentStyle={styles.option}
              selected={status === formValues.status}
              onPress={() => setChangedValues({ ...formValues, status })}
            />
          ))}
        </View>
        {isTaken && (
          <View style={styles.section}>
            <Text xClass="Body2">When was it administered?</Text>
            <Touchable onPress={() => calendarRef.current?.present()} style={styles.dateField}>
              <Text xClass={['Body1', 'flex', formValues.day ? 'rgbBlack' : 'gray200']}>
                {formValues.day ? formatDay(formValues.day) : 'Select Date'}
              </Text>
              <CalendarIcon />
            </Touchable>
          </View>
        )}
      </SheetContent>
      <DateSelectorBottomSheet
        ref={calendarRef}
        initialDay={formValues.day}
        minDay={toPhil(baby?.birthdate, calendarDateFormat)}
        onSelect={selectDay}
      />
    </>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dateField: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.Colors.brand.gray100,
  },
});
