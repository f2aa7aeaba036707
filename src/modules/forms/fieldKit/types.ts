import type { AnyValue, PositionRef, ScrollRef } from '../types';

/** Whether an option is the selected one. `value` is the value of the field, and `optionValue` that of the option. */
export type Comparison = (value: AnyValue, optionValue: AnyValue) => boolean;

/** The state of one field. Forms can add their own properties. */
export type FormFieldState<Value = AnyValue> = {
  value?: Value | null;
  /** `undefined` before the first validation, and `null` while a validation is pending. */
  valid?: boolean | null;
  /** False makes the field optional. By default, fields are required. */
  required?: boolean;
  errorMessage?: string;
  /** The options of checkboxes that don't get any as a prop. */
  options?: readonly AnyValue[];
  /** For radio groups that don't get this function as a prop. */
  comparisonLogic?: Comparison;
  /** The complete mobile number, such as "+639171234567". Empty while the number is invalid. */
  formattedNumber?: string;
  /** Additional data that the calendar screen returns together with a date. */
  extraInfo?: AnyValue;
  /** The format in which a date is shown. */
  dateFormat?: string;
  [customProperty: string]: AnyValue;
};

/** The states of all fields by their names. */
export type FormData<Name extends string = string> = Readonly<Partial<Record<Name, FormFieldState>>>;

/** Properties that are merged into the state of a field, or a function that returns them. */
export type FieldPatch = FormFieldState | ((field: FormFieldState | undefined) => FormFieldState | undefined);

export type FormActions = {
  setFormField: (fieldName: string, patch: FieldPatch) => void;
  /** Validates the fields of a page. The form is only valid if all its pages are. */
  setPageValidity: (page: string | number, fieldNames: readonly string[]) => void;
  /** While `isRunning` is true, the form is not valid. */
  setIsRunning: (isRunning: boolean) => void;
  /** Returns a ref for the view of a field, to scroll to it. */
  addPositionRef: (fieldName: string) => PositionRef | undefined;
  /** Marks all fields that are missing or invalid, and scrolls to the first one. Pass the names in displayed order. */
  showMissing: (fieldNames: readonly string[]) => void;
};

export type FormScrollRef = ScrollRef;

/** Replaces the result of a field's validation. */
export type ValidityHandler = (valid: FormFieldState['valid']) => Pick<FormFieldState, 'valid' | 'errorMessage'>;
