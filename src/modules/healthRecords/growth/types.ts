export type ChartType = 'height' | 'weight';

/** The standard of one whole month, in centimetres or kilograms. */
export type ReferenceRow = { months: number; SD3neg: number; SD2neg: number; SD0: number; SD2: number; SD3: number };

/** A point of a chart or a row of the history, in centimetres or kilograms. */
export type GrowthPoint = Partial<ReferenceRow> & {
  months: number;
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
