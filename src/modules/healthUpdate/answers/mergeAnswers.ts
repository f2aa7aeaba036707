import { HealthFormAnswerIDsV2 as ChoiceIDs, idsByVersion } from '../constants';
import type { AnswersById } from './answerFormats';
import type { AnswersBackup } from './answersBackup';

/**
 * Both parents can answer the same questionnaire at the same time, on different phones. A three-way merge combines
 * their answers. All answers in this file are API answers, which means that they have the format of network requests.
 */
type MergeInput = {
  localAnswers: AnswersById;
  /** The newest answers in the back end. They can contain changes of the other parent. */
  remoteAnswers: AnswersById;
  /**
   * The sets of answers that the back end may have contained after the last request of this phone. The first set
   * contains the answers that were last fetched or saved. Each failed save adds a set, because the back end may have
   * saved these answers despite the error.
   */
  possiblySavedAnswerSets: AnswersById[];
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

/** The choices that mean "None". */
const noneChoiceIDs: string[] = [
  ChoiceIDs.c4GoodDevelopment,
  ChoiceIDs.c6NoDevelopmentRedFlags,
  ChoiceIDs.c5NoFeedingConcerns,
  ChoiceIDs.c7NoFeedingConcerns,
];

const isEqual = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

export function getChangedAnswers(answers: AnswersById, previousAnswers: AnswersById): AnswersById {
  const changedEntries = Object.entries(answers).filter(
    ([questionID, answer]) => !isEqual(answer, previousAnswers[questionID]),
  );
  return Object.fromEntries(changedEntries);
}

/** Returns the answers that the parent has changed on this phone, and that the back end may not have yet. */
export function getUnsavedChanges(localAnswers: AnswersById, possiblySavedAnswerSets: AnswersById[]): AnswersById {
  const unsavedEntries = Object.entries(localAnswers).filter(([questionID, answer]) =>
    possiblySavedAnswerSets.some((answerSet) => !isEqual(answer, answerSet[questionID])),
  );
  return Object.fromEntries(unsavedEntries);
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

type EntriesMergeInput = {
  localEntries: string[];
  remoteEntries: string[];
  /** The entries of the question in each set of `possiblySavedAnswerSets`. */
  possiblySavedEntryLists: string[][];
};

/** Applies the entries that the parent has added or removed on this phone to the entries of the back end. */
function mergeEntries({ localEntries, remoteEntries, possiblySavedEntryLists }: EntriesMergeInput): string[] {
  const keptLocalEntries = localEntries.filter((entry) => {
    if (remoteEntries.includes(entry)) return true;
    // Keep an entry that was added on this phone. An entry that was removed and then added again counts as added,
    // because the back end may have saved the removal.
    return possiblySavedEntryLists.some((savedEntries) => !savedEntries.includes(entry));
  });
  const newRemoteEntries = remoteEntries.filter((entry) => {
    if (localEntries.includes(entry)) return false;
    // This phone doesn't have the entry. If it had the entry before, this parent has removed it.
    const wasRemovedLocally = possiblySavedEntryLists.some((savedEntries) => savedEntries.includes(entry));
    return !wasRemovedLocally;
  });
  const mergedEntries = [...keptLocalEntries, ...newRemoteEntries];
  // If one parent has selected a concern, drop the "None" of the other parent.
  const entriesWithoutNone = mergedEntries.filter((entry) => !noneChoiceIDs.includes(entry));
  return entriesWithoutNone.length ? entriesWithoutNone : mergedEntries;
}

/**
 * Merges the changes on this phone into the answers of the back end. An unchanged local answer is only used if the back
 * end has no answer to the question.
 */
export function mergeAnswers({ localAnswers, remoteAnswers, possiblySavedAnswerSets }: MergeInput): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, possiblySavedAnswerSets);
  const mergedAnswers = { ...localAnswers, ...remoteAnswers, ...unsavedChanges };
  // Merge lists item by item, and texts line by line, to keep the changes of both parents. The loop doesn't change
  // other answers, because `getEntries` returns an empty list for them.
  for (const questionID of Object.keys(mergedAnswers)) {
    const mainQuestionID = getMainQuestionID(questionID);
    const isChangedLocally = questionID in unsavedChanges || mainQuestionID in unsavedChanges;
    if (!isChangedLocally) continue;

    const localEntries = getEntries(localAnswers, questionID);
    const mergedEntries = mergeEntries({
      localEntries,
      remoteEntries: getEntries(remoteAnswers, questionID),
      possiblySavedEntryLists: possiblySavedAnswerSets.map((answerSet) => getEntries(answerSet, questionID)),
    });
    if (!isEqual(mergedEntries, localEntries)) {
      // `extradata` can contain the choice "Yes" or "No". If a local entry remains, the local choice is "Yes", which
      // matches the merged list.
      const hasLocalEntry = mergedEntries.some((entry) => localEntries.includes(entry));
      const extradataSource = hasLocalEntry ? localAnswers : remoteAnswers;
      const extradata = extradataSource[questionID]?.extradata;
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
  { localAnswers, possiblySavedAnswerSets }: AnswersBackup,
): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, possiblySavedAnswerSets);
  const hasEntries = (questionID: string) =>
    textQuestionIDs.includes(questionID) || Array.isArray(localAnswers[questionID]?.answer);
  const isChangedRemotely = (questionID: string) =>
    possiblySavedAnswerSets.every(
      (answerSet) => !isEqual(remoteAnswers[questionID]?.answer, answerSet[questionID]?.answer),
    );
  const shouldRestore = (questionID: string) => {
    const isMissingRemotely = !(questionID in remoteAnswers);
    if (isMissingRemotely) return questionID in unsavedChanges;
    // `mergeAnswers` keeps the entries of both parents.
    if (hasEntries(questionID)) return true;
    return !isChangedRemotely(questionID);
  };
  const answersToRestore = Object.fromEntries(
    Object.entries(localAnswers).filter(([questionID]) => shouldRestore(questionID)),
  );
  return mergeAnswers({ localAnswers: answersToRestore, remoteAnswers, possiblySavedAnswerSets });
}
