type Question = { question: string; choices: string[] };

export type Topic = { words: RegExp; question: Question; specialties: string[] };

const topic = (words: RegExp, question: string, choices: string[], ...specialties: string[]): Topic => ({
  words,
  question: { question, choices: [...choices, 'Other'] },
  specialties,
});

/** For whatever no key word names. The directory lacks its last specialty, as it may with a real assistant's. */
const general = topic(
  /./,
  'Do you have a fever?',
  ['Yes', 'No'],
  'General Practice',
  'Family Medicine',
  'Wellness Medicine',
);

// biome-ignore format: a table
const topics = [
  topic(/chest|heart|palpit|pressure|dibdib/i, 'When do you feel it?', ['At rest', 'With effort'], 'Cardiology', 'Internal Medicine'),
  topic(/head|migraine|dizz|numb|\bulo\b/i, 'Does light or noise make it worse?', ['Yes', 'No'], 'Neurology', 'Family Medicine'),
  topic(/stomach|diarrh|vomit|reflux|tiyan/i, 'When is it worst?', ['After meals', 'When hungry'], 'Gastroenterology', 'Internal Medicine'),
  topic(/rash|skin|acne|itch/i, 'Is it spreading?', ['Yes', 'No'], 'Dermatology', 'Allergology'),
  topic(/cough|breath|asthma|\bubo\b/i, 'What is your cough like?', ['Dry', 'With phlegm'], 'Pulmonology', 'Family Medicine'),
  topic(/throat|\bears?\b|nose|lalamunan/i, 'Does it hurt to swallow?', ['Yes', 'No'], 'Otolaryngology', 'Family Medicine'),
  topic(/back|knee|joint|sprain/i, 'Did it begin with an injury?', ['Yes', 'No'], 'Orthopedics', 'Rehabilitation Medicine'),
  topic(/anxi|sleep|\bsad\b|stress/i, 'Does it keep you from your daily life?', ['Often', 'Sometimes'], 'Psychiatry'),
  topic(/pregnan|period|buntis/i, 'Could you be pregnant?', ['Yes', 'No'], 'Obstetrics and Gynecology'),
];

export const topicOf = (complaint: string): Topic => topics.find(({ words }) => words.test(complaint)) ?? general;

export const questionsOn = ({ question }: Topic): Question[] => [
  { question: 'How long have you had this?', choices: ['A day or two', 'About a week', 'Longer'] },
  { question: 'How strong is it?', choices: ['Mild', 'Moderate', 'Severe'] },
  question,
];
