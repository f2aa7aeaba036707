import { curveCardinal, line } from 'd3-shape';

import type { GrowthPoint } from '@/modules/healthRecords/growth/types';

export type PlotArea = { left: number; right: number; top: number; bottom: number };

/** The five reference lines ("SD" is the standard deviation), and the line of the baby's measurements. */
const lineKeys = ['SD3neg', 'SD2neg', 'SD0', 'SD2', 'SD3', 'value'] as const;
type LineKey = (typeof lineKeys)[number];

const maxTickCount = 10;
const defaultLastMonth = 12;
const createSmoothPath = line().curve(curveCardinal.tension(0.5)).digits(1);

function getMultiples({ step, from, to }: { step: number; from: number; to: number }): number[] {
  const firstFactor = Math.ceil(from / step);
  const lastFactor = Math.floor(to / step);
  return Array.from({ length: lastFactor - firstFactor + 1 }, (_, index) => (firstFactor + index) * step);
}

/** Rounds up to 1, 2, 5, 10, 20, 50 and so on, so that the labels of the axis are round numbers. */
function roundUpStep(minStep: number): number {
  const powerOfTen = 10 ** Math.floor(Math.log10(Math.max(minStep, 1)));
  const factor = [1, 2, 5].find((candidate) => candidate * powerOfTen >= minStep) ?? 10;
  return powerOfTen * factor;
}

/** The points have to be sorted by age. */
export function createChartLayout(points: GrowthPoint[], plotArea: PlotArea) {
  const firstMonth = points[0]?.months ?? 0;
  const lastMonth = points.at(-1)?.months ?? defaultLastMonth;
  const monthStep = Math.ceil(lastMonth / 12);

  const values = points.flatMap((point) => lineKeys.flatMap((lineKey) => point[lineKey] ?? []));
  const minValue = values.length ? Math.min(...values) : 0;
  const maxValue = values.length ? Math.max(...values) : 1;
  const valueStep = roundUpStep((maxValue - minValue) / maxTickCount);
  const axisStart = Math.floor(minValue / valueStep) * valueStep;
  const axisEnd = Math.max(Math.ceil(maxValue / valueStep) * valueStep, axisStart + valueStep);

  function getX(months: number) {
    const fraction = (months - firstMonth) / (lastMonth - firstMonth);
    return plotArea.left + fraction * (plotArea.right - plotArea.left);
  }
  function getY(value: number) {
    const fraction = (value - axisStart) / (axisEnd - axisStart);
    return plotArea.bottom - fraction * (plotArea.bottom - plotArea.top);
  }
  function getPositions(lineKey: LineKey): [number, number][] {
    return points.flatMap(({ months, [lineKey]: value }) => (value ? [[getX(months), getY(value)]] : []));
  }

  const monthLabels = getMultiples({ step: monthStep, from: firstMonth, to: lastMonth });
  const valueLabels = getMultiples({ step: valueStep, from: axisStart, to: axisEnd });
  return {
    xTicks: monthLabels.map((label) => ({ label, x: getX(label) })),
    yTicks: valueLabels.map((label) => ({ label, y: getY(label) })),
    lines: lineKeys.map((lineKey) => ({ key: lineKey, path: createSmoothPath(getPositions(lineKey)) })),
    /** The positions of the baby's measurements. */
    dots: getPositions('value'),
  };
}
