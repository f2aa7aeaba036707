/**
 * The ids of the questions in version 1 of the questionnaire. Version 2 has the same keys with other ids, and more
 * questions.
 */
const HealthFormQuestionIDs = {
  reason: 'q1-reason',
  milkType: 'q1a1-food',
  milkIntakeAmount: 'q1a1a1-milk_intake_amount',
  frequencyPerDay: 'q1a1a1a1-frequency_per_day',
  amountPerIntake: 'q1a1a1a2-amount_per_intake',
  isEatingSolids: 'q1a2-is_eating_solids',
  typicalFood: 'q1a2a1-typical_food',
  poopFrequency: 'q1a3-poop_frequency',
  screenTime: 'q1a4-screen_time',
  allergies: 'q1a5-allergies',
  bedtimeStart: 'q1a6-bedtime_start',
  bedtimeEnd: 'q1a7-bedtime_end',
  symptoms: 'q1a2-symptoms',
  highestTemp: 'q1a2a1-highest_temp',
  // "a1…" is not a misprint: the back end uses this id, although the other ids start with "q".
  otherSymptoms: 'a1a2b1-other_symptoms',
  symptomsOnset: 'q1a3-symptoms_onset',
  eatingDrinking: 'q1a4-eating_drinking',
  medications: 'q2-medications',
  specificConcerns: 'q3-specific_concerns',
} as const;

/** Import this object for questions that version 1 doesn't have. For other questions, use `useQuestionnaire`. */
export const HealthFormQuestionIDsV2 = {
  reason: 'reason',
  milkType: 'milk_type',
  milkIntakeAmount: 'milk_intake_amount',
  frequencyPerDay: 'frequency_per_day',
  amountPerIntake: 'amount_per_intake',
  isEatingSolids: 'is_eating_solids',
  typicalFood: 'typical_food',
  feedingConcerns: 'feeding_concerns',
  otherFeedingConcerns: 'other_feeding_concerns',
  poopFrequency: 'poop_frequency',
  poopConsistency: 'poop_consistency',
  screenTime: 'screen_time',
  developmentRedFlags: 'development_red_flags',
  hasAllergies: 'has_allergies',
  allergies: 'allergies',
  symptoms: 'symptoms',
  highestTemp: 'highest_temp',
  otherSymptoms: 'other_symptoms',
  symptomsOnset: 'symptoms_onset',
  eatingDrinking: 'eating_drinking',
  medications: 'medications',
  specificConcerns: 'specific_concerns',
  milkQuantity: 'milk_quantity',
  foodGroupsGrains: 'food_groups_grains',
  foodGroupsFruits: 'food_groups_fruits',
  foodGroupsVegetables: 'food_groups_vegetables',
  foodGroupsProtein: 'food_groups_protein',
  foodGroupsDairy: 'food_groups_dairy',
  toiletTraining: 'toilet_training',
  bedtimeStart: 'bedtime_start',
  bedtimeEnd: 'bedtime_end',
  concernsSinceLastVisit: 'concerns_since_last_visit',
  otherConcernsSinceLastVisit: 'other_concerns_since_last_visit',
  physicalActivity: 'physical_activity',
  attendingSchool: 'attending_school',
  adjustingSociallyEmotionally: 'adjusting_socially_emotionally',
  hasLearningConcerns: 'has_learning_concerns',
  specifyLearningConcerns: 'specify_learning_concerns',
} as const;

/** The ids of the choices that the app treats in a special way. The fetched form contains all choices. */
const HealthFormAnswerIDs = {
  regularCheckup: 'q1_c1-regular_checkup',
  unwell: 'q1_c2-unwell',
  intake: 'q1a1a1_c1-intake',
  unsure: 'q1a1a1_c2-unsure',
  yesSolids: 'q1a2_c1-yes',
  fever: 'q1a2_c1-fever',
  otherSymptomChoice: 'q1a2_c9-other',
  /** Keep this order, because `Defecation.tsx` finds the explanation of a choice by its position. */
  poopFrequencies: ['q1a3_c1-everyday', 'q1a3_c2-once_every_few_days', 'q1a3_c3-weekly', 'q1a3_c4-rarely'],
  /** The ids of the choices for 0, 0.5, 1 … 4 hours of screen time. */
  screenTimes: [
    'q1a4_c1-0',
    'q1a4_c2-0_5',
    'q1a4_c3-1',
    'q1a4_c4-1_5',
    'q1a4_c5-2',
    'q1a4_c6-2_5',
    'q1a4_c7-3',
    'q1a4_c8-3_5',
    'q1a4_c9-4_above',
  ],
};

export const HealthFormAnswerIDsV2 = {
  regularCheckup: 'c1-regular_checkup',
  unwell: 'c2-unwell',
  intake: 'c1-intake',
  unsure: 'c2-unsure',
  yesSolids: 'c1-yes_solids',
  fever: 'c1-fever',
  otherSymptomChoice: 'c9-other',
  poopFrequencies: ['c1-everyday', 'c2-every_few_days', 'c3-once_a_week', 'c4-rarely'],
  screenTimes: [
    'c1-0_hours',
    'c2-0p5_hours',
    'c3-1_hours',
    'c4-1p5_hours',
    'c5-2_hours',
    'c6-2p5_hours',
    'c7-3_hours',
    'c8-3p5_hours',
    'c9-4_plus_hours',
  ],
  c4OtherFeedingConcerns: 'c4-other_feeding_concerns',
  c6OtherFeedingConcerns: 'c6-other_feeding_concerns',
  c5NoFeedingConcerns: 'c5-no_feeding_concerns',
  c7NoFeedingConcerns: 'c7-no_feeding_concerns',
  c1NoSmiles: 'c1-no_smiles',
  c2NoTurnTowardsSound: 'c2-no_turn_towards_sound',
  c3CannotSit: 'c3-cannot_sit',
  c4GoodDevelopment: 'c4-good_development',
  c1DoesNotRespondToName: 'c1-does_not_respond_to_name',
  c2NoWords: 'c2-no_words',
  c3NotWalking: 'c3-not_walking',
  c6NoDevelopmentRedFlags: 'c6-no_development_red_flags',
  c1YesAllergies: 'c1-yes_allergies',
  c5OtherConcerns: 'c5-other_concerns',
  c1YesLearningConcerns: 'c1-yes_learning_concerns',
};

/** The back end chooses the version of each questionnaire. If it sends no version, the app uses version 1. */
export const idsByVersion = {
  1: { questionIDs: HealthFormQuestionIDs, answerIDs: HealthFormAnswerIDs },
  2: { questionIDs: HealthFormQuestionIDsV2, answerIDs: HealthFormAnswerIDsV2 },
};
export type FormVersion = keyof typeof idsByVersion;

export const HealthFormQuestionTypes = {
  radio: 'radio',
  checkbox: 'checkbox',
  text: 'text',
  number: 'number',
  date: 'date',
  textList: 'text_list',
} as const;

export const AgeGroupIDs = { infant: 'infant', toddler: 'toddler', earlyChildhood: 'early-childhood' } as const;
export type AgeGroup = (typeof AgeGroupIDs)[keyof typeof AgeGroupIDs];
