import { type Ref, useState } from 'react';

import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import type { CalendarDate } from '@/modules/selectors/calendar/days';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import { SheetContent } from './SheetContent';

type Props = {
  dayId?: CalendarDate;
  minDayId?: CalendarDate;
  maxDayId?: CalendarDate;
  onSelect: (day: CalendarDate) => void;
};

/** A calendar to select a day. Future days are disabled. `onSelect` has to close the sheet. */
export const DateSelectorBottomSheet = ({ ref, ...calendarProps }: Props & { ref?: Ref<SheetRef> }) => (
  <BottomSheetModalWrapper ref={ref} label="Select Date">
    {/* When `dayId` changes, the new key resets the selection. */}
    <CalendarWithButton key={calendarProps.dayId} {...calendarProps} />
  </BottomSheetModalWrapper>
);

function CalendarWithButton({ dayId, minDayId, maxDayId, onSelect }: Props) {
  const [selectedDay, setSelectedDay] = useState(dayId);

  function confirmSelection() {
    if (selectedDay) onSelect(selectedDay);
  }

  return (
    <SheetContent buttonTitle="Select" disabled={!selectedDay} onPress={confirmSelection}>
      <FlashCalendar
        disableFuture
        adjustArrowSpacing
        selectedDate={selectedDay}
        customMinDateId={minDayId}
        customMaxDateId={maxDayId}
        onPress={setSelectedDay}
      />
    </SheetContent>
  );
}
