import { type Ref, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Fading } from '@/components/widgets/motion/Fading';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';

import type { HistoryTab } from '../routeNames';
import { BillsFilterScreen } from './BillsFilterScreen';
import { DatesByForm } from './DatesByForm';
import { DoctorsByForm } from './DoctorsByForm';

const snapPoints = ['30%', '50%', '80%'];

/** The filters. Each holds as soon as it is set. */
export const RefundBottomSheet = ({ ref, tab }: { ref: Ref<SheetRef>; tab: HistoryTab }) => (
  <BottomSheetModalWrapper ref={ref} label="Filters" enableDynamicSizing={false} snapPoints={snapPoints} index={2}>
    <Pages tab={tab} />
  </BottomSheetModalWrapper>
);

function Pages({ tab }: { tab: HistoryTab }) {
  const [page, open] = useState<'FilterByForm' | 'DoctorsByForm' | 'DatesByForm'>('FilterByForm');
  const back = () => open('FilterByForm');
  return (
    <Fading key={page} shown slideFrom={20} style={styles.page}>
      {page === 'FilterByForm' && (
        <BillsFilterScreen tab={tab} onDoctors={() => open('DoctorsByForm')} onDates={() => open('DatesByForm')} />
      )}
      {page === 'DoctorsByForm' && <DoctorsByForm onBack={back} />}
      {page === 'DatesByForm' && <DatesByForm onBack={back} />}
    </Fading>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, overflow: 'hidden' } });
