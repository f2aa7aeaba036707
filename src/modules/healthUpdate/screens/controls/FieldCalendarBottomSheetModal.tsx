import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat, dateFormat } from '@/core/dates/patterns';
import { convertPhilippineTimeToUTC, toPhil } from '@/core/dates/philippineTime';
import { type CalendarDate, getToday } from '@/modules/selectors/calendar/days';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import { useHealthForm } from '../../answers/useHealthForm';
import { placeholderColor } from './texts';

/** The answer is midnight of the selected day in Philippine time. */
export function FieldCalendarBottomSheetModal({ questionID, label }: { questionID: string; label: string }) {
  const { answer, setAnswer, disabled } = useHealthForm(questionID);
  const sheetRef = useRef<SheetRef>(null);
  const selectedDay = toPhil(answer, calendarDateFormat);
  const highlightedDay = selectedDay || getToday();
  function toggleDay(day: CalendarDate) {
    const isSelected = day === selectedDay;
    setAnswer(isSelected ? null : convertPhilippineTimeToUTC(toInstant(day)).toISOString());
  }
  function confirmHighlightedDay() {
    // If the user hasn't pressed a day, save the highlighted day, which is today.
    if (!selectedDay) toggleDay(highlightedDay);
    sheetRef.current?.dismiss();
  }
  return (
    <>
      <Touchable disabled={disabled} onPress={() => sheetRef.current?.present()} style={styles.field}>
        <Text xClass="Body1" style={{ color: selectedDay ? Theme.Colors.brand.rgbBlack : placeholderColor }}>
          {toPhil(answer, dateFormat) || 'Select Date'}
        </Text>
        <CalendarIcon />
      </Touchable>
      <BottomSheetModalWrapper ref={sheetRef} label={label}>
        <View style={styles.calendar}>
          <FlashCalendar selectedDate={highlightedDay} onPress={toggleDay} adjustArrowSpacing disableFuture />
        </View>
        <BottomButton onlyPrimary primaryTitle="Select" onPressPrimary={confirmHighlightedDay} />
      </BottomSheetModalWrapper>
    </>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.gray200,
  },
  calendar: { padding: 16 },
});
