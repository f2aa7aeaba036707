import { isRecord } from '@/core/values';

/**
 * Checks data from outside the app, such as a response. A schema is a function that returns the typed value, or
 * `undefined` if the input is invalid:
 *
 *   const doctorSchema = objectOf({ id, name: fallback(text, ''), clinics: listOf(text), fee: optional(number) });
 *   type Doctor = Infer<typeof doctorSchema>;
 */
export type Schema<Value> = (input: unknown) => Value | undefined;

export type Infer<AnySchema> = AnySchema extends Schema<infer Value> ? Value : never;

export const text: Schema<string> = (input) => (typeof input === 'string' ? input : undefined);

/** Also accepts a number in a string, such as "12.5". An empty string is invalid. */
export const number: Schema<number> = (input) => {
  const isNumericString = typeof input === 'string' && /^\s*-?\d+(\.\d+)?\s*$/.test(input);
  const value = isNumericString ? Number(input) : input;
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
};

/** An id, token or code. The value is always a string, even if the input is a number. */
export const id: Schema<string> = (input) => text(input) ?? number(input)?.toString();

/** Unlike `id`, keeps a number as a number. For values that the app sends to the back end again, unchanged. */
export const textOrNumber: Schema<string | number> = (input) => text(input) ?? number(input);

/** For permissions. Accepts only booleans, so no other value can grant a permission by mistake. */
export const strictFlag: Schema<boolean> = (input) => (typeof input === 'boolean' ? input : undefined);

/** A boolean. Also accepts 1 and 0, and the strings "true", "false", "1" and "0". */
export const flag: Schema<boolean> = (input) => {
  if (input === 'true' || number(input) === 1) return true;
  if (input === 'false' || number(input) === 0) return false;
  return strictFlag(input);
};

/**
 * A date as a string. Converts milliseconds, as a number or as a string with at least 9 digits, to an ISO string. All
 * other strings stay unchanged.
 */
export const instant: Schema<string> = (input) => {
  const isMilliseconds = typeof input === 'number' || /^-?\d{9,}$/.test(text(input) ?? '');
  if (!isMilliseconds) return text(input);
  return new Date(Number(input)).toJSON() ?? undefined;
};

/** Accepts everything except `null` and `undefined`. */
export const anything: Schema<unknown> = (input) => input ?? undefined;

export const oneOf =
  <const Value extends string | number>(...values: Value[]): Schema<Value> =>
  (input) =>
    values.find((value) => {
      const parsedInput = typeof value === 'number' ? number(input) : id(input);
      return value === parsedInput;
    });

/** Replaces a missing or invalid value. */
export const fallback =
  <Value, FallbackValue>(schema: Schema<Value>, fallbackValue: FallbackValue): Schema<Value | FallbackValue> =>
  (input) =>
    parseOrReport(schema, input) ?? fallbackValue;

/** Replaces a missing value or `null`. Unlike with `fallback`, an invalid value stays invalid. */
export const defaultIfMissing =
  <Value, DefaultValue>(schema: Schema<Value>, defaultValue: DefaultValue): Schema<Value | DefaultValue> =>
  (input) =>
    input == null ? defaultValue : schema(input);

/** Drops invalid items, so that the patient still sees the valid ones. */
export const listOf =
  <Item>(itemSchema: Schema<Item>): Schema<Item[]> =>
  (input) => {
    if (!Array.isArray(input)) return undefined;
    const items = input.map((itemInput) => parseOrReport(itemSchema, itemInput));
    return items.filter((item) => item !== undefined);
  };

/**
 * An object whose keys aren't known in advance, such as ids. Drops invalid values. Accepts an empty list as an empty
 * object, because the back end may send that.
 */
export const dictionaryOf =
  <Value>(valueSchema: Schema<Value>): Schema<Record<string, Value>> =>
  (input) => {
    if (Array.isArray(input) && !input.length) return {};
    if (!isRecord(input)) return undefined;
    const entries = Object.entries(input).map(([key, value]) => [key, parseOrReport(valueSchema, value)] as const);
    const validEntries = entries.filter(([, value]) => value !== undefined);
    return Object.fromEntries(validEntries) as Record<string, Value>;
  };

type OptionalSchema<Value> = Schema<Value> & { isOptional: true };

/** For a field of `objectOf` that can be missing. An invalid value counts as missing. */
export const optional = <Value>(schema: Schema<Value>): OptionalSchema<Value> =>
  Object.assign((input: unknown) => parseOrReport(schema, input), { isOptional: true } as const);

type FieldSchemas = Record<string, Schema<unknown>>;
type OptionalFieldNames<Fields extends FieldSchemas> = {
  [Name in keyof Fields]: Fields[Name] extends OptionalSchema<unknown> ? Name : never;
}[keyof Fields];
type ParsedObject<Fields extends FieldSchemas> = {
  [Name in Exclude<keyof Fields, OptionalFieldNames<Fields>>]: Infer<Fields[Name]>;
} & {
  [Name in OptionalFieldNames<Fields>]?: Infer<Fields[Name]>;
};

/** Keeps fields that have no schema, because some objects are sent back to the back end unchanged. */
export const objectOf =
  <Fields extends FieldSchemas>(
    fields: Fields,
  ): Schema<{ [Name in keyof ParsedObject<Fields>]: ParsedObject<Fields>[Name] }> =>
  (input) => {
    if (!isRecord(input)) return undefined;
    const parsedObject = { ...input };
    for (const [name, schema] of Object.entries(fields)) {
      const value = schema(input[name]);
      if (value !== undefined) parsedObject[name] = value;
      else if ('isOptional' in schema) delete parsedObject[name];
      else return undefined;
    }
    return parsedObject as ParsedObject<Fields>;
  };

/** Called with the field names of each invalid object: "id, name". Only set while `parseAndListInvalidObjects` runs. */
let reportInvalidObject: ((fieldNames: string) => void) | undefined;

/** Returns `undefined` if the input is invalid. Reports the field names of an invalid object. */
function parseOrReport<Value>(schema: Schema<Value>, input: unknown): Value | undefined {
  const value = schema(input);
  if (value === undefined && isRecord(input)) {
    const fieldNames = Object.keys(input);
    if (fieldNames.length) reportInvalidObject?.(fieldNames.join(', '));
  }
  return value;
}

/** The parsed value doesn't contain invalid objects. `invalidObjects` lists all field names of each one: "id, name". */
export function parseAndListInvalidObjects<Value>(schema: Schema<Value>, input: unknown) {
  const invalidObjects = new Set<string>();
  reportInvalidObject = (fieldNames) => invalidObjects.add(fieldNames);
  try {
    // For each invalid object inside the input, the schema calls `reportInvalidObject`.
    const value = schema(input);
    return { value, invalidObjects: [...invalidObjects] };
  } finally {
    reportInvalidObject = undefined;
  }
}
