import type { FieldNames, FieldValue, ListItem, SchemaValue } from '../../responseTypes.ts';

/** Removes fields from a response, or from an object or a list within a response. */
export type ResponseFilter = (response: unknown) => unknown;

/** The type of the objects in a list, or the type of a single object. */
type ObjectIn<Value> = Value extends readonly unknown[]
  ? ObjectIn<ListItem<Value>>
  : Value extends object
    ? Value
    : never;

/** The path of a field, such as "invites.doctorname". */
type FieldPath<Value> = {
  [Name in FieldNames<Value>]: Name | `${Name}.${FieldPath<ObjectIn<FieldValue<Value, Name>>>}`;
}[FieldNames<Value>];

type RemovedFields<Path> = {
  alwaysRemoved?: Path[];
  removedIfEmpty?: Path[];
};

/**
 * Creates a filter that removes fields from a response. The compiler checks that the schema contains these fields.
 * Example: `createFieldRemover<typeof invitesResponseSchema>({ alwaysRemoved: ['invites.doctorname'] })`.
 */
export const createFieldRemover =
  <Schema>({
    alwaysRemoved = [],
    removedIfEmpty = [],
  }: RemovedFields<FieldPath<ObjectIn<SchemaValue<Schema>>>>): ResponseFilter =>
  (response) => {
    let remainingResponse = response;
    for (const path of alwaysRemoved)
      remainingResponse = removeField(remainingResponse, path.split('.'), { onlyIfEmpty: false });
    for (const path of removedIfEmpty)
      remainingResponse = removeField(remainingResponse, path.split('.'), { onlyIfEmpty: true });
    return remainingResponse;
  };

/**
 * Returns a copy of the value without the field at this path. With `onlyIfEmpty`, only removes the field if it is
 * empty. If the value is a list, removes the field from each item.
 */
function removeField(value: unknown, path: string[], options: { onlyIfEmpty: boolean }): unknown {
  if (Array.isArray(value)) return value.map((item) => removeField(item, path, options));
  // The doctor directory's response contains search results as a JSON text.
  if (typeof value === 'string' && value.startsWith('{')) {
    return JSON.stringify(removeField(JSON.parse(value), path, options));
  }
  const [fieldName = '', ...remainingPath] = path;
  if (!value || typeof value !== 'object' || !(fieldName in value)) return value;

  const { [fieldName]: fieldValue, ...otherFields } = value as Record<string, unknown>;
  const isInnerField = remainingPath.length > 0;
  if (isInnerField) {
    const filteredValue = removeField(fieldValue, remainingPath, options);
    return { ...otherFields, [fieldName]: filteredValue };
  }
  const mustKeepField = options.onlyIfEmpty && !isEmpty(fieldValue);
  return mustKeepField ? value : otherFields;
}

const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.keys(value).length);

/**
 * Creates a filter that applies other filters to single fields of a response. If a field contains a list, its filter
 * runs for each item.
 */
export const minimizeFields =
  (
    filters: Record<string, ResponseFilter>,
    { removedIfEmpty = [] }: { removedIfEmpty?: string[] } = {},
  ): ResponseFilter =>
  (response) => {
    const filteredResponse = { ...(response as Record<string, unknown>) };
    for (const [field, filter] of Object.entries(filters)) {
      const value = filteredResponse[field];
      if (removedIfEmpty.includes(field) && isEmpty(value)) delete filteredResponse[field];
      else if (Array.isArray(value)) filteredResponse[field] = value.map(filter);
      else filteredResponse[field] = value && filter(value);
    }
    return filteredResponse;
  };
