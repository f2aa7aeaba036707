import type { FieldProps } from '../types';

export const placeholderOf = (props: FieldProps) => {
  const { placeholder } = props.item;
  return typeof placeholder === 'function' ? placeholder(props) : placeholder;
};

/** What a screen reader calls the field. */
export const nameOf = (props: FieldProps) => {
  const { label } = props.item;
  return typeof label === 'string' ? label : placeholderOf(props)?.trim();
};
