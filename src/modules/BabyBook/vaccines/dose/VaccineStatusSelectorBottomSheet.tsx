import Lock from '@tabler/icons/filled/lock.svg';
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

export type StatusSheetRef = { present(entry: VaccineEntry): void };

type Props = { ref?: Ref<StatusSheetRef>; mode: SortMode; doctor?: Doctor };

/** The one sheet that every row opens. */
export function VaccineStatusSelectorBottomSheet({ ref, mode, doctor }: Props) {
  const sheet = useRef<SheetRef>(null);
  const [opened, setOpened] = useState<{ entry: VaccineEntry; turn: number }>();

  useImperativeHandle(ref, () => ({
    present(entry) {
      setOpened({ entry, turn: (opened?.turn ?? 0) + 1 });
      sheet.current?.present();
    },
  }));

  const dose = opened && { entry: opened.entry, mode, close: () => sheet.current?.dismiss() };
  return (
    <BottomSheetModalWrapper ref={sheet}>
      {dose?.entry.isEditable && <EditableDose key={opened?.turn} {...dose} />}
      {dose?.entry.isEditable === false && <LockedDose {...dose} doctor={doctor} />}
    </BottomSheetModalWrapper>
  );
}

const LockedDose = ({ entry, mode, close, doctor }: DoseProps & { doctor?: Doctor }) => (
  <SheetContent buttonTitle="Close" onPress={close}>
    <DoseHeader entry={entry} mode={mode} status={getStatusText(entry)} />
    <Fact label="Status" value="Taken" icon={<VaccineStatusCircle status={DoseStatuses.taken} />} />
    <Fact label="Date" value={getStatusText(entry).split(': ')[1]} />
    <Fact label="Doctor" value={formatDoctorName(doctor)} />
    <View style={[styles.row, styles.notice]}>
      <Lock aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
      <View style={styles.fill}>
        <Text xClass="Body5">Status Locked</Text>
        <Text xClass={['Body3', 'gray600']}>
          This vaccination record has been marked by your doctor and can no longer be modified.
        </Text>
      </View>
    </View>
  </SheetContent>
);

const Fact = ({ label, value, icon }: { label: string; value?: string; icon?: ReactNode }) => (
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
  fill: { flex: 1, gap: 2 },
  notice: { gap: 12, padding: 12, borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
});
