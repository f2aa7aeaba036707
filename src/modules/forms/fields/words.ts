import type { Drawn, FieldProps, ItemProps } from '../types';

/** What a setting says now, be it a value or a function. */
export const drawn = <Value>(setting: Drawn<Value>, props: FieldProps): Value =>
  setting instanceof Function ? setting(props as ItemProps) : setting;

export function placeholderOf(props: FieldProps): string | undefined {
  const { placeholder } = props.item as { placeholder?: Drawn<string> };
  return drawn(placeholder, props);
}

/** What a screen reader calls the field. */
export function nameOf(props: FieldProps): string | undefined {
  const { label, title } = props.item;
  return [drawn(label, props), title].find((words) => typeof words === 'string') ?? placeholderOf(props)?.trim();
}
