/*
 * Shows the growth charts as tabs in a scroll view, with a share button in the top bar. The
 * selected chart lives in the route params: a tab press changes the param `type`, and the new
 * value then selects the data, highlights the tab and starts the slide animation.
 * `useGrowthCharts` provides the data, the loading state and the refresh. Without chart data, a
 * note replaces both the scroll view and the share sheet.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { CentredScreen } from '@/components/layout/CentredScreen';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import type { SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { ChartTabLabels } from '@/modules/healthRecords/growth/constants';
import type { ChartType } from '@/modules/healthRecords/growth/types';
import { useNativeDriver } from '@/platform/motion';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { AnimatedInlineTabs } from '../../components/AnimatedInlineTabs';
import { chartTypes, getChartType } from '../../growth/chartTypes';
import { withBabyFromRoute } from '../../withBabyFromRoute';
import { GrowthChartPage } from './GrowthChartPage';
import { GrowthChartShareBottomSheet } from './GrowthChartShareBottomSheet';
import { RequestGrowthDataRecordBanner } from './RequestGrowthDataRecordBanner';
import { useGrowthCharts } from './useGrowthCharts';

export const GrowthCharts = withBabyFromRoute(function GrowthCharts({ route }: ScreenProps<'profile/growthcharts'>) {
  // A route without a `type` opens the chart of the height.
  const { type: chartType = 'height', source } = route.params ?? {};
  const navigation = useNavigation<NavigationProp<RouteParams, 'profile/growthcharts'>>();
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const shareSheetRef = useRef<SheetRef>(null);
  const { chartData, loadingProps, hasOnlyParentMeasurements, refresh, isRefreshing, logShare } = useGrowthCharts(
    chartType,
    source,
  );
  const slideInStyle = useSlideInStyle(chartType);
  const [contentHeight, setContentHeight] = useState(0);
  // False while data is loading, after a failed load and without chart data, so the screen doesn't
  // scroll away from a chart that may still get measurements.
  const isEmpty = !loadingProps && chartData?.history.length === 0;

  // If there are no measurements, scroll down to the buttons below the chart. `chartType` is a dependency, because
  // `isEmpty` and `contentHeight` don't change if the user switches between two empty charts.
  useEffect(() => {
    // The full content height lies beyond the last scroll position, so this aims at the end. It
    // runs again when the height changes, for example once the buttons have been laid out.
    if (isEmpty) scrollViewRef.current?.scrollTo({ y: contentHeight, animated: true });
  }, [isEmpty, contentHeight, chartType]);

  // The event is logged when the sheet opens, before the user chooses between "Share" and "Save".
  function openShareSheet() {
    logShare();
    shareSheetRef.current?.present();
  }

  // The page has the baby's token as its key, so another baby gets a page with fresh state, while
  // a change of tab keeps the mounted page and only passes it new data.
  return (
    <PlainScreen
      ready
      disableScroll
      title="Growth Charts"
      topBarType="default"
      tailType="share"
      tailOnPress={openShareSheet}
    >
      {!chartData && (
        <CentredScreen>
          <ProblemNote message="The baby book is not available right now." />
        </CentredScreen>
      )}
      {chartData && (
        <>
          <ScrollView
            ref={scrollViewRef}
            stickyHeaderIndices={[1]}
            onContentSizeChange={(_width, height) => setContentHeight(height)}
            refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
            contentContainerStyle={styles.grow}
          >
            {/* Always render this view, because `stickyHeaderIndices` expects the tabs at index 1. */}
            <View>
              <RequestGrowthDataRecordBanner
                token={chartData.baby.token}
                hasOnlyParentMeasurements={hasOnlyParentMeasurements}
              />
            </View>
            <AnimatedInlineTabs
              labels={ChartTabLabels}
              selectedIndex={chartTypes.indexOf(chartType)}
              onChangeTabIndex={(tabIndex) => navigation.setParams({ type: getChartType(tabIndex) })}
            />
            <View style={[styles.grow, styles.clip]}>
              <Animated.View style={[styles.grow, slideInStyle]}>
                <GrowthChartPage key={chartData.baby.token} chartData={chartData} loadingProps={loadingProps} />
              </Animated.View>
            </View>
          </ScrollView>
          <GrowthChartShareBottomSheet ref={shareSheetRef} chartData={chartData} />
        </>
      )}
    </PlainScreen>
  );
});

/**
 * Returns a style that moves a newly selected chart in from the side. The window's width matters
 * only at the moment of the change, so a rotation doesn't restart the animation.
 */
function useSlideInStyle(chartType: ChartType) {
  const { width } = useWindowDimensions();
  // Starts at 0, so the first chart is in place at once. The chart type is stored with its value,
  // which lets the next render see that the change has been handled.
  const [storedSlide, setStoredSlide] = useState(() => ({ chartType, translateX: new Animated.Value(0) }));
  let slide = storedSlide;
  const hasChartChanged = storedSlide.chartType !== chartType;
  if (hasChartChanged) {
    // Each chart comes from the side of its tab. The tab for the height is on the left.
    const startX = chartType === 'height' ? -width : width;
    // In a window of 400, switching to the height starts at -400 and switching away from it at
    // 400. Setting this during the render, not in an effect, means that the new chart is never
    // drawn at its final place before it slides.
    slide = { chartType, translateX: new Animated.Value(startX) };
    setStoredSlide(slide);
  }
  const { translateX } = slide;

  // Each change of chart creates a new `Animated.Value`, and that restarts this effect. The
  // cleanup stops the previous animation if the user switches tabs before it ends.
  useEffect(() => {
    const animation = Animated.timing(translateX, { toValue: 0, duration: 200, useNativeDriver });
    animation.start();
    return () => animation.stop();
  }, [translateX]);

  return { transform: [{ translateX }] };
}

/**
 * `clip` hides the part of the chart that is still beside the screen during the slide.
 */
const styles = StyleSheet.create({ grow: { flexGrow: 1 }, clip: { overflow: 'hidden' } });
