import { useNavigation } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';

import { paleBlue } from '../../colors';
import { AddButton } from '../../growth/AddButton';
import { newestOf } from '../../growth/chartTypes';
import { useRecordSheet } from '../../growth/GrowthDataBottomSheet';
import { GrowthDataEntryItem } from '../../growth/GrowthDataEntryItem';
import { useAddMeasurement } from '../../growth/useGrowth';
import { ScreenNames } from '../../routeNames';
import { GrowthLineGraph, Legend } from './GrowthLineGraph';
import { LatestValue } from './LatestValue';
import { NoMeasurements } from './NoMeasurements';
import type { Measure } from './useGrowthCharts';

const listedEntries = 3;

type Props = { measure: Measure; notLoaded?: ComponentProps<typeof LoadingOrError> };

export function GrowthChartPage({ measure, notLoaded }: Props) {
  const { baby, chartType, dataset, history, latestVitals, isWhole } = measure;
  const navigation = useNavigation();
  const { recordSheet, openRecord } = useRecordSheet(baby);
  const add = useAddMeasurement(chartType, latestVitals);
  const hasValues = !!newestOf(latestVitals, chartType);
  const viewAll = () =>
    navigation.navigate(ScreenNames.profileGrowthHistory, { source: 'growth_screen', chartType, latestVitals });

  return (
    <>
      <View style={styles.chart}>
        <GrowthLineGraph dataset={dataset} chartType={chartType} />
        {hasValues && <Legend baby={baby} chartType={chartType} />}
      </View>
      <View style={styles.lower}>
        {hasValues && isWhole ? (
          <LatestValue {...{ measure, notLoaded }} />
        ) : (
          notLoaded && (
            <View style={styles.note}>
              <LoadingOrError {...notLoaded} />
            </View>
          )
        )}
        <View style={styles.heading}>
          <Text role="heading" xClass="Title3">
            Growth History
          </Text>
          {(hasValues || notLoaded?.hasFailed) && <AddButton onPress={add} />}
        </View>
        {hasValues && (
          <BelowTheFold>
            {history.slice(0, listedEntries).map((item) => (
              <GrowthDataEntryItem key={item.months} {...{ item, baby, chartType }} onOpenRecord={openRecord} />
            ))}
            <Touchable role="link" onPress={viewAll} style={styles.link}>
              <Text xClass={['Button2', 'dodgerblue']}>VIEW ALL GROWTH LOGS</Text>
            </Touchable>
          </BelowTheFold>
        )}
        {!hasValues && !notLoaded && <NoMeasurements {...measure} onAdd={add} />}
      </View>
      {recordSheet}
    </>
  );
}

const styles = StyleSheet.create({
  chart: { paddingLeft: 8, paddingRight: 12, paddingBottom: 14 },
  lower: { flexGrow: 1, gap: 8, padding: 16, backgroundColor: paleBlue },
  note: { borderRadius: 12, backgroundColor: 'white' },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginVertical: 6 },
  link: { height: 44, alignItems: 'center', justifyContent: 'center' },
});
