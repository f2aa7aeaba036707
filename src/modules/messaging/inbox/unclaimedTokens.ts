import { InboxItemTypes } from './types';

/** Creates a card for each patient record that the patient hasn't claimed (proven to be theirs) yet. @unused */
export const createInboxItemsForUnclaimedTokens = (tokens: string[] = []) =>
  tokens.map((token) => ({ token, id: `claim_card_${token}`, inboxItemType: InboxItemTypes.RECLAIM }));
