import type { Drawn, FieldProps, ItemProps } from '../types';

/** What a setting says now, be it a value or a function. */
export const drawn = <Value>(setting: Drawn<Value>, props: FieldProps): Value =>
  setting instanceof Function ? setting(props as ItemProps) : setting;

export const placeholderOf = (props: FieldProps): string | undefined =>
  'placeholder' in props.item ? drawn<string | undefined>(props.item.placeholder, props) : undefined;

/** What a screen reader calls the field. */
export function nameOf(props: FieldProps): string | undefined {
  const { label, title } = props.item;
  return [drawn(label, props), title].find((words) => typeof words === 'string') ?? placeholderOf(props)?.trim();
}
