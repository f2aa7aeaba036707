import type { EntryOf, Field, Names, SchemaValue } from '../../responseTypes.ts';

/** Takes out of an answer, or of a record or list in it, what may not come. */
export type ResponseFilter = (given: unknown) => unknown;

type InList<Of> = Of extends readonly unknown[] ? InList<EntryOf<Of>> : Of extends object ? Of : never;
type Paths<Of> = {
  [Name in Names<Of>]: Name | `${Name}?` | `${Name}.${Paths<InList<Field<Of, Name>>>}`;
}[Names<Of>];

/**
 * `lacking<typeof invitesResponseSchema>('invites?', 'invites.doctorname')`: these fields aren't sure to come. With a question mark
 * one comes if there is anything in it. The compiler knows the fields that the app reads.
 */
export const withoutFields =
  <Reply>(...fields: Paths<InList<SchemaValue<Reply>>>[]): ResponseFilter =>
  (given) =>
    fields.reduce<unknown>((left, field) => take(left, field.replace('?', '').split('.'), field.endsWith('?')), given);

function take(given: unknown, [name = '', ...deeper]: string[], isSureIfAny: boolean): unknown {
  if (Array.isArray(given)) return given.map((entry) => take(entry, [name, ...deeper], isSureIfAny));
  // The directory sends its search engine's answer as text.
  if (typeof given === 'string' && given.startsWith('{'))
    return JSON.stringify(take(JSON.parse(given), [name, ...deeper], isSureIfAny));
  if (!given || typeof given !== 'object' || !(name in given)) return given;
  const { [name]: value, ...others } = given as Record<string, unknown>;
  if (deeper.length) return { ...others, [name]: take(value, deeper, isSureIfAny) };
  return isSureIfAny && !isEmpty(value) ? given : others;
}

const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.keys(value).length);

/** Makes records in an answer, or those of its lists, spare by rules of their own. The question mark is that of `withoutFields`. */
export const filterFields =
  (rules: Record<string, ResponseFilter>): ResponseFilter =>
  (given) => {
    const answer = { ...(given as Record<string, unknown>) };
    for (const [field, spare] of Object.entries(rules)) {
      const name = field.replace('?', '');
      const value = answer[name];
      if (name !== field && isEmpty(value)) delete answer[name];
      else answer[name] = Array.isArray(value) ? value.map(spare) : value && spare(value);
    }
    return answer;
  };
