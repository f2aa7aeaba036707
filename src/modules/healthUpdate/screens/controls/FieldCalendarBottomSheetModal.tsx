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
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';
import { type DayId, getTodayId } from '@/modules/selectors/calendar/days';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import { useHealthForm } from '../../answers/useHealthForm';
import { placeholderGrey } from './texts';

/** A day up to today, saved as its midnight in the Philippines. */
export function FieldCalendarBottomSheetModal({ questionID, label }: { questionID: string; label: string }) {
  const { answer, setAnswer, disabled } = useHealthForm(questionID);
  const sheet = useRef<SheetRef>(null);
  const chosen = toPhil(answer, calendarDateFormat);
  const shown = chosen || getTodayId();
  const pick = (day: DayId) => setAnswer(day === chosen ? null : fromPhilMoment(toInstant(day)).toISOString());
  function takeShown() {
    if (!chosen) pick(shown);
    sheet.current?.dismiss();
  }
  return (
    <>
      <Touchable disabled={disabled} onPress={() => sheet.current?.present()} style={styles.field}>
        <Text xClass="Body1" style={{ color: chosen ? Theme.Colors.brand.rgbBlack : placeholderGrey }}>
          {toPhil(answer, dateFormat) || 'Select Date'}
        </Text>
        <CalendarIcon />
      </Touchable>
      <BottomSheetModalWrapper ref={sheet} label={label}>
        <View style={styles.calendar}>
          <FlashCalendar selectedDate={shown} onPress={pick} adjustArrowSpacing disableFuture />
        </View>
        <BottomButton onlyPrimary primaryTitle="Select" onPressPrimary={takeShown} />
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
