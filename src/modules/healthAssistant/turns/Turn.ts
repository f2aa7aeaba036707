import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { getReferenceData } from '@/modules/directory/service';

import { isGoingOn, SearchBot } from '../slice';
import type { ChatMessage, Input, Session, Step } from '../types';

export const storedSession = (): Session => store.getState().SearchBot.sessionObj;

/** In milliseconds: before the assistant says something, and before it is shown typing. */
export const messageDelay = 500;
const typingDelay = 750;

/** The assistant's answer to one input. It outlives the screen, but changes nothing once its conversation is over. */
export class Turn {
  readonly input: Input;
  readonly sessionID = storedSession().sessionID ?? '';

  constructor(input: Input) {
    this.input = input;
  }

  get counts(): boolean {
    return isGoingOn(store.getState().SearchBot, this.sessionID);
  }

  dispatch(...actions: Parameters<typeof store.dispatch>[0][]): void {
    if (this.counts) for (const action of actions) store.dispatch(action);
  }

  goTo(step: Step): void {
    this.dispatch(SearchBot.setCurrSeqIndex(step));
  }

  /** In the order in which they are read. */
  sayNow(...messages: ChatMessage[]): void {
    this.dispatch(SearchBot.addMessages(messages.reverse()));
  }

  async say(...messages: ChatMessage[]): Promise<void> {
    await wait(messageDelay);
    this.sayNow(...messages);
  }

  /** Without the directory's lists no specialty or place is recognised. */
  async waitForLists(): Promise<void> {
    if (!store.getState().Booking['doctor-specializations'].length) await this.waitFor(getReferenceData());
  }

  /** Shows the assistant typing while it waits. A reply that no longer counts ends the turn like a failure. */
  async waitFor<Reply>(call: Promise<Reply>, { typesAtOnce = false } = {}): Promise<Reply> {
    const type = () => this.dispatch(SearchBot.addTypingBubble());
    const timer = typesAtOnce ? void type() : setTimeout(type, typingDelay);
    try {
      const reply = await call;
      return this.counts ? reply : await Promise.reject();
    } finally {
      clearTimeout(timer);
      this.dispatch(SearchBot.removeTypingBubble());
    }
  }
}
