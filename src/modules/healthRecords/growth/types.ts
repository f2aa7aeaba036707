export type ChartType = 'height' | 'weight';

type StandardLine = 'SD3neg' | 'SD2neg' | 'SD0' | 'SD2' | 'SD3';

/** The standard of one whole month, in centimetres or kilograms. */
export type ReferenceRow = { months: number } & Partial<Record<StandardLine, number>>;

/** A point of a chart or a row of the history, in centimetres or kilograms. */
export type GrowthPoint = ReferenceRow & {
  /** As it is shown, and the instant. A point that holds only the standard has neither, nor a value. */
  date?: string;
  dateISO?: string;
  value?: number;
  isPatient?: boolean;
  /** In the history: the other measure of a parent's entry, the type of a doctor's. */
  otherValue?: number;
  dataType?: string;
};

/** In metres or kilograms. */
export type Vital = { value: number; date?: string };

/** At most two of each, the newest first. */
export type LatestVitals = { heights: Vital[]; weights: Vital[] };
