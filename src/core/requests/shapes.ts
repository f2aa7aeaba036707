/**
 * What a reply has to look like. A shape gives the value with its type, or undefined when it is something else:
 *
 *   const doctor = recordOf({ id: text, name: or(text, ''), clinics: or(listOf(clinic), []), fee: optional(number) });
 *   type Doctor = Shaped<typeof doctor>;
 */
export type Shape<Value> = (given: unknown) => Value | undefined;
export type Shaped<Of> = Of extends Shape<infer Value> ? Value : never;

export const text: Shape<string> = (given) => (typeof given === 'string' ? given : undefined);
export const number: Shape<number> = (given) => (typeof given === 'number' ? given : undefined);
export const flag: Shape<boolean> = (given) => (typeof given === 'boolean' ? given : undefined);
/** For ids, which come in either form. */
export const textOrNumber: Shape<string | number> = (given) => text(given) ?? number(given);
export const anything: Shape<unknown> = (given) => given ?? undefined;

export const oneOf =
  <const Value extends string | number>(...values: Value[]): Shape<Value> =>
  (given) =>
    values.find((value) => value === given);

/** Whatever doesn't fit is replaced by this value. */
export const or =
  <Value, Otherwise>(shape: Shape<Value>, otherwise: Otherwise): Shape<Value | Otherwise> =>
  (given) =>
    shape(given) ?? otherwise;

/** An entry that doesn't fit is left out, so that one bad entry doesn't hide the others. */
export const listOf =
  <Value>(entry: Shape<Value>): Shape<Value[]> =>
  (given) =>
    Array.isArray(given) ? given.map(entry).filter((value) => value !== undefined) : undefined;

/** Values of one kind under names that only the server knows. */
export const tableOf =
  <Value>(entry: Shape<Value>): Shape<Record<string, Value>> =>
  (given) => {
    if (!isRecord(given)) return;
    const entries = Object.entries(given).map(([key, value]) => [key, entry(value)] as const);
    return Object.fromEntries(entries.filter(([, value]) => value !== undefined)) as Record<string, Value>;
  };

type Optional<Value> = Shape<Value> & { isOptional: true };

/** A field that may be missing; one that doesn't fit counts as missing. */
export const optional = <Value>(shape: Shape<Value>): Optional<Value> =>
  Object.assign((given: unknown) => shape(given), { isOptional: true } as const);

type Fields = Record<string, Shape<unknown>>;
type OptionalNames<Of extends Fields> = {
  [Name in keyof Of]: Of[Name] extends Optional<unknown> ? Name : never;
}[keyof Of];
type Read<Of extends Fields> = { [Name in Exclude<keyof Of, OptionalNames<Of>>]: Shaped<Of[Name]> } & {
  [Name in OptionalNames<Of>]?: Shaped<Of[Name]>;
};

/** Fields that aren't named here stay in the record, since some are sent back as they came. */
export const recordOf =
  <Of extends Fields>(fields: Of): Shape<{ [Name in keyof Read<Of>]: Read<Of>[Name] }> =>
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

const isRecord = (given: unknown): given is Record<string, unknown> =>
  typeof given === 'object' && given !== null && !Array.isArray(given);
