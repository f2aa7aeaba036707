/*
 * Offers a calendar in a bottom sheet and reports a day only when the button is pressed. Pressing
 * a day merely changes local state, so dismissing the sheet reports nothing. The limits go
 * straight to the calendar.
 */
import { type Ref, useState } from 'react';

import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import type { CalendarDate } from '@/modules/selectors/calendar/days';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import { SheetContent } from './SheetContent';

type Props = {
  initialDay?: CalendarDate;
  minDay?: CalendarDate;
  maxDay?: CalendarDate;
  onSelect: (day: CalendarDate) => void;
};

/** A calendar to select a day. Future days are disabled. `onSelect` has to close the sheet. */
export const DateSelectorBottomSheet = ({ ref, ...calendarProps }: Props & { ref?: Ref<SheetRef> }) => (
  <BottomSheetModalWrapper ref={ref} label="Select Date">
    {/* When `initialDay` changes, the new key resets the selection. */}
    <CalendarWithButton key={calendarProps.initialDay} {...calendarProps} />
  </BottomSheetModalWrapper>
);

function CalendarWithButton({ initialDay, minDay, maxDay, onSelect }: Props) {
  // Read on mount only, which is why the sheet changes the key. With an initial day, the button is
  // enabled from the start.
  const [selectedDay, setSelectedDay] = useState(initialDay);

  function confirmSelection() {
    // The button is disabled without a day; this check also narrows the type for `onSelect`.
    if (selectedDay) onSelect(selectedDay);
  }

  return (
    <SheetContent buttonTitle="Select" disabled={!selectedDay} onPress={confirmSelection}>
      <FlashCalendar
        disableFuture
        adjustArrowSpacing
        selectedDate={selectedDay}
        customMinDateId={minDay}
        customMaxDateId={maxDay}
        onPress={setSelectedDay}
      />
    </SheetContent>
  );
}
