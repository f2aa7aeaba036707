import type { Time } from '@/core/dates/instants';
import { toPhilippineDay } from '@/modules/healthRecords/babies/age';
import { to2DecimalPlaces } from '@/modules/healthRecords/growth/constants';
import type { LatestVitals, Vital } from '@/modules/healthRecords/growth/types';

export type VitalDisplayData = {
  /** The latest measurement with its unit. */
  value?: string;
  /** The difference to the previous measurement, with its unit. */
  deltaValue?: string;
  /** 1 if the value has increased, -1 if it has decreased, 0 if it is unchanged. */
  deltaMultiplier?: number;
};

type VitalOptions = {
  /** The latest measurement, followed by the previous measurement if there is one. */
  vitals?: Vital[];
  appointmentDate?: Time | null;
  unit: string;
  /** The factor that converts a stored value to `unit`. For example, 100 converts metres to centimetres. */
  multiplier?: number;
};

function getVitalDisplay({ vitals = [], appointmentDate, unit, multiplier = 1 }: VitalOptions): VitalDisplayData {
  const [latestVital, previousVital] = vitals;
  if (!latestVital?.value) return {};
  // The summary of an appointment only shows measurements from that day or later.
  const isBeforeAppointment =
    !!appointmentDate && toPhilippineDay(latestVital.date).isBefore(toPhilippineDay(appointmentDate));
  if (isBeforeAppointment) return {};

  const formatValue = (storedValue: number) => {
    const roundedValue = to2DecimalPlaces(storedValue * multiplier);
    const valueWithZeros = roundedValue.toFixed(2);
    return `${valueWithZeros} ${unit}`;
  };
  const formattedValue = formatValue(latestVital.value);
  if (!previousVital?.value) return { value: formattedValue };
  // Ignore floating-point errors: 90.1 cm is stored as 0.9009999999999999 m, which should equal 0.901 m.
  const difference = Number((latestVital.value - previousVital.value).toFixed(9));
  // The rounded difference can be -0, so return 0 instead.
  const isUnchanged = difference === 0;
  if (isUnchanged) return { value: formattedValue, deltaValue: formatValue(0), deltaMultiplier: 0 };
  return { value: formattedValue, deltaValue: formatValue(difference), deltaMultiplier: Math.sign(difference) };
}

export const generateGrowthMeasurementDisplayData = (
  latestVitals?: Partial<LatestVitals>,
  appointmentDate?: Time | null,
) => ({
  height: getVitalDisplay({ vitals: latestVitals?.heights, appointmentDate, unit: 'cm', multiplier: 100 }),
  weight: getVitalDisplay({ vitals: latestVitals?.weights, appointmentDate, unit: 'kg' }),
});
