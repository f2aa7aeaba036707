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
import { chartUnits } from './chartTypes';

type Props = {
  measurement: GrowthPoint;
  baby: Baby;
  chartType: ChartType;
  onOpenDoctorMeasurement: (measurement: GrowthPoint) => void;
};

const { dodgerblue, mountainGreen, white } = Theme.Colors.brand;

/** A measurement in the growth history. Parents can edit and delete their own measurements, but not the doctor's. */
export const GrowthDataEntryItem = memo(function GrowthDataEntryItem(props: Props) {
  const { measurement, baby, chartType, onOpenDoctorMeasurement } = props;
  const { value, date, dateISO, isPatient: isByParent } = measurement;
  const navigation = useNavigation();
  const { doctor } = useDoctorFromToken(baby.token);

  function openMeasurement() {
    if (isByParent) navigation.navigate(ScreenNames.profileGrowthDataInput, { item: measurement, chartType });
    else onOpenDoctorMeasurement(measurement);
  }

  return (
    <Touchable onPress={openMeasurement} style={styles.card}>
      <View style={styles.texts}>
        <View style={styles.valueRow}>
          <Text xClass="Title3">{`${value} ${chartUnits[chartType]}`}</Text>
          <PercentilePill baby={baby} chartType={chartType} date={dateISO} value={value} />
        </View>
        <Text xClass={['Body3', 'gray400']}>{`${date} • ${getAge(baby.birthdate, dateISO)}`}</Text>
      </View>
      {!isByParent && (
        <View accessible role="img" aria-label="Recorded by the doctor">
          <DoctorAvatar avatar_url={doctor?.profile_url} style={styles.doctorAvatar} />
        </View>
      )}
    </Touchable>
  );
});

type PillProps = { baby: Baby; chartType: ChartType; date?: string; value?: number; color?: string };

/** Shows a percentile that compares the baby's height or weight with other children of the same age and gender. */
export function PercentilePill({ baby, chartType, date, value, color = dodgerblue }: PillProps) {
  if (value === undefined) return null;
  const ageInMonths = getNumberOfMonthsFloat(baby.birthdate, date);
  const percentileLabel = getPercentileLabel(chartType, baby.gender, ageInMonths, value);
  if (!percentileLabel) return null;
  return (
    <View style={styles.pill}>
      <Text xClass="Label2" style={{ color }}>
        {percentileLabel}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', padding: 14, borderRadius: 12, backgroundColor: white },
  texts: { flex: 1, gap: 4 },
  valueRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  doctorAvatar: { width: 15, height: 15, borderColor: mountainGreen },
  pill: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 20, backgroundColor: paleBlue },
});
