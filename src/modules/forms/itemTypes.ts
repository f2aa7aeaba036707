import type { FormDefined, FormItem, FormItemType, ItemType } from './types';

/** Every type of item that the forms know, one line each. Its code loads when a form first uses it. */
const types: Partial<Record<FormItemType, () => ItemType<FormDefined>>> = {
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

const typeOf = (type: FormItemType | undefined) => (type ? types[type]?.() : undefined);

const Nothing = () => null;

/** What draws an item. */
export function getRenderItem(item: FormItem, isPreview = false): ItemType<FormDefined>['Field'] {
  const { type = 'text', component = Nothing } = item;
  if (type === 'custom') return component;
  const found = isPreview ? (typeOf(type)?.Preview ?? typeOf('preview')?.Field) : typeOf(type)?.Field;
  return found ?? Nothing;
}

/** The check that comes with an item's type, or with its own component. */
export const standardValidator = ({ type, component }: FormItem) =>
  type === 'custom' ? component?.__validator : typeOf(type)?.validator;

/** What takes another screen's answer into the item. */
export const screenParamsHandlerOf = ({ type, component }: FormItem) =>
  component?.__screenParamsHandler ?? typeOf(type)?.screenParamsHandler;
