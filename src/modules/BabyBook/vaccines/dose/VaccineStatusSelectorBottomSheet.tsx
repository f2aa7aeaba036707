import LockIcon from '@tabler/icons/filled/lock.svg';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { DoseStatuses, type VaccineEntry } from '@/modules/healthRecords/vaccines/types';
import type { Doctor } from '@/modules/queueTokens/types';

import { SheetContent } from '../../components/SheetContent';
import { formatDoctorName } from '../../formatDoctorName';
import type { SortMode } from '../constants';
import { DoseHeader, type DoseProps } from './DoseHeader';
import { getStatusText } from './doseTexts';
import { EditableDose } from './EditableDose';
import { VaccineStatusCircle } from './VaccineStatusCircle';

export type StatusSheetRef = { present(vaccineEntry: VaccineEntry): void };

type Props = { ref?: Ref<StatusSheetRef>; sortMode: SortMode; doctor?: Doctor };

/** Shows a dose. The user can change its status, unless the doctor has marked the dose as taken. */
export function VaccineStatusSelectorBottomSheet({ ref, sortMode, doctor }: Props) {
  const sheetRef = useRef<SheetRef>(null);
  const [openedDose, setOpenedDose] = useState<{ vaccineEntry: VaccineEntry; formKey: number }>();

  useImperativeHandle(ref, () => ({
    present(vaccineEntry) {
      // A new React key resets the form each time the sheet opens.
      const previousFormKey = openedDose?.formKey ?? 0;
      setOpenedDose({ vaccineEntry, formKey: previousFormKey + 1 });
      sheetRef.current?.present();
    },
  }));
  const closeSheet = () => sheetRef.current?.dismiss();

  function renderDose() {
    if (!openedDose) return null;
    const { vaccineEntry, formKey } = openedDose;
    const doseProps = { vaccineEntry, historySortMode: sortMode, onClose: closeSheet };
    if (!vaccineEntry.isEditable) return <LockedDose {...doseProps} doctor={doctor} />;
    return <EditableDose key={formKey} {...doseProps} />;
  }

  return <BottomSheetModalWrapper ref={sheetRef}>{renderDose()}</BottomSheetModalWrapper>;
}

function LockedDose({ vaccineEntry, historySortMode, onClose, doctor }: DoseProps & { doctor?: Doctor }) {
  const statusText = getStatusText(vaccineEntry);
  // `vaccineEntry` has no date, but its status is a text such as "Taken: Mar 1, 2026".
  const [, takenDate] = statusText.split(': ');
  return (
    <SheetContent buttonTitle="Close" onPress={onClose}>
      <DoseHeader vaccineEntry={vaccineEntry} historySortMode={historySortMode} statusText={statusText} />
      <DetailRow label="Status" value="Taken" icon={<VaccineStatusCircle status={DoseStatuses.taken} />} />
      <DetailRow label="Date" value={takenDate} />
      <DetailRow label="Doctor" value={formatDoctorName(doctor)} />
      <View style={[styles.row, styles.notice]}>
        <LockIcon aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
        <View style={styles.noticeTexts}>
          <Text xClass="Body5">Status Locked</Text>
          <Text xClass={['Body3', 'gray600']}>
            This vaccination record has been marked by your doctor and can no longer be modified.
          </Text>
        </View>
      </View>
    </SheetContent>
  );
}

const DetailRow = ({ label, value, icon }: { label: string; value?: string; icon?: ReactNode }) => (
  <View style={styles.row}>
    <Text xClass={['Body1', 'gray400']} style={styles.label}>
      {label}
    </Text>
    {icon}
    <Text xClass={['Body2', 'textRight', 'flexShrink']}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flexGrow: 1 },
  noticeTexts: { flex: 1, gap: 2 },
  notice: { gap: 12, padding: 12, borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
});
