import { sampleOrder } from '@test/labOrders';
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__Chat/ChatScreen': ({ records }) => ({ selectedToken: records.own.token }),
  'Flow__Chat/OrderChatScreen': async (account) => ({ orderid: (await sampleOrder(account, 'medicine')).orderid }),
  'Flow__Chat/SessionReadOnlyChat': ({ records: { own } }) => ({ token: own.token, channelid: `past${own.token}` }),
};
