import { type Ref, useState } from 'react';

import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import type { DayId } from '@/modules/selectors/calendar/days';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import { SheetPage } from './SheetPage';

type Props = { dayId?: DayId; minDayId?: DayId; maxDayId?: DayId; onSelect: (day: DayId) => void };

/** Picks a day up to today. The caller closes it. */
export const DateSelectorBottomSheet = ({ ref, ...picker }: Props & { ref?: Ref<SheetRef> }) => (
  <BottomSheetModalWrapper ref={ref} label="Select Date">
    <Picker key={picker.dayId} {...picker} />
  </BottomSheetModalWrapper>
);

function Picker({ dayId, minDayId, maxDayId, onSelect }: Props) {
  const [picked, setPicked] = useState(dayId);
  return (
    <SheetPage button="Select" disabled={!picked} onPress={() => picked && onSelect(picked)}>
      <FlashCalendar
        disableFuture
        adjustArrowSpacing
        selectedDate={picked}
        customMinDateId={minDayId}
        customMaxDateId={maxDayId}
        onPress={setPicked}
      />
    </SheetPage>
  );
}
