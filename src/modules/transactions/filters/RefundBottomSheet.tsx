import { type Ref, useState } from 'react';
import { StyleSheet } from 'react-native';

import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';

import type { HistoryTab } from '../routeNames';
import { BillsFilterScreen } from './BillsFilterScreen';
import { DatesByForm } from './DatesByForm';
import { DoctorsByForm } from './DoctorsByForm';

const snapPoints = ['30%', '50%', '80%'];

/** The sheet with the filters for one tab of the transaction history: the bills or the consultations. */
export const RefundBottomSheet = ({ ref, tab }: { ref: Ref<SheetRef>; tab: HistoryTab }) => (
  <BottomSheetModalWrapper ref={ref} label="Filters" enableDynamicSizing={false} snapPoints={snapPoints} index={2}>
    <FilterPages tab={tab} />
  </BottomSheetModalWrapper>
);

function FilterPages({ tab }: { tab: HistoryTab }) {
  const [page, setPage] = useState<'FilterByForm' | 'DoctorsByForm' | 'DatesByForm'>('FilterByForm');
  const openOverview = () => setPage('FilterByForm');
  // With a new `key`, `FadeInOut` mounts again, so each page fades in.
  return (
    <FadeInOut key={page} isVisible hiddenOffset={20} style={styles.page}>
      {page === 'FilterByForm' && (
        <BillsFilterScreen
          tab={tab}
          onOpenDoctors={() => setPage('DoctorsByForm')}
          onOpenDates={() => setPage('DatesByForm')}
        />
      )}
      {page === 'DoctorsByForm' && <DoctorsByForm onBack={openOverview} />}
      {page === 'DatesByForm' && <DatesByForm onBack={openOverview} />}
    </FadeInOut>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, overflow: 'hidden' } });
