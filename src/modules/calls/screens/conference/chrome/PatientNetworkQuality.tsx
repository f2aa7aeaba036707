import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';

import { useAppSelector } from '@/core/store/useAppSelector';

import { patientID } from '../../../constants';
import { useRTCSelector } from '../../../layer/contexts';
import { TooltipTarget } from '../walkthrough/Tooltip';

const [red, orange, green, grey] = ['#FF4B54', '#FF9C3A', '#00C088', '#7D7D7D'];

const offline = { name: 'Reconnecting', colors: [red, red, red, red] };
const levels = [
  offline,
  { name: 'Very Bad', colors: [grey, grey, grey, grey] },
  { name: 'Bad', colors: [grey, grey, grey, grey] },
  { name: 'Average', colors: [red, red, grey, grey] },
  { name: 'Good', colors: [orange, orange, orange, grey] },
  { name: 'Very Good', colors: [green, green, green, green] },
];

const heights = [9, 14, 19, 23];

export function PatientNetworkQuality() {
  const isOnline = useAppSelector((state) => state.Connection.hasInternet);
  // In a test call no video service judges the connection.
  const level = useRTCSelector(({ testMode, networkQuality }) =>
    testMode && isOnline ? levels.length - 1 : networkQuality[patientID],
  );
  const { name, colors } = levels[level ?? 0] ?? offline;
  return (
    <TooltipTarget id="videocall__networkQuality" spotStyle={styles.spot}>
      <View role="img" aria-label={`Connection: ${name}`}>
        <Svg width={16} height={16} viewBox="0 0 29 23">
          {heights.map((height, place) => (
            <Rect key={height} x={8 * place} y={23 - height} width={5} height={height} rx={2.5} fill={colors[place]} />
          ))}
        </Svg>
      </View>
    </TooltipTarget>
  );
}

const styles = StyleSheet.create({ spot: { margin: -12, padding: 12, borderRadius: 20, backgroundColor: 'white' } });
