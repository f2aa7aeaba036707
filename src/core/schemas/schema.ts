import { isRecord } from '@/core/values';

/**
 * What a reply has to look like. A shape gives the value with its type, or undefined when it is something else:
 *
 *   const doctor = recordOf({ id, name: or(text, ''), clinics: or(listOf(clinic), []), fee: optional(number) });
 *   type Doctor = Shaped<typeof doctor>;
 */
export type Schema<Value> = (given: unknown) => Value | undefined;
export type Infer<Of> = Of extends Schema<infer Value> ? Value : never;

export const text: Schema<string> = (given) => (typeof given === 'string' ? given : undefined);

/** Takes "12.5" too; an empty text is no 0. */
export const number: Schema<number> = (given) => {
  const value = typeof given === 'string' && /^\s*-?\d+(\.\d+)?\s*$/.test(given) ? Number(given) : given;
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
};

/** An id, token or code: always a text, also where it came as a number. */
export const id: Schema<string> = (given) => text(given) ?? number(given)?.toString();

/** For what has to go back in the form in which it came. */
export const textOrNumber: Schema<string | number> = (given) => text(given) ?? number(given);

/** For what grants a right: only true is true. */
export const strictFlag: Schema<boolean> = (given) => (typeof given === 'boolean' ? given : undefined);

/** Takes 1 and 0 too, and all four as texts. */
export const flag: Schema<boolean> = (given) => {
  if (given === 'true' || number(given) === 1) return true;
  if (given === 'false' || number(given) === 0) return false;
  return strictFlag(given);
};

/** A text as it came; milliseconds become an ISO text. */
export const instant: Schema<string> = (given) => {
  const isMilliseconds = typeof given === 'number' || /^-?\d{9,}$/.test(text(given) ?? '');
  return isMilliseconds ? (new Date(Number(given)).toJSON() ?? undefined) : text(given);
};

export const anything: Schema<unknown> = (given) => given ?? undefined;

export const oneOf =
  <const Value extends string | number>(...values: Value[]): Schema<Value> =>
  (given) =>
    values.find((value) => value === (typeof value === 'number' ? number(given) : id(given)));

/** Whatever doesn't fit is replaced by this value. */
export const fallback =
  <Value, Otherwise>(shape: Schema<Value>, otherwise: Otherwise): Schema<Value | Otherwise> =>
  (given) =>
    readPart(shape, given) ?? otherwise;

/** The other value only for what is missing or null: what doesn't fit is no sign that there is none. */
export const withDefault =
  <Value, Otherwise>(shape: Schema<Value>, otherwise: Otherwise): Schema<Value | Otherwise> =>
  (given) =>
    given == null ? otherwise : shape(given);

/** An entry that doesn't fit is left out, so that one bad entry doesn't hide the others. */
export const listOf =
  <Value>(entry: Schema<Value>): Schema<Value[]> =>
  (given) =>
    Array.isArray(given)
      ? given.map((part) => readPart(entry, part)).filter((value) => value !== undefined)
      : undefined;

/** Values of one kind under names that only the server knows. An empty table may come as an empty list. */
export const dictionaryOf =
  <Value>(entry: Schema<Value>): Schema<Record<string, Value>> =>
  (given) => {
    if (Array.isArray(given) && !given.length) return {};
    if (!isRecord(given)) return;
    const entries = Object.entries(given).map(([key, value]) => [key, readPart(entry, value)] as const);
    return Object.fromEntries(entries.filter(([, value]) => value !== undefined)) as Record<string, Value>;
  };

type Optional<Value> = Schema<Value> & { isOptional: true };

/** A field that may be missing; one that doesn't fit counts as missing. */
export const optional = <Value>(shape: Schema<Value>): Optional<Value> =>
  Object.assign((given: unknown) => readPart(shape, given), { isOptional: true } as const);

type Fields = Record<string, Schema<unknown>>;
type OptionalNames<Of extends Fields> = {
  [Name in keyof Of]: Of[Name] extends Optional<unknown> ? Name : never;
}[keyof Of];
type Read<Of extends Fields> = { [Name in Exclude<keyof Of, OptionalNames<Of>>]: Infer<Of[Name]> } & {
  [Name in OptionalNames<Of>]?: Infer<Of[Name]>;
};

/** Fields that aren't named here stay in the record, since some are sent back as they came. */
export const objectOf =
  <Of extends Fields>(fields: Of): Schema<{ [Name in keyof Read<Of>]: Read<Of>[Name] }> =>
  (given) => {
    if (!isRecord(given)) return;
    const read = { ...given };
    for (const [name, shape] of Object.entries(fields)) {
      const value = shape(given[name]);
      if (value !== undefined) read[name] = value;
      else if ('isOptional' in shape) delete read[name];
      else return;
    }
    return read as Read<Of>;
  };

let dropped: Set<string> | undefined;

/** Reads what the whole can do without, and notes a record that is lost by that. */
function readPart<Value>(shape: Schema<Value>, given: unknown): Value | undefined {
  const value = shape(given);
  if (value === undefined && isRecord(given) && Object.keys(given).length) dropped?.add(Object.keys(given).join(', '));
  return value;
}

/** The value, and the field names of each kind of record that was left out of it. */
export function readNotingDrops<Value>(shape: Schema<Value>, given: unknown) {
  const drops = new Set<string>();
  dropped = drops;
  try {
    return { value: shape(given), drops: [...drops] };
  } finally {
    dropped = undefined;
  }
}
