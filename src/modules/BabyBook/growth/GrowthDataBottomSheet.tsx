import Lock from '@tabler/icons/outline/lock.svg';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { Baby } from '@/modules/healthRecords/babies/babies';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { GrowthTypes, toDisplayValue } from '@/modules/healthRecords/growth/constants';
import type { ChartType, GrowthPoint } from '@/modules/healthRecords/growth/types';

import { titledName } from '../titledName';
import { BabyLine } from './BabyLine';
import { units } from './chartTypes';

const noticeColor = '#575C71';

/** The sheet with a doctor's record of one baby, for the screen to draw, and the way to open it. */
export function useRecordSheet(baby: Baby) {
  const sheet = useRef<SheetRef>(null);
  const [record, setRecord] = useState<GrowthPoint>();
  const openRecord = useCallback((item: GrowthPoint) => {
    setRecord(item);
    sheet.current?.present();
  }, []);

  const recordSheet = (
    <BottomSheetModalWrapper ref={sheet} label="Growth record">
      {record && <DoctorsRecord baby={baby} record={record} onClose={() => sheet.current?.dismiss()} />}
    </BottomSheetModalWrapper>
  );
  return { recordSheet, openRecord };
}

function DoctorsRecord({ baby, record, onClose }: { baby: Baby; record: GrowthPoint; onClose: () => void }) {
  const { doctor } = useDoctorFromToken(baby.token);
  const other = useAppSelector((state) =>
    state.BabyBook.growthData[baby.token]?.find(
      ({ type, date }) =>
        type === (record.dataType === GrowthTypes.HEIGHT ? GrowthTypes.WEIGHT : GrowthTypes.HEIGHT) &&
        toPhil(date, dateFormatShortMonth) === record.date,
    ),
  );

  function measured(kind: ChartType, type: string) {
    const value = record.dataType === type ? record.value : toDisplayValue(kind, other?.value);
    return value ? `${value} ${units[kind]}` : undefined;
  }

  const facts = Object.entries({
    Weight: measured('weight', GrowthTypes.WEIGHT),
    Height: measured('height', GrowthTypes.HEIGHT),
    Date: record.date,
    Doctor: titledName(doctor) || '-',
  }).filter(([, value]) => value);

  return (
    <View style={styles.sheet}>
      <BabyLine baby={baby} at={record.dateISO} />
      {facts.map(([label, value]) => (
        <View key={label} style={styles.fact}>
          <Text xClass={['Body1', 'gray400']} style={styles.label}>
            {label}
          </Text>
          <Text xClass={['Body2', 'flex']}>{value}</Text>
        </View>
      ))}
      <View style={styles.notice}>
        <Lock aria-hidden width={24} height={24} color={noticeColor} />
        <View style={styles.words}>
          <Text xClass="Body5" style={styles.noticeText}>
            Record Locked
          </Text>
          <Text xClass="Paragraph2" style={styles.noticeText}>
            This growth record was inputted by your doctor and cannot be modified.
          </Text>
        </View>
      </View>
      <Button xClass={['btn008', 'primary']} title="Close" onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 16, padding: 20 },
  fact: { flexDirection: 'row' },
  label: { width: 100 },
  notice: { flexDirection: 'row', gap: 12, padding: 14, borderRadius: 10, backgroundColor: '#FFF2D4' },
  words: { flex: 1, gap: 2 },
  noticeText: { color: noticeColor },
});
