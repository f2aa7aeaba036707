import type { FormItem, FormItemType, ItemType } from './types';

/** Every type of item that the forms know, one line each. Its code loads when a form first uses it. */
const types: Partial<Record<FormItemType, () => ItemType>> = {
  text: () => require('./items/text').text,
  input: () => require('./items/input').input,
  email: () => require('./items/email').email,
  phoneNumber: () => require('./items/phoneNumber').phoneNumber,
  checkbox: () => require('./items/checkbox').checkbox,
  date: () => require('./items/date').date,
  preview: () => require('./items/preview').preview,
};

const typeOf = (type: FormItemType | undefined) => (type ? types[type]?.() : undefined);

const Nothing = () => null;

/** What draws an item. */
export function getRenderItem(item: FormItem, isPreview = false) {
  const { type = 'text', component = Nothing } = item;
  if (type === 'custom') return component;
  const found = isPreview ? (typeOf(type)?.Preview ?? typeOf('preview')?.Field) : typeOf(type)?.Field;
  return found ?? Nothing;
}

/** The check that comes with an item's type, or with its own component. */
export const standardValidator = ({ type, component }: FormItem) =>
  type === 'custom' ? component?.__validator : typeOf(type)?.validator;
