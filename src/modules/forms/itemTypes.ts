import type { AnyValue, FormItem, FormItemType, ItemType } from './types';

/** Loads the source code of an item type when a form uses the type for the first time. */
const itemTypeLoaders: Partial<Record<FormItemType, () => ItemType<AnyValue>>> = {
  text: () => require('./items/text').text,
  input: () => require('./items/input').input,
  email: () => require('./items/email').email,
  phoneNumber: () => require('./items/phoneNumber').phoneNumber,
  date: () => require('./items/date').date,
  options: () => require('./items/options').options,
  listBoxV3: () => require('./items/listBoxV3').listBoxV3,
  checkbox: () => require('./items/checkbox').checkbox,
  checkboxes: () => require('./items/checkboxes').checkboxes,
  radio: () => require('./items/radio').radio,
  selections: () => require('./items/selections').selections,
  preview: () => require('./items/preview').preview,
  filesV3: () => require('./items/filesV3').filesV3,
};

const getItemType = (type: FormItemType | undefined) => (type ? itemTypeLoaders[type]?.() : undefined);

const EmptyField = () => null;

export function getRenderItem(item: FormItem, isPreview = false): ItemType<AnyValue>['Field'] {
  const { type = 'text', component = EmptyField } = item;
  if (type === 'custom') return component;
  const itemType = getItemType(type);
  if (!isPreview) return itemType?.Field ?? EmptyField;
  return itemType?.Preview ?? getItemType('preview')?.Field ?? EmptyField;
}

export const getDefaultValidator = ({ type, component }: FormItem) =>
  type === 'custom' ? component?.__validator : getItemType(type)?.validator;

/**
 * Returns the function that writes the result of another screen, such as a selected city, to the item. The `component`
 * of an item can replace this function, even if the item's type isn't "custom".
 */
export const getScreenResultHandler = ({ type, component }: FormItem) =>
  component?.__screenParamsHandler ?? getItemType(type)?.screenParamsHandler;
