/**
 * Defines the numbers and texts from which a conversation is built: who sent a message, the
 * current step, how a bubble is drawn, how a session ends, and what the chatbot says. Most texts
 * have the same key as the step they belong to. Several of the numbers are 0, so compare them with
 * `===` and don't test whether they are truthy.
 */
export const MessageID = { USER: 1, BOT: 2 } as const;

/** The steps of a conversation. The app saves these numbers, so don't change them. */
export const BotQuestionSequence = {
  INTRO__START: 0,
  INTRO__END: 1,
  QUESTIONNAIRE: 2,
  CHECK_SUMMARY: 3,
  EDIT_SUMMARY: 4,
  OTHER_NOTES: 5,
  RECOMMENDATION__PROCESSING: 6,
  RECOMMENDATION: 7,
  DOCTOR_RECOMMENDATION: 8,
  ASK_ASSISTANT: 9,
  CLARIFY_FILTERS: 10,
  SESSION_END: 11,
  ERROR: 12,
} as const;

/**
 * TYPING marks a temporary bubble, which is removed when a conversation is reopened. The
 * recommendation types show more than the text, so such a message can have an empty text.
 */
export const BubbleType = {
  DEFAULT: 0,
  QUESTION: 1,
  SPECIALIZATION_RECOMMENDATION: 2,
  DOCTOR_RECOMMENDATION: 3,
  TYPING: 4,
} as const;

export const BotSessionOptions = { SESSION_RESTART: 0, SESSION_END: 1, SESSION_LEAVE: 2 } as const;

/**
 * Texts that mention a name or a search term are functions. `INTRO__START` is a list with two
 * texts, unlike the other entries.
 */
export const BOT_MESSAGES = {
  INTRO__START: [
    'Hi there! 👋 I’m here to help you find the right providers for your health concerns.',
    'To start, could you please share what your health concern is or what symptoms you are experiencing',
  ],
  INTRO__END: (firstName: string) => `Thanks for sharing, ${firstName}!`,
  CHECK_SUMMARY: 'Is this an accurate summary of your health concern?',
  EDIT_SUMMARY: 'Help me understand your concern better by updating the statements below...',
  OTHER_NOTES:
    'Are there any other things that you would like me to know? Like your clinical history and/or past diagnosis?',
  RECOMMENDATION__PROCESSING: (firstName: string) =>
    `Got it, ${firstName}! Please give me a moment while I find the right providers for your health concern.`,
  RECOMMENDATION: 'Based on your health concern, I recommend considering the following specializations:',
  // Inserts the specialty as it is, so "Cardiology" gives "some of our Cardiology doctors".
  DOCTOR_RECOMMENDATION: (specialty: string) =>
    `Certainly! Here are some of our ${specialty} doctors that I highly suggest you consult with:`,
  ASK_ASSISTANT: 'Is there anything else I can help you with?',
  CLARIFY_FILTERS: (unclearValue: string) =>
    `I'm not sure I got that correctly. To clarify, when you mention '${unclearValue},' are you referring to:`,
  // The counterpart of `CLARIFY_FILTERS` that refers the patient to a list. It has no step of its
  // own.
  UNKNOWN_FILTER: (unclearValue: string) =>
    `I'm not sure I got that correctly. To clarify what you mean by '${unclearValue},' please choose from the list:`,
  SESSION_END: (firstName: string) =>
    `Thanks, ${firstName}! \n\nI hope this information helps you take the next steps toward better health. \n\nYour health is important, and Tessaline is here to help you receive the healthcare you deserve. \n\nTake care! 😊`,
  ERROR: 'Oops, an error occurred. Would you like to retry?',
};

/** The format of dates in the messages of the patient and the chatbot. */
export const chatDateFormat = 'MMMM DD, YYYY';
