import { getSampleOrder } from '@test/labOrders';
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { sandbox } from '@test/sandbox';

export const samples: RouteSamples = {
  'Flow__Chat/ChatScreen': ({ records }) => ({ selectedToken: records.own.token }),
  'Flow__Chat/RequestChatScreen': async ({ records: { own } }) => {
    const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${own.token}/request`);
    return { requestToken: requesttoken };
  },
  'Flow__Chat/OrderChatScreen': async (account) => ({ orderid: (await getSampleOrder(account, 'medicine')).orderid }),
  'Flow__Chat/SessionReadOnlyChat': ({ records: { own } }) => ({ token: own.token, channelid: `past${own.token}` }),
};

export const resilienceCases: ResilienceCases = {
  // Until the messages are loaded, the chat contains a greeting of the virtual secretary. The numbers are a countdown.
  'Flow__Chat/ChatScreen': { allowedTexts: /Virtual Secretary|^\w{3} \d\d, \d{4}$|^\d+$/, temporaryTexts: /^\d+$/ },
  'Flow__Chat/RequestChatScreen': { whyNoRetry: 'For an unknown request, the screen only offers "Go back".' },
  'Flow__Chat/OrderChatScreen': { whyNoRetry: 'For an unknown order, the screen only offers "Go back".' },
};
