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

/** One field of a form: what it asks, what it holds and what was found wrong with it. */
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

// biome-ignore lint/suspicious/noExplicitAny: the engine only passes it on; each form names the type where it reads it
export type FormDefined = any;

/** A function of an item's definition. Written as a method, so that it may name a narrower type for what it gets. */
export type ItemFunction<Given extends unknown[], Result> = { call(...given: Given): Result }['call'];

/** A setting that may follow the other items. */
type Rule<Value> = Value | ItemFunction<[item: FormItem, formData: FormItems, sharedData: FormDefined], Value>;

/** A setting that may be worked out whenever its item is drawn. */
export type Drawn<Value> = Value | ItemFunction<[props: ItemProps], Value>;

/** What items of every type have. */
export type ItemBase<Value = unknown> = {
  id: string;
  value?: Value | null;
  /** Not set: no verdict yet, so no error shows. A press on the form's button then counts it as missing. */
  valid?: boolean | null;
  /** "This is a required field" without one. */
  validatorErrorMessage?: string;
  validator?: ItemFunction<Parameters<Validator<ItemBase<Value>>>, ValidatorResult>;
  optional?: Rule<boolean>;
  /** A hidden item is checked all the same: make it optional while it is hidden. */
  visible?: boolean | null | ItemFunction<[FormItem, FormItems, form: { sharedData?: FormDefined }], unknown>;
  disabled?: boolean;
  isPreview?: boolean;
  /** Draws a "custom" item, and any item in a preview. */
  component?: ItemComponent;
  fieldStyle?: StyleProp<ViewStyle>;

  /** What is sent and saved in place of the value. */
  valueExtractor?: ItemFunction<[item: ItemBase<Value>], unknown>;
  /** The same by the name of one of the value's members. */
  valueKey?: string;
  /** What the form itself had filled in, before the draft. */
  given?: Value | null;
  /** Leaves the value out of the form's draft. */
  cacheSetting?: { disabled?: boolean };

  label?: Drawn<ReactNode>;
  showLabelArea?: boolean;
  /** The label's place stays empty until there is an error, which then stands there alone. */
  validatorMessageOnly?: boolean;

  /** Title and subtitle stand in the label's place. */
  useHeadingsLabel?: boolean;
  /** They stand over the label. */
  useBothLabel?: boolean;
  title?: Drawn<ReactNode>;
  subtitle?: Drawn<ReactNode>;
  headingsContainerStyle?: Rule<StyleProp<ViewStyle>>;
  headingsIcon?: ComponentType;
  tailIcon?: ComponentType;
  subheadingTextProps?: StyledTextProps;
  /** The headings show neither the required mark nor the error. */
  disableHeaderErrorMessage?: boolean;
};

/** `const { a, b, ...unsent } = items; unsent satisfies NoFields`: the compiler names a field that a body leaves out. */
export type NoFields = Readonly<Record<string, never>>;

/** Any fields of an item, its component's own included. */
export type ItemFields = Pick<ItemBase, 'valid' | 'validatorErrorMessage'> & Record<string, FormDefined>;

/** What a check found; its fields are merged into the item. */
export type ValidatorResult = ItemFields;

export type Validator<Item = FormItem, Shared = FormDefined> = (
  item: Item,
  /** The check that the item's type would have had. */
  standard: Validator<FormDefined> | undefined,
  formData: FormItems,
  sharedData: Shared,
) => ValidatorResult;

/** Writes a value, and further fields, into an item, which is then checked. */
export type SetItem = (value: unknown, fields?: ItemFields, skipCheck?: boolean) => void;

/** Which item of which of the host's forms is written. */
export type SetValue = (targetData: string | undefined, id: string) => SetItem;

/** What another screen leaves for one item of a form. */
export type ItemResult = { targetData?: string; fieldName?: string; __selectorSource?: string } & ItemFields;

/** True when it has taken the answer, which is then cleared. */
export type ScreenParamsHandler<Item = FormItem> = (
  write: SetItem,
  answer: ItemResult,
  item: Item,
  setValue: SetValue,
  formData: FormItems,
) => boolean;

export type ItemComponent = ComponentType<FormDefined> & {
  __validator?: Validator<FormDefined>;
  __screenParamsHandler?: ScreenParamsHandler<FormDefined>;
};

export type PositionRef = RefObject<ComponentRef<typeof View> | null>;
export type ScrollRef = RefObject<ComponentRef<typeof ScrollView> | null>;

/** The ids of the items that are not valid, in their order. A form within an item names that item. */
export type InvalidItemsReporting = (ids: string[], ownerID?: string) => void;

/** What the component of an item gets. */
export type ItemProps<Item = FormItem, Shared = FormDefined> = {
  item: Item;
  setValue: SetValue;
  targetData?: string;
  /** The other items as they were drawn. Only an item with a component or a function of its own gets them. */
  formData: FormItems;
  /** The same with all that was written since: for handlers. */
  getFormData: () => FormItems;
  sharedData: Shared;
  tokenObject?: TokenObject;
  /** The parameter of the screen in which the form expects answers. */
  sourceRequest: () => string;
  invalidItemsReporting?: InvalidItemsReporting;
  scrollRef?: ScrollRef;
  /** What the component puts here, its form finds with `refRetriever`. */
  ref?: Ref<FormDefined>;
  isPreview: boolean;
  isNotOptional: boolean;
  isFocused: boolean;
  onFocus: () => void;
  onBlur: () => void;
  /** Lifts the item over its neighbours. */
  increaseZIndex: (isLifted: boolean, then?: () => void) => void;
  /** For the control: ties it to the error that is shown over it. */
  errorTie: object;
};

/** The same for a field that can also stand alone on a screen. */
export type FieldProps<Item = FormItem> = { item: Item } & Partial<Omit<ItemProps, 'item'>>;

/** What there is to know about one type of item. */
export type ItemType<Item> = {
  Field: ComponentType<ItemProps<Item>>;
  validator?: Validator<Item>;
  screenParamsHandler?: ScreenParamsHandler<Item>;
  /** Draws the value where it can only be read; without one it stands there as a text. */
  Preview?: ComponentType<ItemProps<Item>>;
};
