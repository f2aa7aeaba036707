import { HealthFormAnswerIDsV2 as ChoiceIDs, idsByVersion } from '../constants';
import type { AnswersById } from './answerFormats';
import type { AnswersBackup } from './answersBackup';

/**
 * The baby's parents can answer the same questionnaire on two phones, so a three-way merge combines their answers. All
 * answers in this file have the format of network requests, not the format of the store.
 */
type MergeInput = {
  localAnswers: AnswersById;
  /** The answers in the back end. */
  remoteAnswers: AnswersById;
  /** See `AnswersBackup`. */
  lastKnownRemoteAnswers: AnswersById[];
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

/** If both parents have changed one of these answers, the merged answer contains the lines of both parents. */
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

/** Returns the local answers that are possibly missing in the back end. */
export function getUnsavedChanges(localAnswers: AnswersById, lastKnownRemoteAnswers: AnswersById[]): AnswersById {
  const unsavedEntries = Object.entries(localAnswers).filter(([questionID, answer]) =>
    lastKnownRemoteAnswers.some((knownAnswers) => !isEqual(answer, knownAnswers[questionID])),
  );
  return Object.fromEntries(unsavedEntries);
}

export const getMainQuestionID = (questionID: string): string =>
  followUpQuestions[questionID]?.mainQuestionID ?? questionID;

function isFollowUpHidden(answers: AnswersById, questionID: string): boolean {
  const followUpQuestion = followUpQuestions[questionID];
  if (!followUpQuestion) return false;
  const mainAnswer = answers[followUpQuestion.mainQuestionID]?.answer;
  // Some allergies were saved without an answer to the main question, but must remain visible.
  if (mainAnswer === undefined) return false;
  return mainAnswer !== followUpQuestion.yesID;
}

/** Splits an answer into list items or lines of text. The answer to a hidden question counts as empty. */
function getEntries(answers: AnswersById, questionID: string): string[] {
  if (isFollowUpHidden(answers, questionID)) return [];
  const answer = answers[questionID]?.answer;
  const isTextQuestion = textQuestionIDs.includes(questionID);
  const listItems = Array.isArray(answer) ? answer : [];
  const entries = isTextQuestion ? String(answer ?? '').split('\n') : listItems;
  return entries.map((entry) => String(entry ?? '').trim()).filter(Boolean);
}

type EntriesMergeInput = {
  localEntries: string[];
  remoteEntries: string[];
  lastKnownRemoteLists: string[][];
};

/** Applies the other parent's additions and removals to the local entries. */
function mergeEntries({ localEntries, remoteEntries, lastKnownRemoteLists }: EntriesMergeInput): string[] {
  // After a failed request, several lists are possible. A change by the other parent differs from all of them.
  const isChangedByOtherParent = (entry: string) =>
    lastKnownRemoteLists.every((list) => list.includes(entry) !== remoteEntries.includes(entry));
  const entriesOnlyHere = localEntries.filter((entry) => !remoteEntries.includes(entry));
  const entriesOnlyInBackEnd = remoteEntries.filter((entry) => !localEntries.includes(entry));
  const removedEntries = entriesOnlyHere.filter(isChangedByOtherParent);
  const addedEntries = entriesOnlyInBackEnd.filter(isChangedByOtherParent);
  const remainingEntries = localEntries.filter((entry) => !removedEntries.includes(entry));
  const mergedEntries = [...remainingEntries, ...addedEntries];
  // If one parent has selected a concern, drop the "None" of the other parent.
  const entriesWithoutNone = mergedEntries.filter((entry) => !noneChoiceIDs.includes(entry));
  return entriesWithoutNone.length ? entriesWithoutNone : mergedEntries;
}

/** Prefers unsaved changes on this phone, then answers in the back end, then the other answers on this phone. */
export function mergeAnswers({ localAnswers, remoteAnswers, lastKnownRemoteAnswers }: MergeInput): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, lastKnownRemoteAnswers);
  const mergedAnswers = { ...localAnswers, ...remoteAnswers, ...unsavedChanges };
  // Merge lists and texts. For other answers, `getEntries` returns an empty list, so they don't change.
  for (const questionID of Object.keys(mergedAnswers)) {
    const mainQuestionID = getMainQuestionID(questionID);
    const isChangedLocally = questionID in unsavedChanges || mainQuestionID in unsavedChanges;
    if (!isChangedLocally) continue;

    const localEntries = getEntries(localAnswers, questionID);
    const mergedEntries = mergeEntries({
      localEntries,
      remoteEntries: getEntries(remoteAnswers, questionID),
      lastKnownRemoteLists: lastKnownRemoteAnswers.map((knownAnswers) => getEntries(knownAnswers, questionID)),
    });
    if (!isEqual(mergedEntries, localEntries)) {
      // `extradata` can contain the "Yes" or "No" above a list. Take it from the parent whose entries remain.
      const hasLocalEntry = mergedEntries.some((entry) => localEntries.includes(entry));
      const extradataSource = hasLocalEntry ? localAnswers : remoteAnswers;
      const extradata = extradataSource[questionID]?.extradata;
      const isTextQuestion = textQuestionIDs.includes(questionID);
      const answer = isTextQuestion ? mergedEntries.join('\n') : mergedEntries;
      mergedAnswers[questionID] = { answer, extradata };
    }
    // A "No" to the main question would hide the merged entries, so change it to "Yes".
    if (mergedEntries.length && isFollowUpHidden(mergedAnswers, questionID)) {
      mergedAnswers[mainQuestionID] = { answer: followUpQuestions[questionID]?.yesID };
    }
  }
  return mergedAnswers;
}

/**
 * Returns `remoteAnswers` with the unsaved changes from the backup. If both contain a change to the same answer, lists
 * and texts are merged, and other answers come from `remoteAnswers`.
 */
export function mergeBackup(
  remoteAnswers: AnswersById,
  { localAnswers, lastKnownRemoteAnswers }: AnswersBackup,
): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, lastKnownRemoteAnswers);
  const isListOrText = (questionID: string) =>
    textQuestionIDs.includes(questionID) || Array.isArray(localAnswers[questionID]?.answer);
  const isChangedRemotely = (questionID: string) =>
    lastKnownRemoteAnswers.every(
      (knownAnswers) => !isEqual(remoteAnswers[questionID]?.answer, knownAnswers[questionID]?.answer),
    );
  const shouldRestore = (questionID: string) => {
    const isMissingRemotely = !(questionID in remoteAnswers);
    if (isMissingRemotely) return questionID in unsavedChanges;
    // Restore a list or text even if it has changed in the back end, because `mergeAnswers` combines both versions.
    if (isListOrText(questionID)) return true;
    return !isChangedRemotely(questionID);
  };
  const answersToRestore = Object.fromEntries(
    Object.entries(localAnswers).filter(([questionID]) => shouldRestore(questionID)),
  );
  return mergeAnswers({ localAnswers: answersToRestore, remoteAnswers, lastKnownRemoteAnswers });
}
