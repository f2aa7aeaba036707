/*
 * Draws the growth chart and exports the legend and the title that go with it. `createChartLayout`
 * turns the dataset into ticks, line paths and dots within the plot area, and the component draws
 * these as SVG, with the tick labels as ordinary texts on top. The width is estimated for the
 * first render and replaced once the plot has been laid out. Everything horizontal depends on this
 * width, while the height is fixed.
 */
import { memo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ChartLabelMappings } from '@/modules/healthRecords/growth/constants';

import { createChartLayout } from './createChartLayout';
import type { GrowthChartData } from './useGrowthCharts';

const { gray100, purple } = Theme.Colors.brand;
const graphHeight = 360;
const yAxisTitleWidth = 16;
/**
 * Equals the side padding of 8 + 12 around the chart in `GrowthChartPage`. The share sheet has
 * wider padding, so there the estimate is too large until the layout is measured.
 */
const horizontalPadding = 20;
const minChartWidth = 100;
/** The space around the lines of the chart. It contains the labels of the axes. */
const plotMargins = { left: 28, right: 8, top: 10, bottom: 22 };
const redLine = '#FFB1B1';
const yellowLine = '#FCCE61';
const greenLine = '#98DBBF';
/**
 * The keys must match those of the lines from `createChartLayout`, because each line looks up its
 * colour here. The colours mirror each other around the green line, and purple marks the baby's
 * own values, as in the legend.
 */
const lineColors = {
  SD3neg: redLine,
  SD2neg: yellowLine,
  SD0: greenLine,
  SD2: yellowLine,
  SD3: redLine,
  value: purple,
};
/**
 * A fixed size lets the labels be centred without measuring them: a tick at x = 100 gets a label
 * from 80 to 120. For the same reason the labels ignore the system's font scaling.
 */
const tickLabelSize = { width: 40, lineHeight: 14 };

/** Returns the path of one dot. The chart joins the paths of all dots, because a single path renders faster. */
const createDotPath = ([x, y]: [number, number]) =>
  `M${(x - 4).toFixed(1)} ${y.toFixed(1)}a4 4 0 0 0 8 0a4 4 0 0 0 -8 0`;

/**
 * `memo` compares these props by identity, so a new dataset object causes a new layout even if its
 * contents are equal.
 */
type Props = Pick<GrowthChartData, 'dataset' | 'chartType'>;

/** A line chart of the baby's height or weight by age, with five reference lines of the growth standard. */
export const GrowthLineGraph = memo(function GrowthLineGraph({ dataset, chartType }: Props) {
  const { width: windowWidth } = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState<number>();
  // A window of 390 gives 354. A very narrow window falls back to 100, so that the plot area keeps
  // a positive width.
  const estimatedWidth = Math.max(windowWidth - horizontalPadding - yAxisTitleWidth, minChartWidth);
  const width = measuredWidth ?? estimatedWidth;
  // For a width of 354, the plot area reaches from 28 to 346 horizontally and from 10 to 338
  // vertically. In SVG, y grows downwards, so `bottom` is the larger number.
  const plotArea = {
    left: plotMargins.left,
    right: width - plotMargins.right,
    top: plotMargins.top,
    bottom: graphHeight - plotMargins.bottom,
  };
  const { left, right, top, bottom } = plotArea;
  const { xTicks, yTicks, lines, dots } = createChartLayout(dataset, plotArea);
  // Each grid line starts with its own move command, such as `M28 10V338`, so all of them can be
  // joined into one path without being connected.
  const verticalGridLines = xTicks.map(({ x }) => `M${x} ${top}V${bottom}`);
  const horizontalGridLines = yTicks.map(({ y }) => `M${left} ${y}H${right}`);
  const { title, yAxisLabel } = ChartLabelMappings[chartType];
  const measurementCount = `${dots.length} ${dots.length === 1 ? 'measurement' : 'measurements'}`;

  function handleLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
    // A width of 0 is ignored, because it would put the right edge of the plot area at -8, to the
    // left of its left edge. The previous width stays in use.
    if (layout.width) setMeasuredWidth(layout.width);
  }

  // Screen readers get the whole chart as one image, for example with "1 measurement" in its
  // label, instead of reading every tick. The SVG and the tick labels share one parent, so the
  // same coordinates fit both.
  return (
    <View accessible role="img" aria-label={`${title} chart with ${measurementCount}`}>
      <View style={styles.graph}>
        <View style={styles.yAxisTitleColumn}>
          <Text xClass={['Label1', 'gray600', 'textCenter']} numberOfLines={1} style={styles.yAxisTitle}>
            {yAxisLabel}
          </Text>
        </View>
        <View style={styles.plot} onLayout={handleLayout}>
          <Svg width={width} height={graphHeight}>
            <Path
              d={[...verticalGridLines, ...horizontalGridLines].join('')}
              stroke={gray100}
              strokeDasharray="2 2"
              fill="none"
            />
            <Rect x={left} y={top} width={right - left} height={bottom - top} stroke={gray100} fill="none" />
            {lines.map(({ key, path }) =>
              path ? <Path key={key} d={path} stroke={lineColors[key]} strokeWidth={2} fill="none" /> : null,
            )}
            {dots.length > 0 && <Path d={dots.map(createDotPath).join('')} fill={purple} />}
          </Svg>
          {xTicks.map(({ label, x }) => (
            <TickLabel
              key={label}
              label={label}
              left={x - tickLabelSize.width / 2}
              top={bottom + 5}
              textAlign="center"
            />
          ))}
          {yTicks.map(({ label, y }) => (
            <TickLabel
              key={label}
              label={label}
              left={left - 6 - tickLabelSize.width}
              top={y - tickLabelSize.lineHeight / 2}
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

type TickLabelProps = { label: number; left: number; top: number; textAlign: 'center' | 'right' };

/** Rendered outside of the SVG, because screenshots in browsers show SVG texts without the app's fonts. */
const TickLabel = ({ label, ...textStyle }: TickLabelProps) => (
  <Text xClass={['Label1', 'gray600']} allowFontScaling={false} style={[styles.tickLabel, textStyle]}>
    {label}
  </Text>
);

type TitleOptions = Pick<GrowthChartData, 'baby' | 'chartType'>;

/**
 * Without a first name, the title starts with "Baby's".
 */
export const getChartTitle = ({ baby, chartType }: TitleOptions) =>
  `${baby.firstname || 'Baby'}'s ${ChartLabelMappings[chartType].title}`;

export const Legend = ({ baby, chartType }: TitleOptions) => (
  <View style={styles.legend}>
    <View style={styles.legendLine} />
    <Text xClass="Body3">{getChartTitle({ baby, chartType })}</Text>
  </View>
);

/**
 * The text of `yAxisTitle` is 216 wide and starts at -100, so its centre is at 8, the middle of
 * the column of 16. The rotation turns it around this centre and keeps it there.
 */
const styles = StyleSheet.create({
  graph: { height: graphHeight, flexDirection: 'row' },
  yAxisTitleColumn: { width: yAxisTitleWidth, justifyContent: 'center' },
  /** Wider than the column, because the width limits the length of the rotated text. */
  yAxisTitle: {
    position: 'absolute',
    left: -100,
    width: yAxisTitleWidth + 200,
    maxWidth: yAxisTitleWidth + 200,
    transform: [{ rotate: '-90deg' }],
  },
  plot: { flex: 1, overflow: 'hidden' },
  tickLabel: { ...tickLabelSize, position: 'absolute' },
  legend: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, marginTop: 10 },
  legendLine: { width: 20, height: 4, borderRadius: 2, backgroundColor: purple },
});
