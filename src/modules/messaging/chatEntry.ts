import type { QueueEntry } from '@/core/navigation/queueEntry';

/** Leads to a patient record's chat with its doctor. */
export const PN__ChatScreen = (token: string): QueueEntry => ({
  name: 'Flow__Chat/ChatScreen',
  params: { token, selectedToken: token },
});
