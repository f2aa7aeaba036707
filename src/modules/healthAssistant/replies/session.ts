import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { getReferenceData } from '@/modules/directory/service';

import { isActiveSession, SearchBot } from '../slice';
import type { ChatMessage, Session, Step } from '../types';

export const getSession = (): Session => store.getState().SearchBot.sessionObj;

export const messageDelayMs = 500;
const typingDelayMs = 750;

/**
 * The conversation to which a message of the patient belongs. The chatbot responds even if the patient closes the chat
 * in the meantime, but not after the end of the session.
 */
export class Conversation {
  readonly sessionID = getSession().sessionID ?? '';

  get isSessionActive(): boolean {
    return isActiveSession(store.getState().SearchBot, this.sessionID);
  }

  dispatchIfSessionActive(...actions: Parameters<typeof store.dispatch>[0][]): void {
    if (!this.isSessionActive) return;
    for (const action of actions) store.dispatch(action);
  }

  setStep(step: Step): void {
    this.dispatchIfSessionActive(SearchBot.setCurrSeqIndex(step));
  }

  /** The first argument is the oldest message. */
  addMessages(...messages: ChatMessage[]): void {
    const newestFirst = messages.reverse();
    this.dispatchIfSessionActive(SearchBot.addMessages(newestFirst));
  }

  async addMessagesAfterDelay(...messages: ChatMessage[]): Promise<void> {
    await wait(messageDelayMs);
    this.addMessages(...messages);
  }

  /**
   * Fetches the lists of specialties, locations, hospitals and health insurers, unless the store already contains them.
   */
  async ensureFilterListsLoaded(): Promise<void> {
    const hasLists = store.getState().Booking['doctor-specializations'].length > 0;
    if (!hasLists) await this.waitFor(getReferenceData());
  }

  /**
   * Returns the response. Shows a typing indicator in the meantime. Rejects if the session has ended, so that the
   * caller stops processing the patient's message.
   */
  async waitFor<Response>(
    request: Promise<Response>,
    { showsTypingBubbleImmediately = false } = {},
  ): Promise<Response> {
    const showTyping = () => this.dispatchIfSessionActive(SearchBot.addTypingBubble());
    let typingTimer: ReturnType<typeof setTimeout> | undefined;
    if (showsTypingBubbleImmediately) showTyping();
    else typingTimer = setTimeout(showTyping, typingDelayMs);
    try {
      const response = await request;
      if (!this.isSessionActive) throw new Error('The session has ended.');
      return response;
    } finally {
      clearTimeout(typingTimer);
      this.dispatchIfSessionActive(SearchBot.removeTypingBubble());
    }
  }
}
