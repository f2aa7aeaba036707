import type { QueuedRoute } from '@/core/navigation/queuedRoute';

/** Creates the route to the chat with a clinic. The token identifies the patient's record at one doctor. */
export const PN__ChatScreen = (token: string): QueuedRoute => ({
  name: 'Flow__Chat/ChatScreen',
  params: { token, selectedToken: token },
});
