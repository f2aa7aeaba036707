import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { SystemCheckboxProps } from '@/components/inputs/SystemCheckbox';
import type { TextFieldProps } from '@/components/inputs/TextField';

import type { PhoneNumberSettings } from './phone/types';

export type FormItemType =
  | 'files'
  | 'filesV3'
  | 'options'
  | 'custom'
  | 'checkbox'
  | 'phoneNumber'
  | 'email'
  | 'date'
  | 'input'
  | 'listBoxV3'
  | 'text'
  | 'selections'
  | 'radio'
  | 'checkboxes'
  | 'preview';

/** One field of a form: what it asks, what it holds and what was found wrong with it. */
export type FormItem = PhoneNumberSettings &
  Pick<SystemCheckboxProps, 'checkboxLabel' | 'labelTextProps' | 'nodeElement' | 'analyticsID'> & {
    id: string;
    /** An item without one is drawn as a text. */
    type?: FormItemType;
    value?: unknown;
    /** Not set: not checked yet, so no error shows. */
    valid?: boolean | null;
    /** "This is a required field" without one. */
    validatorErrorMessage?: string;
    optional?: boolean | ((item: FormItem, formData: FormItems, sharedData: unknown) => boolean);
    disabled?: boolean;
    label?: string | ((props: object) => ReactNode);
    showLabelArea?: boolean;
    /** The label's place stays empty until there is an error, which then stands there alone. */
    validatorMessageOnly?: boolean;
    placeholder?: string | ((props: FieldProps) => string);
    isPreview?: boolean;
    fieldStyle?: StyleProp<ViewStyle>;
    validator?: Validator;
    /** Draws a "custom" item, and any item in a preview. */
    component?: ComponentType<FieldProps> & { __validator?: Validator };
    /** Takes away what stands around the text, and blanks that follow one another. */
    autoTrim?: boolean;
    /** Writes with each key; else a text reaches the form when its field is left. */
    allowImmediateSync?: boolean;
    fieldProps?: TextFieldProps;
    /** How a date is shown; "MMM D, YYYY" without one. */
    dateFormat?: string;
  };

export type FormItems = Readonly<Record<string, FormItem>>;

/** What a check found; its fields are merged into the item. */
export type ValidatorResult = Partial<FormItem>;

export type Validator = (
  item: FormItem,
  /** The check that the item's type would have had. */
  standard?: Validator,
  formData?: FormItems,
  sharedData?: unknown,
) => ValidatorResult;

/** Writes a value, and further fields, into an item, which is then checked. */
type WriteItem = (value: unknown, fields?: Partial<FormItem>, skipCheck?: boolean) => void;

/** Which item of which of the host's forms is written. */
export type SetValue = (targetData: string | undefined, id: string) => WriteItem | undefined;

/** What the field of an item gets, in a form or alone on a screen. */
export type FieldProps = {
  item: FormItem;
  setValue?: SetValue;
  targetData?: string;
  formData?: FormItems;
  sharedData?: unknown;
  isFocused?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
};

/** What there is to know about one type of item. */
export type ItemType = {
  Field: ComponentType<FieldProps>;
  validator?: Validator;
  /** Draws the value where it can only be read; without one it stands there as a text. */
  Preview?: ComponentType<FieldProps>;
};
