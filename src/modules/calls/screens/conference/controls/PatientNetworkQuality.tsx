import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';

import { useAppSelector } from '@/core/store/useAppSelector';

import { patientID } from '../../../constants';
import { useRTCSelector } from '../../../videoCall/contexts';
import { TooltipTarget } from '../walkthrough/Tooltip';

const [red, orange, green, grey] = ['#FF4B54', '#FF9C3A', '#00C088', '#7D7D7D'];

const offlineLevel = { name: 'Reconnecting', colors: [red, red, red, red] };
/** The names and bar colours, by level of `networkQuality`. */
const levels = [
  offlineLevel,
  { name: 'Very Bad', colors: [grey, grey, grey, grey] },
  { name: 'Bad', colors: [grey, grey, grey, grey] },
  { name: 'Average', colors: [red, red, grey, grey] },
  { name: 'Good', colors: [orange, orange, orange, grey] },
  { name: 'Very Good', colors: [green, green, green, green] },
];

const offlineLevelIndex = 0;
const bestLevelIndex = levels.length - 1;

const barHeights = [9, 14, 19, 23];
const maxBarHeight = 23;
/** The distance between the left edges of two bars. */
const barDistance = 8;

export function PatientNetworkQuality() {
  const isOnline = useAppSelector((state) => state.Connection.hasInternet);
  const levelIndex = useRTCSelector(({ testMode, networkQuality }) => {
    // In a test call, no video service measures the quality.
    if (testMode) return isOnline ? bestLevelIndex : offlineLevelIndex;
    return networkQuality[patientID] ?? offlineLevelIndex;
  });
  const { name, colors } = levels[levelIndex] ?? offlineLevel;
  return (
    <TooltipTarget id="videocall__networkQuality" highlightStyle={styles.highlight}>
      <View role="img" aria-label={`Connection: ${name}`}>
        <Svg width={16} height={16} viewBox="0 0 29 23">
          {barHeights.map((height, index) => (
            <Rect
              key={height}
              x={barDistance * index}
              y={maxBarHeight - height}
              width={5}
              height={height}
              rx={2.5}
              fill={colors[index]}
            />
          ))}
        </Svg>
      </View>
    </TooltipTarget>
  );
}

const styles = StyleSheet.create({
  highlight: { margin: -12, padding: 12, borderRadius: 20, backgroundColor: 'white' },
});
