import { curveCardinal, line } from 'd3-shape';

import type { GrowthPoint } from '@/modules/healthRecords/growth/types';

export type Frame = { left: number; right: number; top: number; bottom: number };

const lineKeys = ['SD3neg', 'SD2neg', 'SD0', 'SD2', 'SD3', 'value'] as const;
const curve = line().curve(curveCardinal.tension(0.5)).digits(1);

/** The multiples of `step` from one value to another. */
const multiples = (step: number, from: number, to: number) => {
  const first = Math.ceil(from / step);
  return Array.from({ length: Math.floor(to / step) - first + 1 }, (_, index) => (first + index) * step);
};

/** 1, 2 or 5 times a power of ten. */
function roundStep(least: number): number {
  const power = 10 ** Math.floor(Math.log10(Math.max(least, 1)));
  return power * ([1, 2, 5].find((factor) => factor * power >= least) ?? 10);
}

/** Where a chart's ticks, lines and dots stand in a frame. The points come in the order of their months. */
export function plot(points: GrowthPoint[], frame: Frame) {
  const values = points.flatMap((point) => lineKeys.flatMap((key) => point[key] ?? []));
  const [firstMonth = 0, lastMonth = 12] = [points[0]?.months, points.at(-1)?.months];
  const [least, most] = values.length ? [Math.min(...values), Math.max(...values)] : [0, 1];
  const step = roundStep((most - least) / 10);
  const low = Math.floor(least / step) * step;
  const high = Math.max(Math.ceil(most / step) * step, low + step);

  const x = (months: number) =>
    frame.left + ((months - firstMonth) / (lastMonth - firstMonth)) * (frame.right - frame.left);
  const y = (value: number) => frame.bottom - ((value - low) / (high - low)) * (frame.bottom - frame.top);
  const placesOf = (key: (typeof lineKeys)[number]) =>
    points.flatMap(({ months, [key]: value }): [number, number][] => (value ? [[x(months), y(value)]] : []));

  return {
    xTicks: multiples(Math.ceil(lastMonth / 12), firstMonth, lastMonth).map((label) => ({ label, x: x(label) })),
    yTicks: multiples(step, low, high).map((label) => ({ label, y: y(label) })),
    lines: lineKeys.map((key) => ({ key, path: curve(placesOf(key)) })),
    dots: placesOf('value'),
  };
}
