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
import { chartTypeAt, chartTypes } from '../../growth/chartTypes';
import { ofNamedBaby } from '../../ofNamedBaby';
import { GrowthChartPage } from './GrowthChartPage';
import { GrowthChartShareBottomSheet } from './GrowthChartShareBottomSheet';
import { RequestGrowthDataRecordBanner } from './RequestGrowthDataRecordBanner';
import { useGrowthCharts } from './useGrowthCharts';

export const GrowthCharts = ofNamedBaby(function GrowthCharts({ route }: ScreenProps<'profile/growthcharts'>) {
  const { type: chartType = 'height', source } = route.params ?? {};
  const navigation = useNavigation<NavigationProp<RouteParams, 'profile/growthcharts'>>();
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const shareSheet = useRef<SheetRef>(null);
  const { measure, notLoaded, hasOnlyHomeValues, refresh, refreshing, logShare } = useGrowthCharts(chartType, source);
  const slide = useSlide(chartType);
  const [contentHeight, setContentHeight] = useState(0);
  const isEmpty = !notLoaded && measure?.history.length === 0;

  // The buttons of an empty page lie below its chart.
  // The other page may be empty and as high.
  useEffect(() => {
    if (isEmpty) scroll.current?.scrollTo({ y: contentHeight, animated: true });
  }, [isEmpty, contentHeight, chartType]);

  function share() {
    logShare();
    shareSheet.current?.present();
  }

  return (
    <PlainScreen ready disableScroll title="Growth Charts" topBarType="default" tailType="share" tailOnPress={share}>
      {!measure && (
        <CentredScreen>
          <ProblemNote message="The baby book is not available right now." />
        </CentredScreen>
      )}
      {measure && (
        <>
          <ScrollView
            ref={scroll}
            stickyHeaderIndices={[1]}
            onContentSizeChange={(_width, height) => setContentHeight(height)}
            refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
            contentContainerStyle={styles.grow}
          >
            <View>
              <RequestGrowthDataRecordBanner token={measure.baby.token} isUseful={hasOnlyHomeValues} />
            </View>
            <AnimatedInlineTabs
              labels={ChartTabLabels}
              selectedIndex={chartTypes.indexOf(chartType)}
              onChangeTabIndex={(tab) => navigation.setParams({ type: chartTypeAt(tab) })}
            />
            <View style={[styles.grow, styles.clip]}>
              <Animated.View style={[styles.grow, slide]}>
                <GrowthChartPage key={measure.baby.token} measure={measure} notLoaded={notLoaded} />
              </Animated.View>
            </View>
          </ScrollView>
          <GrowthChartShareBottomSheet ref={shareSheet} measure={measure} />
        </>
      )}
    </PlainScreen>
  );
});

/** Another page comes in from the side of its tab. */
function useSlide(chartType: ChartType) {
  const { width } = useWindowDimensions();
  const [page, setPage] = useState(() => ({ chartType, translateX: new Animated.Value(0) }));
  if (page.chartType !== chartType)
    setPage({ chartType, translateX: new Animated.Value(chartType === 'height' ? -width : width) });
  const { translateX } = page;

  useEffect(() => {
    const motion = Animated.timing(translateX, { toValue: 0, duration: 200, useNativeDriver });
    motion.start();
    return () => motion.stop();
  }, [translateX]);

  return { transform: [{ translateX }] };
}

const styles = StyleSheet.create({ grow: { flexGrow: 1 }, clip: { overflow: 'hidden' } });
