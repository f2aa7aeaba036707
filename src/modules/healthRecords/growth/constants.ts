import { toPhil } from '@/core/dates/philippineTime';

import type { ChartType, LatestVitals } from './types';

export const GrowthChartTypeValues = { height: 'height', weight: 'weight' } as const;
export const ChartTypeMapping = { height: 'heights', weight: 'weights' } as const;
export const GrowthTypes = { HEIGHT: 'Ht', WEIGHT: 'Wt' } as const;
export const GrowthStates = { Normal: 'Normal', Abnormal: 'Monitor', Empty: 'Empty' } as const;
export const ChartTabLabels = ['Height', 'Weight'] as const;

export type GrowthState = (typeof GrowthStates)[keyof typeof GrowthStates];

/** Heights are stored in metres and shown in centimetres. */
export const getDataPointValueMultiplier = (kind: ChartType): number => (kind === 'height' ? 100 : 1);

export const to2DecimalPlaces = (value: number): number => Math.round(value * 100) / 100;

export const toDisplayValue = (kind: ChartType, stored = Number.NaN): number =>
  to2DecimalPlaces(stored * getDataPointValueMultiplier(kind));

function labelsOf(kind: ChartType, title: string, unit: string, noDate: string) {
  const latest = (vitals?: LatestVitals) => vitals?.[ChartTypeMapping[kind]][0];
  return {
    title,
    currentLabel: `Current ${title}`,
    yAxisLabel: `${title} (${unit})`,
    latestVitalString(vitals?: LatestVitals) {
      const value = toDisplayValue(kind, latest(vitals)?.value);
      return value ? `${value} ${unit}` : '-';
    },
    latestMeasurementDateString: (vitals?: LatestVitals) => toPhil(latest(vitals)?.date, 'MMM DD, YYYY') || noDate,
  };
}

export const ChartLabelMappings = {
  height: labelsOf('height', 'Height', 'cm', 'No Record'),
  weight: labelsOf('weight', 'Weight', 'kg', '-'),
};
