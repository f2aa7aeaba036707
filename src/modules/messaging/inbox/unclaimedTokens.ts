import { InboxItemTypes } from './types';

/** One card for each patient record that the account has yet to claim. @unused */
export const createInboxItemsForUnclaimedTokens = (tokens: string[] = []) =>
  tokens.map((token) => ({ token, id: `claim_card_${token}`, inboxItemType: InboxItemTypes.RECLAIM }));
