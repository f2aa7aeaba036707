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
import { newestOf } from '../../growth/chartTypes';
import { PercentilePill } from '../../growth/GrowthDataEntryItem';
import type { Measure } from './useGrowthCharts';

type Props = { measure: Measure; notLoaded?: ComponentProps<typeof LoadErrorLine> };

/** The line below it keeps its place until there is a verdict, so that the page stays still. */
export function LatestValue({ measure: { baby, chartType, latestVitals, isFresh }, notLoaded }: Props) {
  const { date, value } = newestOf(latestVitals, chartType) ?? {};
  const { latestVitalString, latestMeasurementDateString } = ChartLabelMappings[chartType];
  const note = isFresh ? getNoteConfig(chartType, baby.gender, baby.birthdate, latestVitals) : undefined;
  const change = generateGrowthMeasurementDisplayData(latestVitals)[chartType];

  return (
    <View style={styles.card}>
      <View style={[styles.value, { backgroundColor: note?.backgroundColor }]}>
        <View style={styles.line}>
          <Text xClass="Title1">{latestVitalString(latestVitals)}</Text>
          <VitalDeltaBadge vitalDisplay={change} customColor={note?.color} />
          <PercentilePill {...{ baby, chartType, date }} value={toDisplayValue(chartType, value)} color={note?.color} />
        </View>
        <Text xClass={['Body3', 'gray600']}>
          {`Last Measured: ${latestMeasurementDateString(latestVitals)} • ${withNonBreakingSpaces(getAge(baby.birthdate, date))}`}
        </Text>
      </View>
      {note && <GrowthDataNote {...note} />}
      {!isFresh && (
        <View style={styles.waiting}>
          {notLoaded ? <LoadErrorLine {...notLoaded} /> : <ActivityIndicator showLogo={false} size={18} />}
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
  value: { gap: 4, padding: 14 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, padding: 8 },
  /** As high as the note, also with two lines. */
  waiting: { minHeight: 42, justifyContent: 'center', marginTop: -8, paddingHorizontal: 14, paddingBottom: 8 },
});
