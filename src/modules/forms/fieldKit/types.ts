import type { RefObject } from 'react';

import type { FormDefined, PositionRef } from '../types';

export type Comparison = (held: FormDefined, item: FormDefined) => boolean;

/** All that a form knows of one field. A form may keep keys of its own in it. */
export type FormFieldState<Value = FormDefined> = {
  value?: Value | null;
  /** Null while a check is pending; not set before the first one. */
  valid?: boolean | null;
  /** Only false lets the field stay empty. */
  required?: boolean;
  errorMessage?: string;
  /** For checkboxes and radio groups that are given none themselves. */
  options?: readonly FormDefined[];
  comparisonLogic?: Comparison;
  /** Of a mobile number: "+639171234567", or empty while it isn't valid. */
  formattedNumber?: string;
  /** Of a date: what the calendar tells besides the day, and how the day is shown. */
  extraInfo?: FormDefined;
  dateFormat?: string;
  [own: string]: FormDefined;
};

export type FormData<Name extends string = string> = Readonly<Partial<Record<Name, FormFieldState>>>;

/** Laid over what the field holds. */
export type FieldPatch = FormFieldState | ((field: FormFieldState | undefined) => FormFieldState | undefined);

export type FormActions = {
  setFormField: (fieldName: string, patch: FieldPatch) => void;
  setPageValidity: (page: string | number, fieldNames: readonly string[]) => void;
  /** The form isn't valid meanwhile. */
  setIsRunning: (isRunning: boolean) => void;
  addPositionRef: (fieldName: string) => PositionRef | undefined;
  /** After a press: marks those of the fields that are missing, and scrolls to the first. Named in their order. */
  showMissing: (fieldNames: readonly string[]) => void;
};

export type FormScrollRef = RefObject<FormDefined>;

/** Overrules a field's verdict. */
export type ValidityHandler = (valid: FormFieldState['valid']) => Pick<FormFieldState, 'valid' | 'errorMessage'>;
