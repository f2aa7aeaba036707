import type { FieldNames, FieldValue, ListItem, SchemaValue } from '../../responseTypes.ts';

/** Removes fields from a response, or from an object or a list within a response. */
export type ResponseFilter = (response: unknown) => unknown;

/** The type of the objects in a list, or the type itself if it is no list. */
type ObjectIn<Value> = Value extends readonly unknown[]
  ? ObjectIn<ListItem<Value>>
  : Value extends object
    ? Value
    : never;

/** The path of a field, such as "invites.doctorname". It may end with a question mark. */
type FieldPath<Value> = {
  [Name in FieldNames<Value>]: Name | `${Name}?` | `${Name}.${FieldPath<ObjectIn<FieldValue<Value, Name>>>}`;
}[FieldNames<Value>];

/**
 * Creates a filter that removes these fields: `withoutFields<typeof invitesResponseSchema>('invites?', 'invites.doctorname')`.
 * A field with a question mark is only removed if it is empty. The compiler checks that the schema contains the fields.
 */
export const withoutFields =
  <Schema>(...fields: FieldPath<ObjectIn<SchemaValue<Schema>>>[]): ResponseFilter =>
  (response) =>
    fields.reduce<unknown>((remainingResponse, field) => {
      const path = field.replace('?', '').split('.');
      return removeField(remainingResponse, path, { onlyIfEmpty: field.endsWith('?') });
    }, response);

/** Removes the field with this path. If the value is a list, removes the field from each item. */
function removeField(value: unknown, path: string[], options: { onlyIfEmpty: boolean }): unknown {
  if (Array.isArray(value)) return value.map((item) => removeField(item, path, options));
  // The doctor directory returns the response of its search engine as a JSON text.
  if (typeof value === 'string' && value.startsWith('{')) {
    return JSON.stringify(removeField(JSON.parse(value), path, options));
  }
  const [name = '', ...remainingPath] = path;
  if (!value || typeof value !== 'object' || !(name in value)) return value;

  const { [name]: fieldValue, ...otherFields } = value as Record<string, unknown>;
  if (remainingPath.length) return { ...otherFields, [name]: removeField(fieldValue, remainingPath, options) };
  const isKept = options.onlyIfEmpty && !isEmpty(fieldValue);
  return isKept ? value : otherFields;
}

const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.keys(value).length);

/**
 * Creates a filter that applies other filters to single fields of a response. If a field contains a list, its filter runs for
 * each item. A field with a question mark is removed if it is empty.
 */
export const filterFields =
  (filters: Record<string, ResponseFilter>): ResponseFilter =>
  (response) => {
    const filteredResponse = { ...(response as Record<string, unknown>) };
    for (const [field, filter] of Object.entries(filters)) {
      const name = field.replace('?', '');
      const isRemovedIfEmpty = field.endsWith('?');
      const value = filteredResponse[name];
      if (isRemovedIfEmpty && isEmpty(value)) delete filteredResponse[name];
      else if (Array.isArray(value)) filteredResponse[name] = value.map(filter);
      else filteredResponse[name] = value && filter(value);
    }
    return filteredResponse;
  };
