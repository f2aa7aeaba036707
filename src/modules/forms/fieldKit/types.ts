import type { AnyValue, PositionRef, ScrollRef } from '../types';

/**
 * Returns whether an option of a radio group is selected. `value` is the value of the field, and `optionValue` is the
 * value of the option.
 */
export type Comparison = (value: AnyValue, optionValue: AnyValue) => boolean;

/** The state of one field. Forms can add further properties. */
export type FormFieldState<Value = AnyValue> = {
  value?: Value | null;
  /** `undefined` before the first validation, and `null` while a validation is pending. */
  valid?: boolean | null;
  /** False makes the field optional. By default, fields are required. */
  required?: boolean;
  errorMessage?: string;
  /** The options for `FieldCheckboxMultiple`, if it has no prop `options`. */
  options?: readonly AnyValue[];
  /** Decides which option of a `FieldRadioGroup` is selected, if the group has no prop `comparisonLogic`. */
  comparisonLogic?: Comparison;
  /** The complete mobile number, such as "+639171234567". Empty while the number is invalid. */
  formattedNumber?: string;
  /** Additional data that the calendar screen returns together with a date. */
  extraInfo?: AnyValue;
  dateFormat?: string;
  [customProperty: string]: AnyValue;
};

export type FieldStates<Name extends string = string> = Readonly<Partial<Record<Name, FormFieldState>>>;

/** Properties that are merged into the state of a field, or a function that returns them. */
export type FieldPatch = FormFieldState | ((field: FormFieldState | undefined) => FormFieldState | undefined);

export type FormActions = {
  setFormField: (fieldName: string, patch: FieldPatch) => void;
  /**
   * Checks whether the fields of a page are valid, and stores the result. The form is only valid if all its pages are
   * valid.
   */
  setPageValidity: (page: string | number, fieldNames: readonly string[]) => void;
  /** Sets whether a page is being validated. During a validation, the form is not valid. */
  setIsRunning: (isRunning: boolean) => void;
  /** Creates and stores a ref for the view of a field. `showMissing` uses this ref to scroll to the field. */
  addPositionRef: (fieldName: string) => PositionRef | undefined;
  /**
   * Shows the errors of all fields that are missing or invalid, and scrolls to the first of these fields. The names
   * must be in the order in which the page shows the fields.
   */
  showMissing: (fieldNames: readonly string[]) => void;
};

export type FormScrollRef = ScrollRef;

/** Gets the result of a field's validation, and returns the result that the field should show. */
export type ValidityHandler = (valid: FormFieldState['valid']) => Pick<FormFieldState, 'valid' | 'errorMessage'>;
