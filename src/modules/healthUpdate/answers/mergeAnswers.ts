import { HealthFormAnswerIDsV2 as ChoiceIDs, idsByVersion } from '../constants';
import type { AnswersById } from './answerFormats';
import type { AnswersBackup } from './answersBackup';

/**
 * Both parents can answer the same questionnaire on different phones, so a three-way merge combines their answers. All
 * answers in this file are API answers (see `AnswersById`).
 */
type MergeInput = {
  localAnswers: AnswersById;
  /** The answers in the back end. They can contain changes by the other parent. */
  remoteAnswers: AnswersById;
  /** See `AnswersBackup`. */
  possiblySavedSnapshots: AnswersById[];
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

/** The answers to these questions are merged line by line. */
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

/** Returns the answers on this phone that the back end may not have yet. */
export function getUnsavedChanges(localAnswers: AnswersById, possiblySavedSnapshots: AnswersById[]): AnswersById {
  const unsavedEntries = Object.entries(localAnswers).filter(([questionID, answer]) =>
    possiblySavedSnapshots.some((snapshot) => !isEqual(answer, snapshot[questionID])),
  );
  return Object.fromEntries(unsavedEntries);
}

export const getMainQuestionID = (questionID: string): string =>
  followUpQuestions[questionID]?.mainQuestionID ?? questionID;

function isFollowUpHidden(answers: AnswersById, questionID: string): boolean {
  const followUpQuestion = followUpQuestions[questionID];
  if (!followUpQuestion) return false;
  const mainAnswer = answers[followUpQuestion.mainQuestionID]?.answer;
  // Saved answers can contain allergies, but no main answer. The list of allergies is then visible.
  if (mainAnswer === undefined) return false;
  return mainAnswer !== followUpQuestion.yesID;
}

/** Ignores hidden answers, which are only kept in case the user shows the question again. */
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
  /** One list for each of the `possiblySavedSnapshots`. */
  possiblySavedLists: string[][];
};

/** Keeps what either parent has added, and leaves out what either parent has removed. */
function mergeEntries({ localEntries, remoteEntries, possiblySavedLists }: EntriesMergeInput): string[] {
  const wasCertainlySaved = (entry: string) => possiblySavedLists.every((list) => list.includes(entry));
  const wasPossiblySaved = (entry: string) => possiblySavedLists.some((list) => list.includes(entry));

  const keptLocalEntries = localEntries.filter((entry) => {
    const wasRemovedByOtherParent = wasCertainlySaved(entry) && !remoteEntries.includes(entry);
    return !wasRemovedByOtherParent;
  });
  const newRemoteEntries = remoteEntries.filter((entry) => {
    if (localEntries.includes(entry)) return false;
    // A saved entry is only missing here if the user has removed it.
    const wasRemovedHere = wasPossiblySaved(entry);
    return !wasRemovedHere;
  });
  const mergedEntries = [...keptLocalEntries, ...newRemoteEntries];
  // If one parent has selected a concern, drop the "None" of the other parent.
  const entriesWithoutNone = mergedEntries.filter((entry) => !noneChoiceIDs.includes(entry));
  return entriesWithoutNone.length ? entriesWithoutNone : mergedEntries;
}

/** An unchanged local answer is only used if the back end has no answer to the question. */
export function mergeAnswers({ localAnswers, remoteAnswers, possiblySavedSnapshots }: MergeInput): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, possiblySavedSnapshots);
  const mergedAnswers = { ...localAnswers, ...remoteAnswers, ...unsavedChanges };
  // Merge lists item by item, and texts line by line. For other answers, `getEntries` returns an empty list, so they
  // don't change.
  for (const questionID of Object.keys(mergedAnswers)) {
    const mainQuestionID = getMainQuestionID(questionID);
    const isChangedLocally = questionID in unsavedChanges || mainQuestionID in unsavedChanges;
    if (!isChangedLocally) continue;

    const localEntries = getEntries(localAnswers, questionID);
    const mergedEntries = mergeEntries({
      localEntries,
      remoteEntries: getEntries(remoteAnswers, questionID),
      possiblySavedLists: possiblySavedSnapshots.map((snapshot) => getEntries(snapshot, questionID)),
    });
    if (!isEqual(mergedEntries, localEntries)) {
      // `extradata` can contain "Yes" or "No". Use the local one if any local entry was kept.
      const hasLocalEntry = mergedEntries.some((entry) => localEntries.includes(entry));
      const extradataSource = hasLocalEntry ? localAnswers : remoteAnswers;
      const extradata = extradataSource[questionID]?.extradata;
      const isTextQuestion = textQuestionIDs.includes(questionID);
      const answer = isTextQuestion ? mergedEntries.join('\n') : mergedEntries;
      mergedAnswers[questionID] = { answer, extradata };
    }
    // If one parent has answered "No", but the other parent has added entries, change the answer to "Yes".
    if (mergedEntries.length && isFollowUpHidden(mergedAnswers, questionID)) {
      mergedAnswers[mainQuestionID] = { answer: followUpQuestions[questionID]?.yesID };
    }
  }
  return mergedAnswers;
}

/**
 * Lists and texts are merged with the changes by the other parent. For other answers, the other parent's change wins.
 */
export function mergeBackup(
  remoteAnswers: AnswersById,
  { localAnswers, possiblySavedSnapshots }: AnswersBackup,
): AnswersById {
  const unsavedChanges = getUnsavedChanges(localAnswers, possiblySavedSnapshots);
  const isListOrText = (questionID: string) =>
    textQuestionIDs.includes(questionID) || Array.isArray(localAnswers[questionID]?.answer);
  const isChangedRemotely = (questionID: string) =>
    possiblySavedSnapshots.every(
      (snapshot) => !isEqual(remoteAnswers[questionID]?.answer, snapshot[questionID]?.answer),
    );
  const shouldRestore = (questionID: string) => {
    const isMissingRemotely = !(questionID in remoteAnswers);
    if (isMissingRemotely) return questionID in unsavedChanges;
    // `mergeAnswers` merges lists and texts, so restoring them doesn't replace the changes of the other parent.
    if (isListOrText(questionID)) return true;
    return !isChangedRemotely(questionID);
  };
  const answersToRestore = Object.fromEntries(
    Object.entries(localAnswers).filter(([questionID]) => shouldRestore(questionID)),
  );
  return mergeAnswers({ localAnswers: answersToRestore, remoteAnswers, possiblySavedSnapshots });
}
