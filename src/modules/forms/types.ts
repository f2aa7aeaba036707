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

/** Form items by their ids. */
export type FormItems = Readonly<Record<string, FormItem>>;

/** A value whose type only the individual form knows. */
// biome-ignore lint/suspicious/noExplicitAny: the engine only passes these values on, and each form declares their type
export type AnyValue = any;

/**
 * The type of a function in the definition of an item. Such a function may declare narrower parameter types than
 * `Args`, because TypeScript compares the parameters of methods less strictly.
 */
export type ItemFunction<Args extends unknown[], Result> = { method(...args: Args): Result }['method'];

/** A setting that can depend on the other items of the form. */
type FormDependent<Value> = Value | ItemFunction<[item: FormItem, formData: FormItems, sharedData: AnyValue], Value>;

/** A setting that is either a value or a function that returns the value. The function is called in each render. */
export type Resolvable<Value> = Value | ItemFunction<[props: ItemProps], Value>;

/** The fields that items of all types have. */
export type ItemBase<Value = unknown> = {
  id: string;
  value?: Value | null;
  /**
   * The result of the last validation. `null` and `undefined` mean that there is no result yet, so the item shows no
   * error. If there is still no result when the form is submitted, the item becomes invalid.
   */
  valid?: boolean | null;
  /** The default is "This is a required field". */
  validatorErrorMessage?: string;
  validator?: ItemFunction<Parameters<Validator<ItemBase<Value>>>, ValidatorResult>;
  optional?: FormDependent<boolean>;
  /** Hidden items are validated too, so a required item has to be optional while it is hidden. */
  visible?: boolean | null | ItemFunction<[FormItem, FormItems, form: { sharedData?: AnyValue }], unknown>;
  disabled?: boolean;
  /** Shows the value as read-only text. */
  isPreview?: boolean;
  /** Renders a "custom" item. Most items of other types only use it while they are read-only. */
  component?: ItemComponent;
  fieldStyle?: StyleProp<ViewStyle>;

  /** Returns what the form submits and saves instead of `value`. */
  valueExtractor?: ItemFunction<[item: ItemBase<Value>], unknown>;
  /** If `value` is an object, the form submits and saves only the property with this name. */
  valueKey?: string;
  /** The value that the form itself filled in, before it restored the draft. */
  prefilledValue?: Value | null;
  /** `disabled` keeps the value out of the form's draft. */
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
  /** Hides the required mark and the error message in the headings. */
  disableHeaderErrorMessage?: boolean;
};

/**
 * Makes the compiler report the items of a form that a request does not contain:
 *
 * `const { street, city, ...unsentItems } = items; unsentItems satisfies NoFields;`
 */
export type NoFields = Readonly<Record<string, never>>;

/** New values for fields of an item. Custom items can also have fields that only their `component` uses. */
export type ItemFields = Pick<ItemBase, 'valid' | 'validatorErrorMessage'> & Record<string, AnyValue>;

/** The fields that a validator changes in its item. */
export type ValidatorResult = ItemFields;

export type Validator<Item = FormItem, Shared = AnyValue> = (
  item: Item,
  /** The validator for items of this type. Only passed to the `validator` of an item, which can call it. */
  defaultValidator: Validator<AnyValue> | undefined,
  formData: FormItems,
  sharedData: Shared,
) => ValidatorResult;

/** Writes a value, and optionally other fields, to an item. Then validates the item. */
export type SetItemValue = (value: unknown, fields?: ItemFields, skipValidation?: boolean) => void;

/** Returns the function that writes to one item. `targetData` is explained in `FormComponentProps`. */
export type SetValue = (targetData: string | undefined, id: string) => SetItemValue;

/**
 * The result that another screen returns for one item of a form. `fieldName` is the id of the item, and
 * `__selectorSource` the name of the other screen's route.
 */
export type ItemResult = { targetData?: string; fieldName?: string; __selectorSource?: string } & ItemFields;

/**
 * Writes the result of another screen to the item that has opened this screen. Returns true if it has used the result.
 * The form then removes the result from the route params.
 */
export type ScreenParamsHandler<Item = FormItem> = (
  /** Writes to the item. */
  setItem: SetItemValue,
  result: ItemResult,
  item: Item,
  /** Gives access to the other items of the form. */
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
 * Reports the ids of all invalid items, in the order of the page. If the form is nested in an item of another form,
 * `ownerID` is the id of that item.
 */
export type InvalidItemsReporting = (invalidIDs: string[], ownerID?: string) => void;

/** The props of the component that renders an item. */
export type ItemProps<Item = FormItem, Shared = AnyValue> = {
  item: Item;
  setValue: SetValue;
  targetData?: string;
  /**
   * All items of the form at the time of this render. Only passed to items that have a `component` or a function among
   * their settings, because these can show values of other items. All others get an empty object, so that they don't
   * render again when another item changes.
   */
  formData: FormItems;
  /** Returns all items of the form, including changes since the last render. For event handlers. */
  getFormData: () => FormItems;
  /** Data that the form shares with its items. `undefined` for items that don't get `formData`. */
  sharedData: Shared;
  tokenObject?: TokenObject;
  /** Returns the name of the route param in which the form expects the results of other screens. */
  sourceRequest: () => string;
  invalidItemsReporting?: InvalidItemsReporting;
  scrollRef?: ScrollRef;
  /** The parent of the form gets the value of this ref from `refRetriever`. */
  ref?: Ref<AnyValue>;
  isPreview: boolean;
  isNotOptional: boolean;
  isFocused: boolean;
  onFocus: () => void;
  onBlur: () => void;
  /** Raises the item above its neighbours, for example while it shows a tooltip. Calls `onDone` after the render. */
  increaseZIndex: (isRaised: boolean, onDone?: () => void) => void;
  /** Accessibility props for the input. They connect it with the error message above it. */
  errorAriaProps: object;
};

/** The props of a field that also works outside a form. There, only `item` is required. */
export type FieldProps<Item = FormItem> = { item: Item } & Partial<Omit<ItemProps, 'item'>>;

/** How the form renders and validates items of one type. */
export type ItemType<Item> = {
  Field: ComponentType<ItemProps<Item>>;
  validator?: Validator<Item>;
  screenParamsHandler?: ScreenParamsHandler<Item>;
  /** Renders a read-only value. By default, the value is shown as text. */
  Preview?: ComponentType<ItemProps<Item>>;
};
