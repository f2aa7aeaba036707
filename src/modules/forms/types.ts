import type { ComponentRef, ComponentType, ReactNode, Ref, RefObject } from 'react';
import type { ScrollView, StyleProp, View, ViewStyle } from 'react-native';

import type { StyledTextProps } from '@/components/text/StyledText';
import type { TokenObject } from '@/core/tokenObject';

import type { CheckboxItem } from './items/checkbox';
import type { CheckboxesListItem } from './items/checkboxes';
import type { CustomItem } from './items/custom';
import type { DateItem } from './items/date';
import type { EmailItem } from './items/email';
import type { FilesItem } from './items/filesV3';
import type { InputItem } from './items/input';
import type { ListBoxItem } from './items/listBoxV3';
import type { OptionsItem } from './items/options';
import type { PhoneNumberItem } from './items/phoneNumber';
import type { PreviewItem } from './items/preview';
import type { RadioListItem } from './items/radio';
import type { SelectionsItem } from './items/selections';
import type { TextItem } from './items/text';

/** One field of a form: its settings, its current value, and the result of its last validation. */
export type FormItem =
  | CheckboxItem
  | CheckboxesListItem
  | CustomItem
  | DateItem
  | EmailItem
  | FilesItem
  | (ItemBase & { type: 'files' })
  | InputItem
  | ListBoxItem
  | OptionsItem
  | PhoneNumberItem
  | PreviewItem
  | RadioListItem
  | SelectionsItem
  | TextItem;

export type FormItemType = NonNullable<FormItem['type']>;

export type FormItems = Readonly<Record<string, FormItem>>;

/** A value whose type only the individual form knows. */
// biome-ignore lint/suspicious/noExplicitAny: the engine only passes these values on, and each form declares their type
export type AnyValue = any;

/**
 * The type of a function in the settings of an item. The function can declare narrower parameter types than `Args`,
 * because TypeScript checks methods less strictly than other functions.
 */
export type ItemFunction<Args extends unknown[], Result> = { method(...args: Args): Result }['method'];

type FormDependent<Value> = Value | ItemFunction<[item: FormItem, formData: FormItems, sharedData: AnyValue], Value>;

export type Resolvable<Value> = Value | ItemFunction<[props: ItemProps], Value>;

export type ItemBase<Value = unknown> = {
  id: string;
  value?: Value | null;
  /** While this is `null` or `undefined`, the item shows no error. Submitting the form sets it to true or false. */
  valid?: boolean | null;
  /** The error message while the item is invalid. The default is "This is a required field". */
  validatorErrorMessage?: string;
  validator?: ItemFunction<Parameters<Validator<ItemBase<Value>>>, ValidatorResult>;
  optional?: FormDependent<boolean>;
  /**
   * The form also validates hidden items. If an item is only required while it is visible, `optional` has to return
   * true while the item is hidden.
   */
  visible?: boolean | null | ItemFunction<[FormItem, FormItems, form: { sharedData?: AnyValue }], unknown>;
  disabled?: boolean;
  /** Whether to show the value as read-only text. */
  isPreview?: boolean;
  /** Renders an item of the type "custom". Most other items only use this component to show a read-only value. */
  component?: ItemComponent;
  fieldStyle?: StyleProp<ViewStyle>;

  /** Returns what the form submits and saves instead of `value`. */
  valueExtractor?: ItemFunction<[item: ItemBase<Value>], unknown>;
  /** If `value` is an object, the form submits and saves only the property with this name. */
  valueKey?: string;
  /** The value that the form itself has filled in. Stays the same when a draft or the patient changes `value`. */
  prefilledValue?: Value | null;
  /** If `disabled` is true, the value isn't saved in the form's draft. */
  cacheSetting?: { disabled?: boolean };

  label?: Resolvable<ReactNode>;
  /** False hides the label, including the error message in it. */
  showLabelArea?: boolean;
  /** Shows only the error message and no label. */
  validatorMessageOnly?: boolean;

  /** Shows `title` and `subtitle` instead of the label. */
  useHeadingsLabel?: boolean;
  /** Shows `title` and `subtitle` above the label. */
  useBothLabel?: boolean;
  title?: Resolvable<ReactNode>;
  subtitle?: Resolvable<ReactNode>;
  headingsContainerStyle?: FormDependent<StyleProp<ViewStyle>>;
  headingsIcon?: ComponentType;
  tailIcon?: ComponentType;
  subheadingTextProps?: StyledTextProps;
  /** Hides the mark "*" beside the title, and the error message below it. */
  disableHeaderErrorMessage?: boolean;
};

/**
 * An object without any fields. With this type, the compiler reports if a form has items that the network request
 * doesn't contain:
 *
 * `const { street, city, ...unsentItems } = items; unsentItems satisfies NoFields;`
 */
export type NoFields = Readonly<Record<string, never>>;

/** New values for fields of an item. */
export type ItemFields = Pick<ItemBase, 'valid' | 'validatorErrorMessage'> & Record<string, AnyValue>;

export type ValidatorResult = ItemFields;

export type Validator<Item = FormItem, Shared = AnyValue> = (
  item: Item,
  /** The validator for the type of the item, such as "email". The item's own `validator` can call it. */
  defaultValidator: Validator<AnyValue> | undefined,
  formData: FormItems,
  sharedData: Shared,
) => ValidatorResult;

/** Writes a value to an item. Then validates the item, unless `skipValidation` is true. */
export type SetItemValue = (value: unknown, fields?: ItemFields, skipValidation?: boolean) => void;

/**
 * Returns the function that writes to an item. If the form has several sets of items, such as one for each patient,
 * `targetData` identifies the set.
 */
export type SetValue = (targetData: string | undefined, id: string) => SetItemValue;

/**
 * The result of a screen that an item has opened, for example to select a city. `fieldName` is the id of the item, and
 * `__selectorSource` is the route name of that screen.
 */
export type ItemResult = { targetData?: string; fieldName?: string; __selectorSource?: string } & ItemFields;

/** Writes the result of another screen to the item. Returns true if the item has accepted the result. */
export type ScreenParamsHandler<Item = FormItem> = (
  setItem: SetItemValue,
  result: ItemResult,
  item: Item,
  /** Can also write to other items of the form. */
  setValue: SetValue,
  formData: FormItems,
) => boolean;

export type ItemComponent = ComponentType<AnyValue> & {
  __validator?: Validator<AnyValue>;
  __screenParamsHandler?: ScreenParamsHandler<AnyValue>;
};

export type PositionRef = RefObject<ComponentRef<typeof View> | null>;
export type ScrollRef = RefObject<ComponentRef<typeof ScrollView> | null>;

/**
 * Called with the ids of all invalid items, in the order in which the page shows them. For a nested form, `ownerID` is
 * the id of the outer item that contains the form.
 */
export type InvalidItemsReporting = (invalidIDs: string[], ownerID?: string) => void;

export type ItemProps<Item = FormItem, Shared = AnyValue> = {
  item: Item;
  setValue: SetValue;
  targetData?: string;
  /** All items of the form. Empty if `item` has no `component` and no functions that its field calls. */
  formData: FormItems;
  /** Returns the latest items of the form. In event handlers, use this instead of `formData`, which can be outdated. */
  getFormData: () => FormItems;
  /** Data that the form shares with its items. `undefined` for items that get an empty `formData`. */
  sharedData: Shared;
  tokenObject?: TokenObject;
  /** Returns the name of the route param in which the form expects the results of other screens. */
  sourceRequest: () => string;
  invalidItemsReporting?: InvalidItemsReporting;
  scrollRef?: ScrollRef;
  /** A ref to the item's `component`. The parent of the form gets all these refs from `FormHandle.refRetriever`. */
  ref?: Ref<AnyValue>;
  isPreview: boolean;
  isNotOptional: boolean;
  isFocused: boolean;
  onFocus: () => void;
  onBlur: () => void;
  /** Raises the item above its neighbours, for example while it shows a tooltip. Calls `onDone` after the render. */
  increaseZIndex: (isRaised: boolean, onDone?: () => void) => void;
  /** Accessibility props that connect the input with the error message above it. */
  errorAriaProps: object;
};

/** The props of a field that can also be used outside a form. There, the field only needs `item`. */
export type FieldProps<Item = FormItem> = { item: Item } & Partial<Omit<ItemProps, 'item'>>;

export type ItemType<Item> = {
  Field: ComponentType<ItemProps<Item>>;
  validator?: Validator<Item>;
  screenParamsHandler?: ScreenParamsHandler<Item>;
  /** Renders a read-only value. By default, the value is shown as text. */
  Preview?: ComponentType<ItemProps<Item>>;
};
