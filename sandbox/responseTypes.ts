// Compares the types of the sandbox's responses with the types that the app reads. If a field is renamed on one side
// only, the type check fails. The sandbox imports only types from the app:
// `import type { inviteSchema } from '@/modules/appointments/schemas'`.

/** The type of the values that a schema accepts. If `Schema` is not a schema but already such a type, returns it. */
export type SchemaValue<Schema> = Schema extends (input: unknown) => infer Value ? NonNullable<Value> : Schema;

export type FieldNames<Value> = Value extends unknown ? keyof Value & string : never;
export type FieldValue<Value, Name> = NonNullable<Value extends unknown ? Value[Name & keyof Value] : never>;
export type ListItem<List> = List extends readonly (infer Item)[] ? NonNullable<Item> : never;

/** Widens a literal type: 'new' becomes string. */
type Widen<Value> = Value extends string
  ? string
  : Value extends number
    ? number
    : Value extends boolean
      ? boolean
      : Value;

/** The paths of response fields that the app doesn't read, or reads as another type. */
type UnreadPaths<Response, Read, Ignored, Path extends string = ''> = [Read] extends [never]
  ? Path
  : [FieldNames<Read>] extends [never]
    ? never
    : Response extends readonly unknown[]
      ? UnreadPaths<ListItem<Response>, ListItem<Read>, Ignored, Path>
      : Response extends object
        ? UnreadPathsByField<Response, Read, Ignored, Path>[Exclude<FieldNames<Response>, Ignored>]
        : Response extends Widen<Read>
          ? never
          : Path;

type UnreadPathsByField<Response, Read, Ignored, Path extends string> = {
  [Name in FieldNames<Response>]: UnreadPaths<
    FieldValue<Response, Name>,
    FieldValue<Read, Name>,
    Ignored,
    `${Path}.${Name}`
  >;
};

/**
 * Makes the compiler report the names of the wrong fields. `ErrorName`, such as "theAppMisses", is part of the error
 * message.
 */
type ErrorIfAny<WrongFields, ErrorName extends string> = [WrongFields] extends [never]
  ? unknown
  : Record<ErrorName, WrongFields>;

/**
 * Returns the response unchanged. The compiler checks that the app's schema contains each field of the response, and
 * that both have the same type. `Unread` names fields that the real back end also sends, although the app doesn't read
 * them.
 *
 * Example: `checkResponseType<typeof inviteSchema>()({ … })`. There are two calls, because TypeScript infers
 * either all types of a call or none.
 */
export const checkResponseType =
  <Schema, Unread extends string = never>() =>
  <Response>(
    response: Response & NoInfer<ErrorIfAny<UnreadPaths<Response, SchemaValue<Schema>, Unread>, 'theAppDoesNotRead'>>,
  ): Response =>
    response;

/**
 * Returns the response unchanged. The compiler checks that the response has every field that the app reads, except for
 * the fields in `Unsent`.
 */
export const requireAllFields =
  <Schema, Unsent extends string = never>() =>
  <Response>(
    response: Response &
      NoInfer<ErrorIfAny<Exclude<FieldNames<SchemaValue<Schema>>, FieldNames<Response> | Unsent>, 'theAppMisses'>>,
  ): Response =>
    response;
