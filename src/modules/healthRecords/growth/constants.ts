import { toPhil } from '@/core/dates/philippineTime';

import type { ChartType, LatestVitals } from './types';

export const GrowthChartTypeValues = { height: 'height', weight: 'weight' } as const;
/** The names of the lists in `LatestVitals` and in the charts' datasets. */
export const ChartTypeMapping = { height: 'heights', weight: 'weights' } as const;
/** The values of `type` in the doctor's measurements. */
export const GrowthTypes = { HEIGHT: 'Ht', WEIGHT: 'Wt' } as const;
export const GrowthStates = { Normal: 'Normal', Abnormal: 'Monitor', Empty: 'Empty' } as const;
/** The order must match `chartTypes`. */
export const ChartTabLabels = ['Height', 'Weight'] as const;

export type GrowthState = (typeof GrowthStates)[keyof typeof GrowthStates];

/** Heights are saved in meters and shown in centimeters. */
export const getDataPointValueMultiplier = (chartType: ChartType): number => (chartType === 'height' ? 100 : 1);

export const to2DecimalPlaces = (value: number): number => Math.round(value * 100) / 100;

/** Returns centimeters or kilograms, or `NaN` if `savedValue` is missing. */
export const toDisplayValue = (chartType: ChartType, savedValue = Number.NaN): number =>
  to2DecimalPlaces(savedValue * getDataPointValueMultiplier(chartType));

type LabelOptions = {
  title: string;
  unit: string;
  missingDateText: string;
};

function createLabels(chartType: ChartType, { title, unit, missingDateText }: LabelOptions) {
  const getLatestVital = (latestVitals?: LatestVitals) => {
    const vitalsLatestFirst = latestVitals?.[ChartTypeMapping[chartType]];
    return vitalsLatestFirst?.[0];
  };
  return {
    title,
    currentLabel: `Current ${title}`,
    yAxisLabel: `${title} (${unit})`,
    latestVitalString(latestVitals?: LatestVitals) {
      const displayValue = toDisplayValue(chartType, getLatestVital(latestVitals)?.value);
      return displayValue ? `${displayValue} ${unit}` : '-';
    },
    latestMeasurementDateString: (latestVitals?: LatestVitals) =>
      toPhil(getLatestVital(latestVitals)?.date, 'MMM DD, YYYY') || missingDateText,
  };
}

export const ChartLabelMappings = {
  height: createLabels('height', { title: 'Height', unit: 'cm', missingDateText: 'No Record' }),
  weight: createLabels('weight', { title: 'Weight', unit: 'kg', missingDateText: '-' }),
};
