/*
 * Builds chat messages as plain objects, with an id, the creation time and a sender. Every message
 * goes through one private helper, and those of the chatbot can also carry a bubble type and extra
 * data, such as the buttons of a question. Nothing here changes the store: callers add the result
 * to the conversation.
 */
import { uuid } from '@/core/uuid';

import { BOT_MESSAGES, BubbleType, MessageID } from './constants';
import type { AdditionalChoice, ChatMessage } from './types';

const createMessage = (text: string, senderID: ChatMessage['user']['_id']): ChatMessage => ({
  _id: uuid(),
  text,
  createdAt: new Date().toISOString(),
  user: { _id: senderID },
});

export const createUserMessage = (text: string) => createMessage(text, MessageID.USER);

export const createBotMessage = (
  text: string,
  bubbleType?: ChatMessage['bubbleType'],
  extraData?: ChatMessage['extraData'],
): ChatMessage => ({ ...createMessage(text, MessageID.BOT), bubbleType, extraData });

type QuestionButtons = { choices?: string[]; additionalChoices?: AdditionalChoice[] };

/**
 * Both button lists default to empty, so `extraData` holds two arrays even if the caller passes
 * just one.
 */
export const createQuestion = (text: string, { choices = [], additionalChoices = [] }: QuestionButtons) =>
  createBotMessage(text, BubbleType.QUESTION, { choices, additionalChoices });

export const createFocusInputButton = (name: string): AdditionalChoice => ({ name, action: { kind: 'FOCUS_INPUT' } });

/** Creates the chatbot's first messages, the newest first. */
export const initialMessagesState = () => BOT_MESSAGES.INTRO__START.map((text) => createBotMessage(text)).reverse();
