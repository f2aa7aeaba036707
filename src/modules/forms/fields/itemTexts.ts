import type { FieldProps, ItemProps, Resolvable } from '../types';

export const resolveSetting = <Value>(setting: Resolvable<Value>, props: FieldProps): Value =>
  setting instanceof Function ? setting(props as ItemProps) : setting;

export function getPlaceholder(props: FieldProps): string | undefined {
  const { placeholder } = props.item as { placeholder?: Resolvable<string> };
  return resolveSetting(placeholder, props);
}

export function getAccessibleName(props: FieldProps): string | undefined {
  const { label, title } = props.item;
  const possibleNames = [resolveSetting(label, props), title];
  return possibleNames.find((name) => typeof name === 'string') ?? getPlaceholder(props)?.trim();
}
