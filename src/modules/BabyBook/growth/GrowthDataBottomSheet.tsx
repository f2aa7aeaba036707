import LockIcon from '@tabler/icons/outline/lock.svg';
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

import { formatDoctorName } from '../formatDoctorName';
import { BabyHeader } from './BabyHeader';
import { chartUnits } from './chartTypes';

const noticeColor = '#575C71';

/** Returns a sheet with the details of a measurement by the doctor, and a function that opens this sheet. */
export function useDoctorMeasurementSheet(baby: Baby) {
  const sheetRef = useRef<SheetRef>(null);
  const [measurement, setMeasurement] = useState<GrowthPoint>();
  const openMeasurement = useCallback((newMeasurement: GrowthPoint) => {
    setMeasurement(newMeasurement);
    sheetRef.current?.present();
  }, []);
  const closeSheet = () => sheetRef.current?.dismiss();

  /** The component that uses this hook has to render this element. */
  const measurementSheet = (
    <BottomSheetModalWrapper ref={sheetRef} label="Growth record">
      {measurement && <DoctorMeasurement baby={baby} measurement={measurement} onClose={closeSheet} />}
    </BottomSheetModalWrapper>
  );
  return { measurementSheet, openMeasurement };
}

type Props = { baby: Baby; measurement: GrowthPoint; onClose: () => void };

function DoctorMeasurement({ baby, measurement, onClose }: Props) {
  const { doctor } = useDoctorFromToken(baby.token);
  // The sheet shows both the height and the weight of a day, which are stored as two separate measurements.
  const otherType = measurement.dataType === GrowthTypes.HEIGHT ? GrowthTypes.WEIGHT : GrowthTypes.HEIGHT;
  const otherMeasurement = useAppSelector((state) =>
    state.BabyBook.growthData[baby.token]?.find(
      ({ type, date }) => type === otherType && toPhil(date, dateFormatShortMonth) === measurement.date,
    ),
  );

  function formatValue(chartType: ChartType, dataType: string) {
    const isSelectedType = measurement.dataType === dataType;
    const value = isSelectedType ? measurement.value : toDisplayValue(chartType, otherMeasurement?.value);
    return value ? `${value} ${chartUnits[chartType]}` : undefined;
  }

  const details = {
    Weight: formatValue('weight', GrowthTypes.WEIGHT),
    Height: formatValue('height', GrowthTypes.HEIGHT),
    Date: measurement.date,
    Doctor: formatDoctorName(doctor) || '-',
  };
  const availableDetails = Object.entries(details).filter(([, value]) => value);

  return (
    <View style={styles.sheet}>
      <BabyHeader baby={baby} measurementDate={measurement.dateISO} />
      {availableDetails.map(([label, value]) => (
        <View key={label} style={styles.detail}>
          <Text xClass={['Body1', 'gray400']} style={styles.label}>
            {label}
          </Text>
          <Text xClass={['Body2', 'flex']}>{value}</Text>
        </View>
      ))}
      <View style={styles.notice}>
        <LockIcon aria-hidden width={24} height={24} color={noticeColor} />
        <View style={styles.noticeTexts}>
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
  detail: { flexDirection: 'row' },
  label: { width: 100 },
  notice: { flexDirection: 'row', gap: 12, padding: 14, borderRadius: 10, backgroundColor: '#FFF2D4' },
  noticeTexts: { flex: 1, gap: 2 },
  noticeText: { color: noticeColor },
});
