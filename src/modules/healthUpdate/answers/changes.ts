import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

import { HealthFormAnswerIDsV2 as Choices, HealthFormQuestionIDsV2 as IDs } from '../constants';
import type { Answers, TextEntry, Ticked } from './wire';

/**
 * What a parent has changed since the last save that arrived, by question: the answer before that, and those that have
 * been sent since.
 */
export type Changes = Map<string, HealthAnswer[]>;

type Entry = Ticked | TextEntry;

const noneIDs: unknown[] = [
  Choices.c4GoodDevelopment,
  Choices.c6NoDevelopmentRedFlags,
  Choices.c5NoFeedingConcerns,
  Choices.c7NoFeedingConcerns,
];

const entriesIn = (held?: HealthAnswer): Entry[] => (Array.isArray(held?.answer) ? held.answer : []);
const wordOf = (entry: Entry) => ('textValue' in entry ? entry.textValue.trim() : entry.id);
const holds = (held: HealthAnswer | undefined, entry: Entry) =>
  entriesIn(held).some((other) => wordOf(other) === wordOf(entry));

/** What the other parent has added to a list: it has never stood in this one. */
const addedTo = (newest: HealthAnswer | undefined, known: (HealthAnswer | undefined)[]) =>
  entriesIn(newest).filter((entry) => wordOf(entry) && !known.some((held) => holds(held, entry)));

/** A list keeps what either parent has added, and loses what either has taken out. */
function layOver(newest: HealthAnswer | undefined, here: HealthAnswer, earlier: HealthAnswer[]): HealthAnswer {
  const added = addedTo(newest, [here, ...earlier]);
  const own = entriesIn(here).filter((entry) => !wordOf(entry) || !holds(earlier[0], entry) || holds(newest, entry));
  if (!added.length) return own.length < entriesIn(here).length ? { ...here, answer: own } : here;

  const filled = own.filter(wordOf);
  const all = [...filled, ...added];
  const concerns = all.filter(({ id }) => !noneIDs.includes(id));
  return {
    answer: (concerns.length ? concerns : all).map((entry, id) => ('textValue' in entry ? { ...entry, id } : entry)),
    // It tells whether there is anything to list.
    extradata: (filled.length ? here : newest)?.extradata,
  };
}

/** The newest answers with what was changed here. What the form has answered by itself only fills gaps. */
export function withChanges(newest: Answers, here: Answers, changes: Changes): Answers {
  const changed = [...changes].map(([id, earlier]) => [id, layOver(newest[id], here[id] ?? {}, earlier)]);
  const answers: Answers = { ...here, ...newest, ...Object.fromEntries(changed) };
  // Whoever says "No" doesn't know of the allergies that the other parent has just added.
  const known = [here[IDs.allergies], ...(changes.get(IDs.allergies) ?? [])];
  const knowsAll = !addedTo(newest[IDs.allergies], known).length;
  return knowsAll ? answers : { ...answers, [IDs.hasAllergies]: newest[IDs.hasAllergies] ?? {} };
}
