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
   * The answers that the back end may have contained before the local changes. The first version contains the answers
   * that were last fetched or saved. Each failed save adds a version, because the back end may have saved it despite
   * the error.
   */
  baseVersions: AnswersById[];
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

/** The choices for parents without concerns. */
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
export const getLocalChanges = (localAnswers: AnswersById, baseVersions: AnswersById[]): AnswersById =>
  Object.assign({}, ...baseVersions.map((baseAnswers) => getChangedAnswers(localAnswers, baseAnswers)));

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

type EntriesMergeInput = { localEntries: string[]; remoteEntries: string[]; baseVersions: string[][] };

/** Applies the entries that the parent has added or removed on this phone to the entries of the back end. */
function mergeEntries({ localEntries, remoteEntries, baseVersions }: EntriesMergeInput): string[] {
  // An entry that was removed and then added again counts as changed too, because the back end may have saved the
  // removal.
  const isChangedLocally = (entry: string) =>
    baseVersions.some((baseEntries) => baseEntries.includes(entry) !== localEntries.includes(entry));
  const keptEntries = localEntries.filter((entry) => remoteEntries.includes(entry) || isChangedLocally(entry));
  const addedEntries = remoteEntries.filter((entry) => !localEntries.includes(entry) && !isChangedLocally(entry));
  const mergedEntries = [...keptEntries, ...addedEntries];
  const concerns = mergedEntries.filter((entry) => !noConcernsIDs.includes(entry));
  return concerns.length ? concerns : mergedEntries;
}

/**
 * Merges the changes on this phone into the answers of the back end. An unchanged local answer is only used if the back
 * end has no answer to the question.
 */
export function mergeAnswers({ localAnswers, remoteAnswers, baseVersions }: MergeInput): AnswersById {
  const localChanges = getLocalChanges(localAnswers, baseVersions);
  const mergedAnswers = { ...localAnswers, ...remoteAnswers, ...localChanges };
  for (const questionID of Object.keys(mergedAnswers)) {
    const mainQuestionID = getMainQuestionID(questionID);
    const isChangedLocally = questionID in localChanges || mainQuestionID in localChanges;
    if (!isChangedLocally) continue;

    const localEntries = getEntries(localAnswers, questionID);
    const mergedEntries = mergeEntries({
      localEntries,
      remoteEntries: getEntries(remoteAnswers, questionID),
      baseVersions: baseVersions.map((baseAnswers) => getEntries(baseAnswers, questionID)),
    });
    if (!isEqual(mergedEntries, localEntries)) {
      // `extradata` can contain the parent's "Yes" or "No", which has to match the merged entries. So use the local
      // `extradata` if a local entry remains, and otherwise the `extradata` of the back end.
      const hasLocalEntry = mergedEntries.some((entry) => localEntries.includes(entry));
      const { extradata } = (hasLocalEntry ? localAnswers : remoteAnswers)[questionID] ?? {};
      const isTextQuestion = textQuestionIDs.includes(questionID);
      mergedAnswers[questionID] = { answer: isTextQuestion ? mergedEntries.join('\n') : mergedEntries, extradata };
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
export function mergeBackup(remoteAnswers: AnswersById, backup: AnswersBackup): AnswersById {
  const { here: localAnswers, known: baseVersions } = backup;
  const localChanges = getLocalChanges(localAnswers, baseVersions);
  const hasEntries = (questionID: string) =>
    textQuestionIDs.includes(questionID) || Array.isArray(localAnswers[questionID]?.answer);
  const isChangedRemotely = (questionID: string) =>
    baseVersions.every((baseAnswers) => !isEqual(remoteAnswers[questionID]?.answer, baseAnswers[questionID]?.answer));
  const shouldMerge = (questionID: string) => {
    if (!(questionID in remoteAnswers)) return questionID in localChanges;
    return hasEntries(questionID) || !isChangedRemotely(questionID);
  };
  const answersToMerge = Object.fromEntries(
    Object.entries(localAnswers).filter(([questionID]) => shouldMerge(questionID)),
  );
  return mergeAnswers({ localAnswers: answersToMerge, remoteAnswers, baseVersions });
}
