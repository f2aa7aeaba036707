/** A value that doctors and parents can enter, and that has a chart by the baby's age. */
export type ChartType = 'height' | 'weight';

type StandardLine = 'SD3neg' | 'SD2neg' | 'SD0' | 'SD2' | 'SD3';

/**
 * The standard heights or weights at the age of `months`, in centimeters or kilograms. `SD0` is the median, and
 * `SD2neg` is two standard deviations below the median.
 */
export type ReferenceRow = { months: number } & Partial<Record<StandardLine, number>>;

/** A point in a growth chart, or a row in the list of measurements. Values are in centimeters or kilograms. */
export type GrowthPoint = ReferenceRow & {
  /** A text such as "Jan 30, 2025". `date` and `value` are missing if the point only contains the growth standard. */
  date?: string;
  dateISO?: string;
  value?: number;
  /** Whether a parent has entered the measurement. */
  isPatient?: boolean;
  /**
   * The weight if `value` is the height, and the height if `value` is the weight. Only set for parents' measurements.
   */
  otherValue?: number;
  /** One of `GrowthTypes`. */
  dataType?: string;
};

/** A height in meters or a weight in kilograms. */
export type Vital = { value: number; date?: string };

/** Each list contains the latest value and the previous one, if they exist. */
export type LatestVitals = { heights: Vital[]; weights: Vital[] };
