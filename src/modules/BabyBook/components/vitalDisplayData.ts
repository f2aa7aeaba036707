import type { Time } from '@/core/dates/instants';
import { toPhilippineDay } from '@/modules/healthRecords/babies/age';
import { to2DecimalPlaces } from '@/modules/healthRecords/growth/constants';
import type { LatestVitals, Vital } from '@/modules/healthRecords/growth/types';

/** `deltaMultiplier` is the sign of the change. */
export type VitalDisplayData = { value?: string; deltaValue?: string; deltaMultiplier?: number };

function getVitalDisplay(
  [latest, previous]: Vital[] = [],
  appointmentDate: Time | null | undefined,
  unit: string,
  multiplier = 1,
): VitalDisplayData {
  if (!latest?.value || toPhilippineDay(latest.date).isBefore(toPhilippineDay(appointmentDate))) return {};
  const written = (stored: number) => `${to2DecimalPlaces(stored * multiplier).toFixed(2)} ${unit}`;
  const value = written(latest.value);
  if (!previous?.value) return { value };
  // 90.1 cm is sent as 0.9009999999999999 m, which is no less than a doctor's 0.901.
  const change = Number((latest.value - previous.value).toFixed(9)) || 0;
  return { value, deltaValue: written(change), deltaMultiplier: Math.sign(change) };
}

/** With the date of a visit, what was measured before that day is not shown as the visit's. */
export const generateGrowthMeasurementDisplayData = (
  vitals?: Partial<LatestVitals>,
  appointmentDate?: Time | null,
) => ({
  height: getVitalDisplay(vitals?.heights, appointmentDate, 'cm', 100),
  weight: getVitalDisplay(vitals?.weights, appointmentDate, 'kg'),
});
