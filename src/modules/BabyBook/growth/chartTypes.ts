import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { ChartTypeMapping } from '@/modules/healthRecords/growth/constants';
import type { ChartType, LatestVitals } from '@/modules/healthRecords/growth/types';

/** The types of growth charts, in the order of their tabs. */
export const chartTypes = ['height', 'weight'] as const;

export const getChartType = (tabIndex: number): ChartType => chartTypes[tabIndex] ?? 'height';

export const chartUnits = { height: 'cm', weight: 'kg' };

export const getLatestVital = (latestVitals: LatestVitals | undefined, chartType: ChartType) =>
  latestVitals?.[ChartTypeMapping[chartType]][0];

/** Formats a date for analytics events as the number of days from now. A date three days ago is "-3d". */
export const formatDaysFromNow = (date?: string) => (date ? `${toInstant(date).diff(getCurrentTime(), 'day')}d` : null);
