import { useNavigation } from '@react-navigation/native';
import { Fragment, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ChartLabelMappings, ChartTypeMapping, GrowthStates } from '@/modules/healthRecords/growth/constants';
import type { ChartType } from '@/modules/healthRecords/growth/types';
import { useVitalsData } from '@/modules/healthRecords/growth/useVitalsData';

import { BabyFaceIcon, BabyFaceNeutralIcon } from '../../../components/BabyFaceIcon';
import { chartTypes } from '../../../growth/chartTypes';
import { ScreenNames } from '../../../routeNames';
import type { WidgetProps } from '../../../widgets';
import { CornerArrow } from './parts';

const { background, gray100, gray400, gray600 } = Theme.Colors.brand;
const fadedRed = '#876363';
const monitorColors = {
  background: '#FFF1F1',
  title: '#9f7777',
  measurement: '#F53333',
  status: '#F53333',
  arrow: { backgroundColor: '#FFEAEA', color: '#FFADAD' },
  divider: '#FFD1D1',
};

const GrowthStyleStates = {
  Normal: {
    background: '#ECFFF6',
    title: '#618676',
    measurement: '#274136',
    status: '#1AB876',
    arrow: { backgroundColor: '#E1FCEF', color: '#7CD4AE' },
    divider: '#BCEED8',
  },
  Monitor: monitorColors,
  Empty: { ...monitorColors, title: fadedRed, measurement: fadedRed, divider: '#FFE0E0' },
};

/** The card has these colours if the app can't tell whether the measurements are normal. */
const neutralColors = {
  background,
  title: gray600,
  measurement: gray600,
  status: gray600,
  arrow: { backgroundColor: 'white', color: gray400 },
  divider: gray100,
};

export function DashboardVitalPanel({ onWidgetRender }: WidgetProps) {
  const navigation = useNavigation();
  const { token, latestVitals, vitalState, checkVital, isFresh, isStale } = useVitalsData();
  const canShowState = isFresh && !!vitalState;
  const colors = canShowState ? GrowthStyleStates[vitalState] : neutralColors;
  const hasNoMeasurements = vitalState === GrowthStates.Empty;
  // After a first failure, the app tries again. `isStale` is still false then, so the card shows the spinner.
  const isLoading = !!token && !isFresh && !isStale;
  const FaceIcon = vitalState === GrowthStates.Abnormal ? BabyFaceNeutralIcon : BabyFaceIcon;

  useEffect(() => {
    onWidgetRender?.('VitalsPanel', { vitalState });
  }, [onWidgetRender, vitalState]);

  function getMeasurementColor(chartType: ChartType) {
    if (!canShowState) return colors.measurement;
    const hasMeasurement = latestVitals[ChartTypeMapping[chartType]].length > 0;
    if (!hasMeasurement) return GrowthStyleStates.Empty.measurement;
    const isNormal = checkVital(chartType);
    return isNormal ? GrowthStyleStates.Normal.measurement : GrowthStyleStates.Monitor.measurement;
  }

  const openCharts = () => navigation.navigate(ScreenNames.profileGrowthCharts, { source: 'dashboard' });

  return (
    <Touchable onPress={openCharts} style={[styles.panel, { backgroundColor: colors.background }]}>
      {chartTypes.map((chartType) => (
        <Fragment key={chartType}>
          <View style={styles.column}>
            <Text xClass="Body3" style={{ color: colors.title }}>
              {ChartLabelMappings[chartType].title}
            </Text>
            <Text xClass="Title1" style={{ color: getMeasurementColor(chartType) }}>
              {ChartLabelMappings[chartType].latestVitalString(latestVitals)}
            </Text>
          </View>
          <View style={[styles.divider, { backgroundColor: colors.divider }]} />
        </Fragment>
      ))}
      <View style={styles.column}>
        {isLoading && <ActivityIndicator showLogo={false} size="small" />}
        {isStale && (
          <Text xClass={['Body5', 'textCenter']} style={[styles.errorText, { color: colors.status }]}>
            {hasNoMeasurements ? 'Could not be loaded' : 'May not be up to date'}
          </Text>
        )}
        {isFresh && <FaceIcon />}
        {canShowState && !hasNoMeasurements && (
          <Text xClass="Body5" style={{ color: colors.status }}>
            {vitalState}
          </Text>
        )}
      </View>
      <CornerArrow {...colors.arrow} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: { minHeight: 96, flexDirection: 'row', paddingVertical: 20, paddingRight: 6, borderRadius: 16 },
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  errorText: { paddingHorizontal: 12 },
  divider: { width: 1 },
});
