import Chart from '@tabler/icons/outline/chart-line.svg';
import Plus from '@tabler/icons/outline/plus.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { useLastDataRequest } from '../../requests/useLastDataRequest';
import type { Measure } from './useGrowthCharts';

export function NoMeasurements({ onAdd, ...measure }: Measure & { onAdd: () => void }) {
  const { requestWithinLastWeek: hasAsked, requestData } = useLastDataRequest(measure.baby.token, 'vital');
  return (
    <View style={styles.empty}>
      <LineIllustration drawing={Chart} badge={Plus} size={90} />
      <Text xClass={['Paragraph1', 'gray600', 'textCenter']}>{adviceFor(measure, hasAsked)}</Text>
      <View style={styles.buttons}>
        <Button
          xClass={['btn004Unselected', 'translucentBlueOutline', 'flexGrow', 'noMinWidth']}
          title="Add Measurements"
          onPress={onAdd}
          style={[styles.button, styles.outlined]}
        />
        <Button
          xClass={[hasAsked ? 'btn004BlueDisabled' : 'btn004Blue', 'flexGrow', 'noMinWidth']}
          title="Request From Doctor"
          disabled={hasAsked}
          onPress={requestData}
          style={styles.button}
        />
      </View>
    </View>
  );
}

function adviceFor({ baby, chartType, latestVitals, doctorHasNone }: Measure, hasAsked: boolean): string {
  const name = baby.firstname || 'your baby';
  const their = baby.gender === '1' ? 'her' : 'his';
  if (latestVitals.heights.length || latestVitals.weights.length) {
    const orAsk = hasAsked ? '' : ' or request an update';
    return `You're almost there! Add ${name}'s ${chartType}${orAsk} to start charting ${their} full growth journey.`;
  }
  const way = hasAsked
    ? `You can add ${name}'s height and weight to start charting ${their} progress`
    : 'Request an update or add your own measurements.';
  return doctorHasNone ? `Your doctor hasn't logged any growth data yet. ${way}` : way;
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: 14, paddingBottom: 8 },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  button: { paddingHorizontal: 6 },
  outlined: { borderColor: Theme.Colors.brand.dodgerblue },
});
