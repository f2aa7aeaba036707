import type { QueuedRoute } from '@/core/navigation/queueEntry';

/** Leads to a patient record's chat with its doctor. */
export const PN__ChatScreen = (token: string): QueuedRoute => ({
  name: 'Flow__Chat/ChatScreen',
  params: { token, selectedToken: token },
});
