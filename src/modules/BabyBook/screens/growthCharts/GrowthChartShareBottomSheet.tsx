import Teddy from 'fluentui-emoji/icons/flat/teddy-bear.svg';
import type { Ref } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { SheetLayer } from '@/core/modalStack/SheetLayer';
import { getAge } from '@/modules/healthRecords/babies/age';
import { getGender } from '@/modules/healthRecords/babies/babies';
import { BabyAvatar } from '@/modules/healthRecords/components/BabyAvatar';
import { ChartLabelMappings } from '@/modules/healthRecords/growth/constants';

import { VitalDisplay } from '../../components/VitalDisplay';
import { generateGrowthMeasurementDisplayData } from '../../components/vitalDisplayData';
import { newestOf } from '../../growth/chartTypes';
import { chartName, GrowthLineGraph, Legend } from './GrowthLineGraph';
import type { Measure } from './useGrowthCharts';
import { useScreenshots } from './useScreenshots';

/** Leaves a strip of the backdrop, by which the sheet is closed. */
const strip = 32;

export const GrowthChartShareBottomSheet = ({ ref, measure }: { ref: Ref<SheetRef>; measure: Measure }) => (
  <BottomSheetModalWrapper ref={ref} enableContentPanningGesture={false} containerComponent={SheetLayer}>
    <Content {...measure} />
  </BottomSheetModalWrapper>
);

function Content(measure: Measure) {
  const { viewShotRef, saveScreenshot, shareScreenshot } = useScreenshots();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  return (
    <View style={{ maxHeight: height - top - bottom - strip }}>
      <Text role="heading" xClass={['Title3', 'textCenter']} style={styles.title}>
        Share
      </Text>
      <ScrollView tabIndex={0}>
        <View ref={viewShotRef} collapsable={false} style={styles.card}>
          <Card {...measure} />
        </View>
      </ScrollView>
      <View style={styles.footer}>
        <Button xClass={['btn004Blue', 'bookbutton']} title="Share" onPress={shareScreenshot} />
        <Button xClass={['btn004Unselected', 'bookbutton']} title="Save" onPress={saveScreenshot} />
      </View>
    </View>
  );
}

function Card({ baby, chartType, dataset, latestVitals }: Measure) {
  const { currentLabel, latestMeasurementDateString } = ChartLabelMappings[chartType];
  const newest = newestOf(latestVitals, chartType);
  return (
    <>
      <View style={styles.name}>
        <BabyAvatar size={28} gender={getGender(baby.gender)} />
        <Text xClass={['Title3', 'flex']}>{chartName({ baby, chartType })}</Text>
        <Teddy aria-hidden width={24} height={24} />
      </View>
      <View style={styles.chart}>
        <GrowthLineGraph dataset={dataset} chartType={chartType} />
        <Legend baby={baby} chartType={chartType} />
      </View>
      <View style={styles.tiles}>
        <VitalDisplay title="Age" vitalDisplay={{ value: newest && getAge(baby.birthdate, newest.date) }} />
        <VitalDisplay
          title={currentLabel}
          vitalDisplay={generateGrowthMeasurementDisplayData(latestVitals)[chartType]}
        />
      </View>
      <Text xClass={['Body3', 'gray600']}>Last Measured: {latestMeasurementDateString(latestVitals)}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  title: { padding: 14 },
  card: { gap: 10, padding: 14, backgroundColor: '#DFF2FE' },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  chart: { paddingHorizontal: 6, paddingBottom: 10, borderRadius: 12, backgroundColor: 'white' },
  tiles: { flexDirection: 'row', gap: 10 },
  footer: { gap: 8, padding: 14, backgroundColor: 'white' },
});
