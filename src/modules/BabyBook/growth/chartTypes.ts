import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { ChartTypeMapping } from '@/modules/healthRecords/growth/constants';
import type { ChartType, LatestVitals } from '@/modules/healthRecords/growth/types';

/** In the order of their tabs. */
export const chartTypes = ['height', 'weight'] as const;

export const chartTypeAt = (tab: number): ChartType => chartTypes[tab] ?? 'height';

export const units = { height: 'cm', weight: 'kg' };

export const newestOf = (vitals: LatestVitals | undefined, kind: ChartType) => vitals?.[ChartTypeMapping[kind]][0];

/** For events: whole days from now, as in "-3d". */
export const dayDistance = (date?: string) => (date ? `${toInstant(date).diff(getCurrentTime(), 'day')}d` : null);
