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
  /** The back end may omit these fields even if they have a value. */
  alwaysRemoved?: Path[];
  /** The back end only omits these fields if they are empty. */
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

/** Applies `change` to an object, or to each object in a list. */
function changeObjects(value: unknown, change: (object: Record<string, unknown>) => object): unknown {
  if (Array.isArray(value)) return value.map((item) => changeObjects(item, change));
  // The doctor directory's response contains search results as a JSON text.
  const isJSONObject = typeof value === 'string' && value.startsWith('{');
  if (isJSONObject) return JSON.stringify(changeObjects(JSON.parse(value), change));
  const isObject = typeof value === 'object' && value !== null;
  return isObject ? change(value as Record<string, unknown>) : value;
}

/**
 * Returns a copy of an object without the field at this path, or a copy of a list whose objects lack the field. With
 * `onlyIfEmpty`, keeps the field unless it is empty.
 */
function removeField(value: unknown, path: string[], options: { onlyIfEmpty: boolean }): unknown {
  const [fieldName = '', ...remainingPath] = path;
  return changeObjects(value, (object) => {
    if (!(fieldName in object)) return object;
    const { [fieldName]: fieldValue, ...otherFields } = object;
    const isInnerField = remainingPath.length > 0;
    if (isInnerField) return { ...otherFields, [fieldName]: removeField(fieldValue, remainingPath, options) };
    const mustKeepField = options.onlyIfEmpty && !isEmpty(fieldValue);
    return mustKeepField ? object : otherFields;
  });
}

const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.keys(value).length);

/**
 * Creates a function that removes data from single fields of a response. `filters` contains the function that does this
 * for each field. If a field contains a list, the function is called for each item.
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
