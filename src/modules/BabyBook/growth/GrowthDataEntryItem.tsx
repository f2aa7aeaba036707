import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { getAge } from '@/modules/healthRecords/babies/age';
import type { Baby } from '@/modules/healthRecords/babies/babies';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { getNumberOfMonthsFloat } from '@/modules/healthRecords/growth/datasets';
import { getPercentileLabel } from '@/modules/healthRecords/growth/standards';
import type { ChartType, GrowthPoint } from '@/modules/healthRecords/growth/types';

import { paleBlue } from '../colors';
import { ScreenNames } from '../routeNames';
import { units } from './chartTypes';

type Measure = { baby: Baby; chartType: ChartType };
type Props = Measure & { item: GrowthPoint; onOpenRecord: (item: GrowthPoint) => void };

const { dodgerblue, mountainGreen, white } = Theme.Colors.brand;

/** A parent's entry opens for editing, a doctor's as a locked record. */
export const GrowthDataEntryItem = memo(function GrowthDataEntryItem({ item, baby, chartType, onOpenRecord }: Props) {
  const navigation = useNavigation();
  const { doctor } = useDoctorFromToken(baby.token);
  const open = () =>
    item.isPatient ? navigation.navigate(ScreenNames.profileGrowthDataInput, { item, chartType }) : onOpenRecord(item);

  return (
    <Touchable onPress={open} style={styles.card}>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text xClass="Title3">{`${item.value} ${units[chartType]}`}</Text>
          <PercentilePill baby={baby} chartType={chartType} date={item.dateISO} value={item.value} />
        </View>
        <Text xClass={['Body3', 'gray400']}>{`${item.date} • ${getAge(baby.birthdate, item.dateISO)}`}</Text>
      </View>
      {!item.isPatient && (
        <View accessible role="img" aria-label="Recorded by the doctor">
          <DoctorAvatar avatar_url={doctor?.profile_url} style={styles.doctor} />
        </View>
      )}
    </Touchable>
  );
});

type PillProps = Measure & { date?: string; value?: number; color?: string };

export function PercentilePill({ baby, chartType, date, value = Number.NaN, color = dodgerblue }: PillProps) {
  const months = getNumberOfMonthsFloat(baby.birthdate, date);
  const label = getPercentileLabel(chartType, baby.gender, months, value);
  if (!label) return null;
  return (
    <View style={styles.pill}>
      <Text xClass="Label2" style={{ color }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', padding: 14, borderRadius: 12, backgroundColor: white },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  doctor: { width: 15, height: 15, borderColor: mountainGreen },
  pill: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 20, backgroundColor: paleBlue },
});
