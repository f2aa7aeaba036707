import { HealthFormAnswerIDsV2 as Choices, versions } from '../constants';
import type { Unsaved } from './unsaved';
import type { Answers } from './wire';

/**
 * Two parents can fill in one questionnaire at the same time. Here all answers are as they are sent, and `known` is what
 * this phone knows of the server's: the answers as they were last read or saved, then those whose saving has failed, since
 * they may have arrived.
 */

const [first, second] = [versions[1], versions[2]];

/** What is asked only after a "Yes" to another question. */
const details: Record<string, { question: string; yes: string }> = {
  [first.questionIDs.typicalFood]: { question: first.questionIDs.isEatingSolids, yes: first.answerIDs.yesSolids },
  [second.questionIDs.typicalFood]: { question: second.questionIDs.isEatingSolids, yes: second.answerIDs.yesSolids },
  [second.questionIDs.allergies]: { question: second.questionIDs.hasAllergies, yes: Choices.c1YesAllergies },
  [second.questionIDs.specifyLearningConcerns]: {
    question: second.questionIDs.hasLearningConcerns,
    yes: Choices.c1YesLearningConcerns,
  },
};

/** Each line counts by itself, like an entry of a list. */
const freeTexts: string[] = [
  ...[first, second].flatMap(({ questionIDs: { typicalFood, otherSymptoms, specificConcerns } }) => [
    typicalFood,
    otherSymptoms,
    specificConcerns,
  ]),
  second.questionIDs.otherFeedingConcerns,
  second.questionIDs.otherConcernsSinceLastVisit,
  second.questionIDs.specifyLearningConcerns,
];

const noneIDs: string[] = [
  Choices.c4GoodDevelopment,
  Choices.c6NoDevelopmentRedFlags,
  Choices.c5NoFeedingConcerns,
  Choices.c7NoFeedingConcerns,
];

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The answers that differ between the two. */
export const newIn = (answers: Answers, old: Answers): Answers =>
  Object.fromEntries(Object.entries(answers).filter(([id, answer]) => !isSame(answer, old[id])));

/** What the parent has changed here and the server may not have. */
export const changesIn = (here: Answers, known: Answers[]): Answers =>
  Object.assign({}, ...known.map((earlier) => newIn(here, earlier)));

/** What is asked only after a "Yes" changes together with that. */
export const questionOf = (id: string): string => details[id]?.question ?? id;

function isDenied(answers: Answers, id: string): boolean {
  const { question = '', yes } = details[id] ?? {};
  const said = answers[question]?.answer;
  return said !== undefined && said !== yes;
}

/** What is listed under a question; nothing after a "No", though the list is kept for another "Yes". */
function entriesIn(answers: Answers, id: string): string[] {
  if (isDenied(answers, id)) return [];
  const answer = answers[id]?.answer;
  const entries = freeTexts.includes(id) ? String(answer ?? '').split('\n') : Array.isArray(answer) ? answer : [];
  return entries.map((entry) => String(entry ?? '').trim()).filter(Boolean);
}

/**
 * An entry that was added or taken out here stands as it does here, and any other as the other parent has left it. Who puts
 * back what she took out has changed it, too: the save without it may have arrived.
 */
function join(theirs: string[], mine: string[], known: string[][]): string[] {
  const isChanged = (entry: string) => known.some((earlier) => earlier.includes(entry) !== mine.includes(entry));
  const kept = mine.filter((entry) => theirs.includes(entry) || isChanged(entry));
  const added = theirs.filter((entry) => !mine.includes(entry) && !isChanged(entry));
  const all = [...kept, ...added];
  const concerns = all.filter((entry) => !noneIDs.includes(entry));
  return concerns.length ? concerns : all;
}

/** The newest answers with what was changed here. What only the form has answered by itself fills gaps. */
export function withChanges(newest: Answers, here: Answers, known: Answers[]): Answers {
  const changes = changesIn(here, known);
  const answers = { ...here, ...newest, ...changes };
  for (const id of Object.keys(answers)) {
    const question = questionOf(id);
    if (!(id in changes || question in changes)) continue;
    const mine = entriesIn(here, id);
    const all = join(
      entriesIn(newest, id),
      mine,
      known.map((earlier) => entriesIn(earlier, id)),
    );
    if (!isSame(all, mine)) {
      // The extra data tells whether there is anything to list.
      const { extradata } = (all.some((entry) => mine.includes(entry)) ? here : newest)[id] ?? {};
      answers[id] = { answer: freeTexts.includes(id) ? all.join('\n') : all, extradata };
    }
    // Whoever said "No" didn't know of these.
    if (all.length && isDenied(answers, id)) answers[question] = { answer: details[id]?.yes };
  }
  return answers;
}

/**
 * The same for changes that are left from before the app ended. What the other parent has answered since is newer; only
 * a list takes both.
 */
export function withUnsaved(newest: Answers, { here, known }: Unsaved): Answers {
  const changes = changesIn(here, known);
  const isList = (id: string) => freeTexts.includes(id) || Array.isArray(here[id]?.answer);
  const isOutdated = (id: string) => known.every((earlier) => !isSame(newest[id]?.answer, earlier[id]?.answer));
  const lasting = Object.entries(here).filter(([id]) => (id in newest ? isList(id) || !isOutdated(id) : id in changes));
  return withChanges(newest, Object.fromEntries(lasting), known);
}
