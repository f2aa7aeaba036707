import { memo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ChartLabelMappings } from '@/modules/healthRecords/growth/constants';

import { plot } from './plot';
import type { Measure } from './useGrowthCharts';

const { gray100, purple } = Theme.Colors.brand;
const height = 360;
const titleColumn = 16;
const farOut = '#FFB1B1';
const border = '#FCCE61';
const colors = { SD3neg: farOut, SD2neg: border, SD0: '#98DBBF', SD2: border, SD3: farOut, value: purple };
const tick = { width: 40, lineHeight: 14 };

/** A circle of radius 4, as a piece of a path: one path draws many far sooner than a shape for each. */
const dotAt = ([x, y]: [number, number]) => `M${(x - 4).toFixed(1)} ${y.toFixed(1)}a4 4 0 0 0 8 0a4 4 0 0 0 -8 0`;

type Props = Pick<Measure, 'dataset' | 'chartType'>;

/** One measure by age, over the five lines of the growth standard. */
export const GrowthLineGraph = memo(function GrowthLineGraph({ dataset, chartType }: Props) {
  const window = useWindowDimensions();
  const [width = Math.max(window.width - 36, 100), setWidth] = useState<number>();
  const frame = { left: 28, right: width - 8, top: 10, bottom: height - 22 };
  const { left, right, top, bottom } = frame;
  const { xTicks, yTicks, lines, dots } = plot(dataset, frame);
  const grid = [...xTicks.map(({ x }) => `M${x} ${top}V${bottom}`), ...yTicks.map(({ y }) => `M${left} ${y}H${right}`)];
  const { title, yAxisLabel } = ChartLabelMappings[chartType];
  const count = `${dots.length} ${dots.length === 1 ? 'measurement' : 'measurements'}`;

  return (
    <View accessible role="img" aria-label={`${title} chart with ${count}`}>
      <View style={styles.graph}>
        <View style={styles.column}>
          <Text xClass={['Label1', 'gray600', 'textCenter']} numberOfLines={1} style={styles.turned}>
            {yAxisLabel}
          </Text>
        </View>
        <View style={styles.plot} onLayout={({ nativeEvent: { layout } }) => layout.width && setWidth(layout.width)}>
          <Svg width={width} height={height}>
            <Path d={grid.join('')} stroke={gray100} strokeDasharray="2 2" fill="none" />
            <Rect x={left} y={top} width={right - left} height={bottom - top} stroke={gray100} fill="none" />
            {lines.map(({ key, path }) =>
              path ? <Path key={key} d={path} stroke={colors[key]} strokeWidth={2} fill="none" /> : null,
            )}
            {dots.length > 0 && <Path d={dots.map(dotAt).join('')} fill={purple} />}
          </Svg>
          {xTicks.map(({ label, x }) => (
            <Tick key={label} label={label} left={x - tick.width / 2} top={bottom + 5} textAlign="center" />
          ))}
          {yTicks.map(({ label, y }) => (
            <Tick
              key={label}
              label={label}
              left={left - 6 - tick.width}
              top={y - tick.lineHeight / 2}
              textAlign="right"
            />
          ))}
        </View>
      </View>
      <Text xClass={['Label1', 'gray600', 'textCenter']} numberOfLines={1}>
        Age (months)
      </Text>
    </View>
  );
});

type TickProps = { label: number; left: number; top: number; textAlign: 'center' | 'right' };

/** Not a part of the drawing: a browser captures that without the app's fonts. */
const Tick = ({ label, ...place }: TickProps) => (
  <Text xClass={['Label1', 'gray600']} allowFontScaling={false} style={[styles.tick, place]}>
    {label}
  </Text>
);

/** As in "Mia's Height". */
export const chartName = ({ baby, chartType }: Pick<Measure, 'baby' | 'chartType'>) =>
  `${baby.firstname || 'Baby'}'s ${ChartLabelMappings[chartType].title}`;

export const Legend = (props: Pick<Measure, 'baby' | 'chartType'>) => (
  <View style={styles.legend}>
    <View style={styles.bar} />
    <Text xClass="Body3">{chartName(props)}</Text>
  </View>
);

const styles = StyleSheet.create({
  graph: { height, flexDirection: 'row' },
  column: { width: titleColumn, justifyContent: 'center' },
  turned: {
    position: 'absolute',
    left: -100,
    width: titleColumn + 200,
    maxWidth: titleColumn + 200,
    transform: [{ rotate: '-90deg' }],
  },
  plot: { flex: 1, overflow: 'hidden' },
  tick: { ...tick, position: 'absolute' },
  legend: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, marginTop: 10 },
  bar: { width: 20, height: 4, borderRadius: 2, backgroundColor: purple },
});
