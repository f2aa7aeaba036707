import ChartIcon from '@tabler/icons/outline/chart-line.svg';
import PlusIcon from '@tabler/icons/outline/plus.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { useLastDataRequest } from '../../requests/useLastDataRequest';
import type { GrowthChartData } from './useGrowthCharts';

type Props = { chartData: GrowthChartData; onAdd: () => void };

export function NoMeasurements({ chartData, onAdd }: Props) {
  const { requestWithinLastWeek: hasAskedDoctor, requestData } = useLastDataRequest(chartData.baby.token, 'vital');
  return (
    <View style={styles.container}>
      <LineIllustration drawing={ChartIcon} badge={PlusIcon} size={90} />
      <Text xClass={['Paragraph1', 'gray600', 'textCenter']}>{getAdviceForEmptyChart(chartData, hasAskedDoctor)}</Text>
      <View style={styles.buttons}>
        <Button
          xClass={['btn004Unselected', 'translucentBlueOutline', 'flexGrow', 'noMinWidth']}
          title="Add Measurements"
          onPress={onAdd}
          style={[styles.button, styles.outlined]}
        />
        <Button
          xClass={[hasAskedDoctor ? 'btn004BlueDisabled' : 'btn004Blue', 'flexGrow', 'noMinWidth']}
          title="Request From Doctor"
          disabled={hasAskedDoctor}
          onPress={requestData}
          style={styles.button}
        />
      </View>
    </View>
  );
}

function getAdviceForEmptyChart(chartData: GrowthChartData, hasAskedDoctor: boolean): string {
  const { baby, chartType, latestVitals, hasNoDoctorMeasurements } = chartData;
  const babyName = baby.firstname || 'your baby';
  const isGirl = baby.gender === '1';
  const pronoun = isGirl ? 'her' : 'his';
  const vitalsOfOtherChart = chartType === 'height' ? latestVitals.weights : latestVitals.heights;
  const hasDataInOtherChart = vitalsOfOtherChart.length > 0;
  if (hasDataInOtherChart) {
    const requestHint = hasAskedDoctor ? '' : ' or request an update';
    return `You're almost there! Add ${babyName}'s ${chartType}${requestHint} to start charting ${pronoun} full growth journey.`;
  }
  const advice = hasAskedDoctor
    ? `You can add ${babyName}'s height and weight to start charting ${pronoun} progress`
    : 'Request an update or add your own measurements.';
  return hasNoDoctorMeasurements ? `Your doctor hasn't logged any growth data yet. ${advice}` : advice;
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: 14, paddingBottom: 8 },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  button: { paddingHorizontal: 6 },
  outlined: { borderColor: Theme.Colors.brand.dodgerblue },
});
