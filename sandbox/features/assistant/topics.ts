type Question = { question: string; choices: string[] };

type Topic = {
  /** Matches a text in which the patient describes symptoms of this topic. */
  keywordPattern: RegExp;
  question: Question;
  /** The specialties that the assistant recommends. */
  specialties: string[];
};

const createTopic = (keywordPattern: RegExp, question: string, choices: string[], ...specialties: string[]): Topic => ({
  keywordPattern,
  question: { question, choices: [...choices, 'Other'] },
  specialties,
});

/**
 * The topic for symptoms that match no other topic. No sample doctor has its last specialty, so testers can choose this
 * specialty to try a search without results.
 */
const generalTopic: Topic = {
  keywordPattern: /./,
  question: { question: 'Do you have a fever?', choices: ['Yes', 'No', 'Other'] },
  specialties: ['General Practice', 'Family Medicine', 'Wellness Medicine'],
};

// biome-ignore format: a table
const topics = [
  createTopic(/chest|heart|palpit|pressure|dibdib/i, 'When do you feel it?', ['At rest', 'With effort'], 'Cardiology', 'Internal Medicine'),
  createTopic(/head|migraine|dizz|numb|\bulo\b/i, 'Does light or noise make it worse?', ['Yes', 'No'], 'Neurology', 'Family Medicine'),
  createTopic(/stomach|diarrh|vomit|reflux|tiyan/i, 'When is it worst?', ['After meals', 'When hungry'], 'Gastroenterology', 'Internal Medicine'),
  createTopic(/rash|skin|acne|itch/i, 'Is it spreading?', ['Yes', 'No'], 'Dermatology', 'Allergology'),
  createTopic(/cough|breath|asthma|\bubo\b/i, 'What is your cough like?', ['Dry', 'With phlegm'], 'Pulmonology', 'Family Medicine'),
  createTopic(/throat|\bears?\b|nose|lalamunan/i, 'Does it hurt to swallow?', ['Yes', 'No'], 'Otolaryngology', 'Family Medicine'),
  createTopic(/back|knee|joint|sprain/i, 'Did it begin with an injury?', ['Yes', 'No'], 'Orthopedics', 'Rehabilitation Medicine'),
  createTopic(/anxi|sleep|\bsad\b|stress/i, 'Does it keep you from your daily life?', ['Often', 'Sometimes'], 'Psychiatry'),
  createTopic(/pregnan|period|buntis/i, 'Could you be pregnant?', ['Yes', 'No'], 'Obstetrics and Gynecology'),
];

export const findTopic = (symptoms: string): Topic =>
  topics.find(({ keywordPattern }) => keywordPattern.test(symptoms)) ?? generalTopic;

export const getQuestions = (topic: Topic): Question[] => [
  { question: 'How long have you had this?', choices: ['A day or two', 'About a week', 'Longer'] },
  { question: 'How strong is it?', choices: ['Mild', 'Moderate', 'Severe'] },
  topic.question,
];
