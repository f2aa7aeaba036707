import type { HealthForm, HealthQuestion } from '@/modules/healthRecords/healthUpdate/schemas';

type Questions = Record<string, HealthQuestion>;
type Labels = Record<string, string>;

const asked =
  (question_type: string) =>
  (question_label: string, choices: Labels = {}, followUps: string[] = []): HealthQuestion => ({
    question_type,
    question_label,
    choices: Object.entries(choices).map(([choice_id, choice_label]) => ({ choice_id, choice_label })),
    child_nodes: followUps.map((target_question_id) => ({ target_question_id })),
  });
const radio = asked('radio');
const checkbox = asked('checkbox');
const text = asked('text');
const number = asked('number');
const date = asked('date');
const list = asked('text_list');

/** In version 1 a choice's id begins with its question's place in the tree. */
const under = (place: string, choices: Labels) =>
  Object.fromEntries(Object.entries(choices).map(([id, label]) => [`${place}_${id}`, label]));

const reasons = { 'c1-regular_checkup': 'Regular check-up', 'c2-unwell': 'My baby is unwell' };
const milks = { 'c1-breastmilk': 'Breast milk', 'c2-formula': 'Formula' };
const intakes = { 'c1-intake': 'I can give an estimate', 'c2-unsure': 'I am not sure' };
const yesOrNo = { 'c1-yes': 'Yes', 'c2-no': 'No' };
const howOften = { 'c1-daily': 'Daily', 'c2-sometimes': 'Sometimes', 'c3-rarely': 'Rarely' };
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

const hours = ['0', '0.5', '1', '1.5', '2', '2.5', '3', '3.5', '4+'];
const screenTimes = (idOf: (hours: string) => string) =>
  Object.fromEntries(
    hours.map((time, place) => [`c${place + 1}-${idOf(time)}`, `${time} ${time === '1' ? 'hr' : 'hrs'}`]),
  );

const firstVersion: Questions = {
  'q1-reason': radio('Reason for the visit', under('q1', reasons)),
  'q1a1-food': checkbox('Milk', under('q1a1', milks), [
    'q1a1a1-milk_intake_amount',
    'q1a1a1a1-frequency_per_day',
    'q1a1a1a2-amount_per_intake',
  ]),
  'q1a1a1-milk_intake_amount': radio('Milk in a day', under('q1a1a1', intakes)),
  'q1a1a1a1-frequency_per_day': number('Feeds in a day'),
  'q1a1a1a2-amount_per_intake': text('Amount of a feed'),
  'q1a2-is_eating_solids': radio('Eats solid food', under('q1a2', yesOrNo), ['q1a2a1-typical_food']),
  'q1a2a1-typical_food': text('Usual food'),
  'q1a3-poop_frequency': radio(
    'Stools',
    under('q1a3', {
      'c1-everyday': 'Every day',
      'c2-once_every_few_days': 'Once every few days',
      'c3-weekly': 'Once a week',
      'c4-rarely': 'Rarely',
    }),
  ),
  'q1a4-screen_time': radio(
    'Screen time',
    under(
      'q1a4',
      screenTimes((time) => time.replace('.', '_').replace('+', '_above')),
    ),
  ),
  'q1a5-allergies': list('Allergies'),
  'q1a6-bedtime_start': text('What time does your child go to sleep?'),
  'q1a7-bedtime_end': text('What time does your child wake up?'),
  'q1a2-symptoms': checkbox('Symptoms', under('q1a2', symptoms), ['q1a2a1-highest_temp', 'a1a2b1-other_symptoms']),
  'q1a2a1-highest_temp': number('Highest temperature'),
  'a1a2b1-other_symptoms': text('Other symptoms'),
  'q1a3-symptoms_onset': date('Start of the symptoms'),
  'q1a4-eating_drinking': radio('Eats and drinks normally', under('q1a4', yesOrNo)),
  'q2-medications': list('Medications'),
  'q3-specific_concerns': text('Other concerns'),
};

const infantFeeding = {
  'c1-latching': 'Trouble latching or sucking',
  'c2-spitting_up': 'Spits up often',
  'c3-refuses_feeds': 'Refuses feeds',
  'c4-other_feeding_concerns': 'Other',
  'c5-no_feeding_concerns': 'No concerns',
};
const olderFeeding = {
  'c1-picky': 'Picky eating',
  'c2-too_little': 'Eats too little',
  'c3-too_much': 'Eats too much',
  'c4-chewing': 'Trouble chewing or swallowing',
  'c5-sweets': 'Many sweets or sweet drinks',
  'c6-other_feeding_concerns': 'Other',
  'c7-no_feeding_concerns': 'No concerns',
};
const infantFlags = {
  'c1-no_smiles': 'Does not smile at people',
  'c2-no_turn_towards_sound': 'Does not turn towards sounds',
  'c3-cannot_sit': 'Cannot sit without support',
  'c4-good_development': 'None',
};
const olderFlags = {
  'c1-does_not_respond_to_name': 'Does not respond to their name',
  'c2-no_words': 'Says no words yet',
  'c3-not_walking': 'Not walking yet',
  'c4-no_eye_contact': 'Avoids eye contact',
  'c5-lost_skills': 'Has lost skills they once had',
  'c6-no_development_red_flags': 'None',
};

const secondVersion = (isInfant: boolean): Questions => ({
  reason: radio('Reason for the visit', reasons),
  milk_type: checkbox('Milk', milks, ['milk_intake_amount', 'frequency_per_day', 'amount_per_intake']),
  milk_intake_amount: radio('Milk in a day', intakes),
  frequency_per_day: number('Feeds in a day'),
  amount_per_intake: text('Amount of a feed'),
  milk_quantity: radio('Milk in a day', {
    'c1-under_2_cups': 'Less than 2 cups',
    'c2-2_to_3_cups': '2 to 3 cups',
    'c3-over_3_cups': 'More than 3 cups',
  }),
  is_eating_solids: radio('Eats solid food', { 'c1-yes_solids': 'Yes', 'c2-no_solids': 'Not yet' }, ['typical_food']),
  typical_food: text('Usual food'),
  food_groups_grains: radio('Rice, bread and grains', howOften),
  food_groups_fruits: radio('Fruits', howOften),
  food_groups_vegetables: radio('Vegetables', howOften),
  food_groups_protein: radio('Meat, fish, eggs and beans', howOften),
  food_groups_dairy: radio('Dairy', howOften),
  feeding_concerns: checkbox('Feeding concerns', isInfant ? infantFeeding : olderFeeding, ['other_feeding_concerns']),
  other_feeding_concerns: text('Other feeding concerns'),
  poop_frequency: radio('Stools', {
    'c1-everyday': 'Every day',
    'c2-every_few_days': 'Every few days',
    'c3-once_a_week': 'Once a week',
    'c4-rarely': 'Rarely',
  }),
  poop_consistency: radio('Consistency', {
    'c1-soft': 'Soft',
    'c2-hard': 'Hard or like pellets',
    'c3-watery': 'Watery',
  }),
  toilet_training: radio('Toilet training', {
    'c1-not_yet': 'Not yet',
    'c2-learning': 'Still learning',
    'c3-trained': 'Fully trained',
  }),
  physical_activity: radio('An hour of active play', yesOrNo),
  screen_time: radio(
    'Screen time',
    screenTimes((time) => `${time.replace('.', 'p').replace('+', '_plus')}_hours`),
  ),
  bedtime_start: text('What time does your child go to sleep?'),
  bedtime_end: text('What time does your child wake up?'),
  development_red_flags: checkbox('Developmental concerns', isInfant ? infantFlags : olderFlags),
  attending_school: radio('Attends school', yesOrNo),
  adjusting_socially_emotionally: radio('Adjusts well', { ...yesOrNo, 'c3-unsure': 'Not sure' }),
  has_learning_concerns: radio(
    'Learning concerns',
    { 'c1-yes_learning_concerns': 'Yes', 'c2-no_learning_concerns': 'No' },
    ['specify_learning_concerns'],
  ),
  specify_learning_concerns: text('Which learning concerns'),
  has_allergies: radio('Has allergies', { 'c1-yes_allergies': 'Yes', 'c2-no_allergies': 'No' }, ['allergies']),
  allergies: list('Allergies'),
  symptoms: checkbox('Symptoms', symptoms, ['highest_temp', 'other_symptoms']),
  highest_temp: number('Highest temperature'),
  other_symptoms: text('Other symptoms'),
  symptoms_onset: date('Start of the symptoms'),
  eating_drinking: radio('Eats and drinks normally', yesOrNo),
  medications: list('Medications'),
  concerns_since_last_visit: checkbox(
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
  other_concerns_since_last_visit: text('Other concerns since the last visit'),
  specific_concerns: text('Other concerns'),
});

export const ageGroups = ['infant', 'toddler', 'early-childhood'];

export function createHealthForm(version = 1, agegroup = 'infant'): HealthForm {
  const isOlder = ageGroups.indexOf(agegroup) > 0;
  return {
    form_id: `health-update-${version}-${agegroup}`,
    name: 'Health Update',
    description: 'A few questions before the visit',
    root_question_id: version === 1 ? 'q1-reason' : 'reason',
    accept_incomplete: true,
    version,
    questions: version === 1 ? firstVersion : secondVersion(!isOlder),
  };
}

/** Whether a question can take an answer; null takes one back. */
export function fits(question: HealthQuestion | undefined, answer: unknown): boolean {
  if (!question || answer === null) return !!question;
  const isText = (value: unknown) => typeof value === 'string';
  const isChoice = (value: unknown) => question.choices.some(({ choice_id }) => choice_id === value);
  switch (question.question_type) {
    case 'radio':
      return isChoice(answer);
    case 'checkbox':
      return Array.isArray(answer) && answer.every(isChoice);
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

/** What a toddler's parent said before a check-up. */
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
