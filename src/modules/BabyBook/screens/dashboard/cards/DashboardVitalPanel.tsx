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
const faded = '#876363';
const monitor = {
  ground: '#FFF1F1',
  title: '#9f7777',
  amount: '#F53333',
  word: '#F53333',
  arrow: { backgroundColor: '#FFEAEA', color: '#FFADAD' },
  divider: '#FFD1D1',
};

const GrowthStyleStates = {
  Normal: {
    ground: '#ECFFF6',
    title: '#618676',
    amount: '#274136',
    word: '#1AB876',
    arrow: { backgroundColor: '#E1FCEF', color: '#7CD4AE' },
    divider: '#BCEED8',
  },
  Monitor: monitor,
  Empty: { ...monitor, title: faded, amount: faded, divider: '#FFE0E0' },
};

/** Nothing is said of old measurements, nor of those that no standard fits. */
const unjudged = {
  ground: background,
  title: gray600,
  amount: gray600,
  word: gray600,
  arrow: { backgroundColor: 'white', color: gray400 },
  divider: gray100,
};

export function DashboardVitalPanel({ onWidgetRender }: WidgetProps) {
  const navigation = useNavigation();
  const { token, latestVitals, vitalState, checkVital, isFresh, isStale } = useVitalsData();
  const isJudged = isFresh && !!vitalState;
  const colors = isJudged ? GrowthStyleStates[vitalState] : unjudged;

  useEffect(() => onWidgetRender?.('VitalsPanel', { vitalState }), [onWidgetRender, vitalState]);

  const Face = vitalState === GrowthStates.Abnormal ? BabyFaceNeutralIcon : BabyFaceIcon;
  function stateOf(kind: ChartType) {
    if (vitalState === GrowthStates.Empty || !latestVitals[ChartTypeMapping[kind]].length) return GrowthStates.Empty;
    return checkVital(kind) ? GrowthStates.Normal : GrowthStates.Abnormal;
  }

  return (
    <Touchable
      onPress={() => navigation.navigate(ScreenNames.profileGrowthCharts, { source: 'dashboard' })}
      style={[styles.panel, { backgroundColor: colors.ground }]}
    >
      {chartTypes.map((kind) => (
        <Fragment key={kind}>
          <View style={styles.column}>
            <Text xClass="Body3" style={{ color: colors.title }}>
              {ChartLabelMappings[kind].title}
            </Text>
            <Text xClass="Title1" style={{ color: isJudged ? GrowthStyleStates[stateOf(kind)].amount : colors.amount }}>
              {ChartLabelMappings[kind].latestVitalString(latestVitals)}
            </Text>
          </View>
          <View style={[styles.divider, { backgroundColor: colors.divider }]} />
        </Fragment>
      ))}
      <View style={styles.column}>
        {!!token && !isFresh && !isStale && <ActivityIndicator showLogo={false} size="small" />}
        {isStale && (
          <Text xClass={['Body5', 'textCenter']} style={[styles.old, { color: colors.word }]}>
            {vitalState === GrowthStates.Empty ? 'Could not be loaded' : 'May not be up to date'}
          </Text>
        )}
        {isFresh && <Face />}
        {isJudged && vitalState !== GrowthStates.Empty && (
          <Text xClass="Body5" style={{ color: colors.word }}>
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
  old: { paddingHorizontal: 12 },
  divider: { width: 1 },
});
