export type ChartType = 'height' | 'weight';

type StandardLine = 'SD3neg' | 'SD2neg' | 'SD0' | 'SD2' | 'SD3';

/**
 * The growth standard for one month of age, in centimeters or kilograms. `SD0` is the median, and `SD2neg` is two
 * standard deviations below it.
 */
export type ReferenceRow = { months: number } & Partial<Record<StandardLine, number>>;

/** A point in a growth chart, or a row in the list of measurements. Values are in centimeters or kilograms. */
export type GrowthPoint = ReferenceRow & {
  /** The date as text, such as "Jan 30, 2025". Missing, like `value`, if the point only contains the standard. */
  date?: string;
  dateISO?: string;
  value?: number;
  /** Whether a parent has entered the measurement. */
  isPatient?: boolean;
  /** Only for a parent's measurement in the list: the weight if `value` is the height, and the other way around. */
  otherValue?: number;
  /** Only for a doctor's measurement in the list: one of `GrowthTypes`. */
  dataType?: string;
};

/** A height in meters or a weight in kilograms. */
export type Vital = { value: number; date?: string };

/** The two latest heights and weights, or fewer if there aren't two. The latest comes first. */
export type LatestVitals = { heights: Vital[]; weights: Vital[] };
