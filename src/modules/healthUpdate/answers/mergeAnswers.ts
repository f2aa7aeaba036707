import { HealthFormAnswerIDsV2 as ChoiceIDs, idsByVersion } from '../constants';
import type { AnswersById } from './answerFormats';
import type { AnswersBackup } from './answersBackup';

/**
 * Both parents can answer the same questionnaire at the same time, on different phones. A three-way merge combines
 * their answers. All answers in this file are API answers, which means that they have the format of network requests.
 */
type MergeInput = {
  /** The answers on this phone. */
  localAnswers: AnswersById;
  /** The newest answers in the back end. They can contain changes of the other parent. */
  remoteAnswers: AnswersById;
  /**
   * All sets of answers that the back end may have contained before the local changes. The first set contains the
   * answers that were last fetched or saved. Each failed save adds a set, because the back end may have saved these
   * answers despite the error.
   */
  possibleBaseAnswers: AnswersById[];
};

const { 1: idsV1, 2: idsV2 } = idsByVersion;

/** Questions that are only asked if the answer to their main question is "Yes", by question id. */
const followUpQuestions: Record<string, { mainQuestionID: string; yesID: string }> = {
  [idsV1.questionIDs.typicalFood]: {
    mainQuestionID: idsV1.questionIDs.isEatingSolids,
    yesID: idsV1.answerIDs.yesSolids,
  },
  [idsV2.questionIDs.typicalFood]: {
    mainQuestionID: idsV2.questionIDs.isEatingSolids,
    yesID: idsV2.answerIDs.yesSolids,
  },
  [idsV2.questionIDs.allergies]: { mainQuestionID: idsV2.questionIDs.hasAllergies, yesID: ChoiceIDs.c1YesAllergies },
  [idsV2.questionIDs.specifyLearningConcerns]: {
    mainQuestionID: idsV2.questionIDs.hasLearningConcerns,
    yesID: ChoiceIDs.c1YesLearningConcerns,
  },
};

/** Questions whose answer is a text. Each line of the text is merged like an item of a list. */
const textQuestionIDs: string[] = [
  ...[idsV1, idsV2].flatMap(({ questionIDs: { typicalFood, otherSymptoms, specificConcerns } }) => [
    typicalFood,
    otherSymptoms,
    specificConcerns,
  ]),
  idsV2.questionIDs.otherFeedingConcerns,
  idsV2.questionIDs.otherConcernsSinceLastVisit,
  idsV2.questionIDs.specifyLearningConcerns,
];

const noConcernsIDs: string[] = [
  ChoiceIDs.c4GoodDevelopment,
  ChoiceIDs.c6NoDevelopmentRedFlags,
  ChoiceIDs.c5NoFeedingConcerns,
  ChoiceIDs.c7NoFeedingConcerns,
];

const isEqual = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

export const getChangedAnswers = (answers: AnswersById, previousAnswers: AnswersById): AnswersById =>
  Object.fromEntries(
    Object.entries(answers).filter(([questionID, answer]) => !isEqual(answer, previousAnswers[questionID])),
  );

/** Returns the answers that the parent has changed on this phone, and that the back end may not have yet. */
export function getLocalChanges(localAnswers: AnswersById, possibleBaseAnswers: AnswersById[]): AnswersById {
  const localChanges = Object.entries(localAnswers).filter(([questionID, answer]) =>
    possibleBaseAnswers.some((baseAnswers) => !isEqual(answer, baseAnswers[questionID])),
  );
  return Object.fromEntries(localChanges);
}

/** Returns the main question of a follow-up question. Any other question is its own main question. */
export const getMainQuestionID = (questionID: string): string =>
  followUpQuestions[questionID]?.mainQuestionID ?? questionID;

/** Whether the main question of a follow-up question has been answered with anything other than "Yes". */
function isMainAnswerNo(answers: AnswersById, questionID: string): boolean {
  const { mainQuestionID = '', yesID } = followUpQuestions[questionID] ?? {};
  const mainAnswer = answers[mainQuestionID]?.answer;
  return mainAnswer !== undefined && mainAnswer !== yesID;
}

/**
 * Returns the items of a list or the lines of a text. Returns no entries if the answer to the main question is "No".
 * The entries are then hidden, and only kept in case the parent selects "Yes" again.
 */
function getEntries(answers: AnswersById, questionID: string): string[] {
  if (isMainAnswerNo(answers, questionID)) return [];
  const answer = answers[questionID]?.answer;
  const isTextQuestion = textQuestionIDs.includes(questionID);
  const listItems = Array.isArray(answer) ? answer : [];
  const entries = isTextQuestion ? String(answer ?? '').split('\n') : listItems;
  return entries.map((entry) => String(entry ?? '').trim()).filter(Boolean);
}

/** The entries of one question, in the same sets of answers as in `MergeInput`. */
type EntriesMergeInput = { localEntries: string[]; remoteEntries: string[]; possibleBaseEntries: string[][] };

/** Applies the entries that the parent has added or removed on this phone to the entries of the back end. */
function mergeEntries({ localEntries, remoteEntries, possibleBaseEntries }: EntriesMergeInput): string[] {
  // An entry that was removed and then added again counts as added, because the back end may have saved the removal.
  const isAddedLocally = (entry: string) => possibleBaseEntries.some((baseEntries) => !baseEntries.includes(entry));
  const isRemovedLocally = (entry: string) => possibleBaseEntries.some((baseEntries) => baseEntries.includes(entry));
  const keptLocalEntries = localEntries.filter((entry) => remoteEntries.includes(entry) || isAddedLocally(entry));
  const newRemoteEntries = remoteEntries.filter((entry) => !localEntries.includes(entry) && !isRemovedLocally(entry));
  const mergedEntries = [...keptLocalEntries, ...newRemoteEntries];
  // If one parent has selected a concern, drop the "None" of the other parent.
  const concerns = mergedEntries.filter((entry) => !noConcernsIDs.includes(entry));
  return concerns.length ? concerns : mergedEntries;
}

/**
 * Merges the changes on this phone into the answers of the back end. An unchanged local answer is only used if the back
 * end has no answer to the question.
 */
export function mergeAnswers({ localAnswers, remoteAnswers, possibleBaseAnswers }: MergeInput): AnswersById {
  const localChanges = getLocalChanges(localAnswers, possibleBaseAnswers);
  const mergedAnswers = { ...localAnswers, ...remoteAnswers, ...localChanges };
  // Lists and texts consist of entries, so merge their entries to keep the changes of both parents. Other answers have
  // no entries, so the loop doesn't change them.
  for (const questionID of Object.keys(mergedAnswers)) {
    const mainQuestionID = getMainQuestionID(questionID);
    const isChangedLocally = questionID in localChanges || mainQuestionID in localChanges;
    if (!isChangedLocally) continue;

    const localEntries = getEntries(localAnswers, questionID);
    const mergedEntries = mergeEntries({
      localEntries,
      remoteEntries: getEntries(remoteAnswers, questionID),
      possibleBaseEntries: possibleBaseAnswers.map((baseAnswers) => getEntries(baseAnswers, questionID)),
    });
    if (!isEqual(mergedEntries, localEntries)) {
      // `extradata` can contain a "Yes" or "No", and "No" would contradict a list with entries. So use the local
      // `extradata` if a local entry remains, and otherwise the `extradata` of the back end.
      const hasLocalEntry = mergedEntries.some((entry) => localEntries.includes(entry));
      const { extradata } = (hasLocalEntry ? localAnswers : remoteAnswers)[questionID] ?? {};
      const isTextQuestion = textQuestionIDs.includes(questionID);
      const answer = isTextQuestion ? mergedEntries.join('\n') : mergedEntries;
      mergedAnswers[questionID] = { answer, extradata };
    }
    // One parent has answered "No" without knowing the entries of the other parent. So change the answer to "Yes".
    if (mergedEntries.length && isMainAnswerNo(mergedAnswers, questionID)) {
      mergedAnswers[mainQuestionID] = { answer: followUpQuestions[questionID]?.yesID };
    }
  }
  return mergedAnswers;
}

/**
 * Restores answers that the parent changed before the app was closed. If the other parent has changed the same answer
 * since then, the newer answer of the other parent wins. Lists and texts are merged instead.
 */
export function mergeBackup(
  remoteAnswers: AnswersById,
  { localAnswers, possibleBaseAnswers }: AnswersBackup,
): AnswersById {
  const localChanges = getLocalChanges(localAnswers, possibleBaseAnswers);
  const hasEntries = (questionID: string) =>
    textQuestionIDs.includes(questionID) || Array.isArray(localAnswers[questionID]?.answer);
  const isChangedRemotely = (questionID: string) =>
    possibleBaseAnswers.every(
      (baseAnswers) => !isEqual(remoteAnswers[questionID]?.answer, baseAnswers[questionID]?.answer),
    );
  const shouldRestore = (questionID: string) => {
    const isMissingRemotely = !(questionID in remoteAnswers);
    if (isMissingRemotely) return questionID in localChanges;
    // `mergeAnswers` keeps the entries of both parents.
    if (hasEntries(questionID)) return true;
    return !isChangedRemotely(questionID);
  };
  const answersToRestore = Object.fromEntries(
    Object.entries(localAnswers).filter(([questionID]) => shouldRestore(questionID)),
  );
  return mergeAnswers({ localAnswers: answersToRestore, remoteAnswers, possibleBaseAnswers });
}
