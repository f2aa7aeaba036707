/*
 * Presents a bottom sheet with a picture of the current chart and the buttons to share or save it.
 * `SharePage` limits the height of the sheet and attaches the screenshot ref, and
 * `ScreenshotContent` draws what ends up in the picture. The chart data comes from the screen
 * behind the sheet, so the picture shows the same dataset and chart type.
 */
import TeddyBearIcon from 'fluentui-emoji/icons/flat/teddy-bear.svg';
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
import { getLatestVital } from '../../growth/chartTypes';
import { GrowthLineGraph, getChartTitle, Legend } from './GrowthLineGraph';
import type { GrowthChartData } from './useGrowthCharts';
import { useScreenshots } from './useScreenshots';

/** The smallest height of the area that stays visible above the sheet. A press there closes the sheet. */
const heightAboveSheet = 32;

type Props = { chartData: GrowthChartData };

/** Shows the chart as a picture that the user can save or share. */
export const GrowthChartShareBottomSheet = ({ ref, chartData }: Props & { ref: Ref<SheetRef> }) => (
  <BottomSheetModalWrapper ref={ref} enableContentPanningGesture={false} containerComponent={SheetLayer}>
    <SharePage chartData={chartData} />
  </BottomSheetModalWrapper>
);

/**
 * The title and the buttons stay outside the scroll view, so they remain visible on small windows
 * and don't become part of the picture. The screenshot ref is on the view inside the scroll view,
 * which has the full height of its content, and `collapsable={false}` keeps this view from being
 * removed from the native hierarchy.
 */
function SharePage({ chartData }: Props) {
  const { viewShotRef, saveScreenshot, shareScreenshot } = useScreenshots();
  const { height: windowHeight } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // With a window height of 800 and insets of 50 and 34, the sheet can be up to 684 high. It is
  // only a maximum, so short content makes a lower sheet.
  const maxHeight = windowHeight - top - bottom - heightAboveSheet;

  return (
    <View style={{ maxHeight }}>
      <Text role="heading" xClass={['Title3', 'textCenter']} style={styles.title}>
        Share
      </Text>
      <ScrollView tabIndex={0}>
        <View ref={viewShotRef} collapsable={false} style={styles.screenshot}>
          <ScreenshotContent chartData={chartData} />
        </View>
      </ScrollView>
      <View style={styles.footer}>
        <Button xClass={['btn004Blue', 'bookbutton']} title="Share" onPress={shareScreenshot} />
        <Button xClass={['btn004Unselected', 'bookbutton']} title="Save" onPress={saveScreenshot} />
      </View>
    </View>
  );
}

function ScreenshotContent({ chartData }: Props) {
  // Unlike the chart's page, the picture always includes the legend, even without a measurement.
  const { baby, chartType, dataset, latestVitals } = chartData;
  const { currentLabel, latestMeasurementDateString } = ChartLabelMappings[chartType];
  const latestMeasurement = getLatestVital(latestVitals, chartType);
  // The age on the day of the measurement, not today's: a baby measured at six months and shared
  // at nine months still shows six. Without a measurement, the tile gets no age.
  const ageAtMeasurement = latestMeasurement && getAge(baby.birthdate, latestMeasurement.date);
  // The function prepares the display data of the vitals by chart type, and the picture needs only
  // the entry of its own chart.
  const vitalDisplay = generateGrowthMeasurementDisplayData(latestVitals)[chartType];
  return (
    <>
      <View style={styles.heading}>
        <BabyAvatar size={28} gender={getGender(baby.gender)} />
        <Text xClass={['Title3', 'flex']}>{getChartTitle({ baby, chartType })}</Text>
        <TeddyBearIcon aria-hidden width={24} height={24} />
      </View>
      <View style={styles.chart}>
        <GrowthLineGraph dataset={dataset} chartType={chartType} />
        <Legend baby={baby} chartType={chartType} />
      </View>
      <View style={styles.tiles}>
        <VitalDisplay title="Age" vitalDisplay={{ value: ageAtMeasurement }} />
        <VitalDisplay title={currentLabel} vitalDisplay={vitalDisplay} />
      </View>
      <Text xClass={['Body3', 'gray600']}>Last Measured: {latestMeasurementDateString(latestVitals)}</Text>
    </>
  );
}

/**
 * `screenshot` has its own background colour, because the picture contains only this view and its
 * children, not the sheet behind them.
 */
const styles = StyleSheet.create({
  title: { padding: 14 },
  screenshot: { gap: 10, padding: 14, backgroundColor: '#DFF2FE' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  chart: { paddingHorizontal: 6, paddingBottom: 10, borderRadius: 12, backgroundColor: 'white' },
  tiles: { flexDirection: 'row', gap: 10 },
  footer: { gap: 8, padding: 14, backgroundColor: 'white' },
});
