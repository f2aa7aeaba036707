import type { AnyValue, PositionRef, ScrollRef } from '../types';

/** Returns whether an option of a radio group is selected. */
export type Comparison = (value: AnyValue, optionValue: AnyValue) => boolean;

export type FormFieldState<Value = AnyValue> = {
  value?: Value | null;
  /** `undefined` before the first validation, and `null` while a validation is pending. */
  valid?: boolean | null;
  /** False makes the field optional. By default, fields are required. */
  required?: boolean;
  errorMessage?: string;
  /** For `FieldCheckboxMultiple`: the default of its prop `options`. */
  options?: readonly AnyValue[];
  /** For `FieldRadioGroup`: the default of its prop `comparisonLogic`. */
  comparisonLogic?: Comparison;
  /** The complete mobile number, such as "+639171234567". Empty while the number is invalid. */
  formattedNumber?: string;
  /** Additional data that the calendar screen returns together with a date. */
  extraInfo?: AnyValue;
  dateFormat?: string;
  [customProperty: string]: AnyValue;
};

export type FieldStates<Name extends string = string> = Readonly<Partial<Record<Name, FormFieldState>>>;

export type FieldPatch = FormFieldState | ((field: FormFieldState | undefined) => FormFieldState | undefined);

export type FormActions = {
  setFormField: (fieldName: string, patch: FieldPatch) => void;
  /** Checks whether the fields of a page are valid, and stores the result. */
  setPageValidity: (page: string | number, fieldNames: readonly string[]) => void;
  /** `isRunning` is true during a validation. The form then counts as invalid. */
  setIsRunning: (isRunning: boolean) => void;
  /** Returns a ref for the view of the field, to which `showMissing` can then scroll. */
  addPositionRef: (fieldName: string) => PositionRef | undefined;
  /**
   * Shows the errors of all invalid fields, and scrolls to the first one. The names must be in the order in which the
   * page shows the fields.
   */
  showMissing: (fieldNames: readonly string[]) => void;
};

export type FormScrollRef = ScrollRef;

/** Replaces the validity that a field would have by default, and its error message. */
export type ValidityHandler = (
  defaultValidity: FormFieldState['valid'],
) => Pick<FormFieldState, 'valid' | 'errorMessage'>;
