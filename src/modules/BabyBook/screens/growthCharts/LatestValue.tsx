import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { withNonBreakingSpaces } from '@/core/text';
import { getAge } from '@/modules/healthRecords/babies/age';
import { ChartLabelMappings, toDisplayValue } from '@/modules/healthRecords/growth/constants';
import { type GrowthNote, getNoteConfig } from '@/modules/healthRecords/growth/note';

import { VitalDeltaBadge } from '../../components/VitalDisplay';
import { generateGrowthMeasurementDisplayData } from '../../components/vitalDisplayData';
import { getLatestVital } from '../../growth/chartTypes';
import { PercentilePill } from '../../growth/GrowthDataEntryItem';
import type { GrowthChartData } from './useGrowthCharts';

type Props = { chartData: GrowthChartData; loadingProps?: ComponentProps<typeof LoadErrorLine> };

/** The baby's latest height or weight, with a note that says whether it is normal. */
export function LatestValue({ chartData, loadingProps }: Props) {
  const { baby, chartType, latestVitals, isFresh } = chartData;
  const { date: latestDate, value: latestValue } = getLatestVital(latestVitals, chartType) ?? {};
  const { latestVitalString, latestMeasurementDateString } = ChartLabelMappings[chartType];
  const noteProps = isFresh ? getNoteConfig(chartType, baby.gender, baby.birthdate, latestVitals) : undefined;
  const vitalDisplay = generateGrowthMeasurementDisplayData(latestVitals)[chartType];
  const measurementDateText = latestMeasurementDateString(latestVitals);
  const age = withNonBreakingSpaces(getAge(baby.birthdate, latestDate));

  return (
    <View style={styles.card}>
      <View style={[styles.texts, { backgroundColor: noteProps?.backgroundColor }]}>
        <View style={styles.valueRow}>
          <Text xClass="Title1">{latestVitalString(latestVitals)}</Text>
          <VitalDeltaBadge vitalDisplay={vitalDisplay} customColor={noteProps?.color} />
          <PercentilePill
            baby={baby}
            chartType={chartType}
            date={latestDate}
            value={toDisplayValue(chartType, latestValue)}
            color={noteProps?.color}
          />
        </View>
        <Text xClass={['Body3', 'gray600']}>{`Last Measured: ${measurementDateText} • ${age}`}</Text>
      </View>
      {noteProps && <GrowthDataNote {...noteProps} />}
      {!isFresh && (
        <View style={styles.notePlaceholder}>
          {loadingProps ? <LoadErrorLine {...loadingProps} /> : <ActivityIndicator showLogo={false} size={18} />}
        </View>
      )}
    </View>
  );
}

const GrowthDataNote = ({ color, label, Icon }: GrowthNote) => (
  <View style={[styles.note, { backgroundColor: color }]}>
    <Icon aria-hidden width={18} height={18} color="white" />
    <Text xClass={['Body5', 'white', 'flexShrink']}>{label}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 12, backgroundColor: 'white' },
  texts: { gap: 4, padding: 14 },
  valueRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, padding: 8 },
  /** As high as the note, so that the content below doesn't move when the note appears. */
  notePlaceholder: { minHeight: 42, justifyContent: 'center', marginTop: -8, paddingHorizontal: 14, paddingBottom: 8 },
});
