import type { HealthForm, HealthQuestion } from '@/modules/healthRecords/healthUpdate/schemas';

type QuestionsByID = Record<string, HealthQuestion>;
type ChoiceLabelsByID = Record<string, string>;

const getQuestionCreator =
  (question_type: string) =>
  (question_label: string, choices: ChoiceLabelsByID = {}, followUpQuestionIDs: string[] = []): HealthQuestion => ({
    question_type,
    question_label,
    choices: Object.entries(choices).map(([choice_id, choice_label]) => ({ choice_id, choice_label })),
    child_nodes: followUpQuestionIDs.map((target_question_id) => ({ target_question_id })),
  });
const createRadio = getQuestionCreator('radio');
const createCheckbox = getQuestionCreator('checkbox');
const createText = getQuestionCreator('text');
const createNumber = getQuestionCreator('number');
const createDate = getQuestionCreator('date');
const createTextList = getQuestionCreator('text_list');

/**
 * In version 1 of the questionnaire, the id of each choice starts with the number of its question. An example is
 * "q1a2_c1-fever" in the question "q1a2-symptoms".
 */
const addIDPrefix = (questionNumber: string, choices: ChoiceLabelsByID) =>
  Object.fromEntries(Object.entries(choices).map(([id, label]) => [`${questionNumber}_${id}`, label]));

const visitReasons = { 'c1-regular_checkup': 'Regular check-up', 'c2-unwell': 'My baby is unwell' };
const milkTypes = { 'c1-breastmilk': 'Breast milk', 'c2-formula': 'Formula' };
const milkIntakeChoices = { 'c1-intake': 'I can give an estimate', 'c2-unsure': 'I am not sure' };
/**
 * In version 2, a yes/no question with a follow-up question has its own choice ids instead, such as "c1-yes_allergies".
 */
const yesNoChoices = { 'c1-yes': 'Yes', 'c2-no': 'No' };
const frequencies = { 'c1-daily': 'Daily', 'c2-sometimes': 'Sometimes', 'c3-rarely': 'Rarely' };
const symptoms = {
  'c1-fever': 'Fever',
  'c2-cough': 'Cough',
  'c3-colds': 'Runny or blocked nose',
  'c4-vomiting': 'Vomiting',
  'c5-diarrhea': 'Diarrhea',
  'c6-rash': 'Rash',
  'c7-breathing': 'Trouble breathing',
  'c8-irritable': 'Unusually fussy or sleepy',
  'c9-other': 'Other',
};

const screenTimeHours = ['0', '0.5', '1', '1.5', '2', '2.5', '3', '3.5', '4+'];
/**
 * Creates the choices for the screen time. `getChoiceName` returns the last part of a choice's id, which differs
 * between version 1 and 2 of the questionnaire.
 */
const createScreenTimes = (getChoiceName: (hours: string) => string) =>
  Object.fromEntries(
    screenTimeHours.map((hours, index) => {
      const choiceID = `c${index + 1}-${getChoiceName(hours)}`;
      const unit = hours === '1' ? 'hr' : 'hrs';
      return [choiceID, `${hours} ${unit}`];
    }),
  );

const questionsOfVersion1: QuestionsByID = {
  'q1-reason': createRadio('Reason for the visit', addIDPrefix('q1', visitReasons)),
  'q1a1-food': createCheckbox('Milk', addIDPrefix('q1a1', milkTypes), [
    'q1a1a1-milk_intake_amount',
    'q1a1a1a1-frequency_per_day',
    'q1a1a1a2-amount_per_intake',
  ]),
  'q1a1a1-milk_intake_amount': createRadio('Milk in a day', addIDPrefix('q1a1a1', milkIntakeChoices)),
  'q1a1a1a1-frequency_per_day': createNumber('Feeds in a day'),
  'q1a1a1a2-amount_per_intake': createText('Amount of a feed'),
  'q1a2-is_eating_solids': createRadio('Eats solid food', addIDPrefix('q1a2', yesNoChoices), ['q1a2a1-typical_food']),
  'q1a2a1-typical_food': createText('Usual food'),
  'q1a3-poop_frequency': createRadio(
    'Stools',
    addIDPrefix('q1a3', {
      'c1-everyday': 'Every day',
      'c2-once_every_few_days': 'Once every few days',
      'c3-weekly': 'Once a week',
      'c4-rarely': 'Rarely',
    }),
  ),
  'q1a4-screen_time': createRadio(
    'Screen time',
    addIDPrefix(
      'q1a4',
      createScreenTimes((hours) => hours.replace('.', '_').replace('+', '_above')),
    ),
  ),
  'q1a5-allergies': createTextList('Allergies'),
  'q1a6-bedtime_start': createText('What time does your child go to sleep?'),
  'q1a7-bedtime_end': createText('What time does your child wake up?'),
  'q1a2-symptoms': createCheckbox('Symptoms', addIDPrefix('q1a2', symptoms), [
    'q1a2a1-highest_temp',
    'a1a2b1-other_symptoms',
  ]),
  'q1a2a1-highest_temp': createNumber('Highest temperature'),
  'a1a2b1-other_symptoms': createText('Other symptoms'),
  'q1a3-symptoms_onset': createDate('Start of the symptoms'),
  'q1a4-eating_drinking': createRadio('Eats and drinks normally', addIDPrefix('q1a4', yesNoChoices)),
  'q2-medications': createTextList('Medications'),
  'q3-specific_concerns': createText('Other concerns'),
};

const infantFeedingConcerns = {
  'c1-latching': 'Trouble latching or sucking',
  'c2-spitting_up': 'Spits up often',
  'c3-refuses_feeds': 'Refuses feeds',
  'c4-other_feeding_concerns': 'Other',
  'c5-no_feeding_concerns': 'No concerns',
};
const olderFeedingConcerns = {
  'c1-picky': 'Picky eating',
  'c2-too_little': 'Eats too little',
  'c3-too_much': 'Eats too much',
  'c4-chewing': 'Trouble chewing or swallowing',
  'c5-sweets': 'Many sweets or sweet drinks',
  'c6-other_feeding_concerns': 'Other',
  'c7-no_feeding_concerns': 'No concerns',
};
const infantDevelopmentConcerns = {
  'c1-no_smiles': 'Does not smile at people',
  'c2-no_turn_towards_sound': 'Does not turn towards sounds',
  'c3-cannot_sit': 'Cannot sit without support',
  'c4-good_development': 'None',
};
const olderDevelopmentConcerns = {
  'c1-does_not_respond_to_name': 'Does not respond to their name',
  'c2-no_words': 'Says no words yet',
  'c3-not_walking': 'Not walking yet',
  'c4-no_eye_contact': 'Avoids eye contact',
  'c5-lost_skills': 'Has lost skills they once had',
  'c6-no_development_red_flags': 'None',
};

const createQuestionsOfVersion2 = ({ isInfant }: { isInfant: boolean }): QuestionsByID => ({
  reason: createRadio('Reason for the visit', visitReasons),
  milk_type: createCheckbox('Milk', milkTypes, ['milk_intake_amount', 'frequency_per_day', 'amount_per_intake']),
  milk_intake_amount: createRadio('Milk in a day', milkIntakeChoices),
  frequency_per_day: createNumber('Feeds in a day'),
  amount_per_intake: createText('Amount of a feed'),
  milk_quantity: createRadio('Milk in a day', {
    'c1-under_2_cups': 'Less than 2 cups',
    'c2-2_to_3_cups': '2 to 3 cups',
    'c3-over_3_cups': 'More than 3 cups',
  }),
  is_eating_solids: createRadio('Eats solid food', { 'c1-yes_solids': 'Yes', 'c2-no_solids': 'Not yet' }, [
    'typical_food',
  ]),
  typical_food: createText('Usual food'),
  food_groups_grains: createRadio('Rice, bread and grains', frequencies),
  food_groups_fruits: createRadio('Fruits', frequencies),
  food_groups_vegetables: createRadio('Vegetables', frequencies),
  food_groups_protein: createRadio('Meat, fish, eggs and beans', frequencies),
  food_groups_dairy: createRadio('Dairy', frequencies),
  feeding_concerns: createCheckbox('Feeding concerns', isInfant ? infantFeedingConcerns : olderFeedingConcerns, [
    'other_feeding_concerns',
  ]),
  other_feeding_concerns: createText('Other feeding concerns'),
  poop_frequency: createRadio('Stools', {
    'c1-everyday': 'Every day',
    'c2-every_few_days': 'Every few days',
    'c3-once_a_week': 'Once a week',
    'c4-rarely': 'Rarely',
  }),
  poop_consistency: createRadio('Consistency', {
    'c1-soft': 'Soft',
    'c2-hard': 'Hard or like pellets',
    'c3-watery': 'Watery',
  }),
  toilet_training: createRadio('Toilet training', {
    'c1-not_yet': 'Not yet',
    'c2-learning': 'Still learning',
    'c3-trained': 'Fully trained',
  }),
  physical_activity: createRadio('An hour of active play', yesNoChoices),
  screen_time: createRadio(
    'Screen time',
    createScreenTimes((hours) => `${hours.replace('.', 'p').replace('+', '_plus')}_hours`),
  ),
  bedtime_start: createText('What time does your child go to sleep?'),
  bedtime_end: createText('What time does your child wake up?'),
  development_red_flags: createCheckbox(
    'Developmental concerns',
    isInfant ? infantDevelopmentConcerns : olderDevelopmentConcerns,
  ),
  attending_school: createRadio('Attends school', yesNoChoices),
  adjusting_socially_emotionally: createRadio('Adjusts well', { ...yesNoChoices, 'c3-unsure': 'Not sure' }),
  has_learning_concerns: createRadio(
    'Learning concerns',
    { 'c1-yes_learning_concerns': 'Yes', 'c2-no_learning_concerns': 'No' },
    ['specify_learning_concerns'],
  ),
  specify_learning_concerns: createText('Which learning concerns'),
  has_allergies: createRadio('Has allergies', { 'c1-yes_allergies': 'Yes', 'c2-no_allergies': 'No' }, ['allergies']),
  allergies: createTextList('Allergies'),
  symptoms: createCheckbox('Symptoms', symptoms, ['highest_temp', 'other_symptoms']),
  highest_temp: createNumber('Highest temperature'),
  other_symptoms: createText('Other symptoms'),
  symptoms_onset: createDate('Start of the symptoms'),
  eating_drinking: createRadio('Eats and drinks normally', yesNoChoices),
  medications: createTextList('Medications'),
  concerns_since_last_visit: createCheckbox(
    'Concerns since the last visit',
    {
      'c1-sleep': 'Sleep',
      'c2-growth': 'Growth',
      'c3-behavior': 'Behavior',
      'c4-skin': 'Skin',
      'c5-other_concerns': 'Other',
    },
    ['other_concerns_since_last_visit'],
  ),
  other_concerns_since_last_visit: createText('Other concerns since the last visit'),
  specific_concerns: createText('Other concerns'),
});

export const ageGroups = ['infant', 'toddler', 'early-childhood'];

/** Creates a questionnaire. If the age group is unknown, the questionnaire is for infants. */
export function createHealthForm(version = 1, agegroup = 'infant'): HealthForm {
  const isInfant = agegroup === 'infant' || !ageGroups.includes(agegroup);
  return {
    form_id: `health-update-${version}-${agegroup}`,
    name: 'Health Update',
    description: 'A few questions before the visit',
    root_question_id: version === 1 ? 'q1-reason' : 'reason',
    accept_incomplete: true,
    version,
    questions: version === 1 ? questionsOfVersion1 : createQuestionsOfVersion2({ isInfant }),
  };
}

/** Checks that an answer has the right type for its question. The answer null deletes the previous answer. */
export function isValidAnswer(question: HealthQuestion | undefined, answer: unknown): boolean {
  if (!question) return false;
  if (answer === null) return true;
  const isText = (value: unknown) => typeof value === 'string';
  const isChoiceID = (value: unknown) => question.choices.some(({ choice_id }) => choice_id === value);
  switch (question.question_type) {
    case 'radio':
      return isChoiceID(answer);
    case 'checkbox':
      return Array.isArray(answer) && answer.every(isChoiceID);
    case 'text_list':
      return Array.isArray(answer) && answer.every(isText);
    case 'number':
      return typeof answer === 'number';
    case 'date':
      return isText(answer) && new Date(answer).toJSON() === answer;
    default:
      return isText(answer);
  }
}

/** The answers of a toddler's parents before a check-up. */
export const sampleAnswers = {
  reason: { answer_value: 'c1-regular_checkup', extra_data: { progress: 7 / 8 } },
  milk_quantity: { answer_value: 'c2-2_to_3_cups' },
  food_groups_grains: { answer_value: 'c1-daily' },
  food_groups_fruits: { answer_value: 'c1-daily' },
  food_groups_vegetables: { answer_value: 'c3-rarely' },
  food_groups_protein: { answer_value: 'c2-sometimes' },
  food_groups_dairy: { answer_value: 'c1-daily' },
  feeding_concerns: { answer_value: ['c1-picky'] },
  poop_frequency: { answer_value: 'c1-everyday' },
  poop_consistency: { answer_value: 'c1-soft' },
  toilet_training: { answer_value: 'c2-learning' },
  screen_time: { answer_value: 'c3-1_hours' },
  bedtime_start: { answer_value: '8:30 PM' },
  bedtime_end: { answer_value: '6:30 AM' },
  development_red_flags: { answer_value: ['c6-no_development_red_flags'] },
  has_allergies: { answer_value: 'c2-no_allergies' },
  medications: { answer_value: ['Vitamin C'], extra_data: { fieldMedications: 'id_option_yes' } },
  specific_concerns: { answer_value: 'She looks a little pale lately.', extra_data: { fieldDisabledSuggestions: [] } },
};
