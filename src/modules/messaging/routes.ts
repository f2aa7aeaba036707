import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

/** Because of `getId`, each chat opens in its own screen. */
export const messagingRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.ChatScreen,
      getComponent: () => require('./screens/ChatScreen').ChatScreen,
      getId: ({ params }) => params?.requestToken || params?.selectedToken,
    },
    {
      name: ScreenNames.RequestChatScreen,
      getComponent: () => require('./screens/RequestChatScreen').RequestChatScreen,
      getId: ({ params }) => params?.requestToken,
    },
    {
      name: ScreenNames.OrderChatScreen,
      getComponent: () => require('./screens/order/OrderChatScreen').OrderChatScreen,
      getId: ({ params }) => params?.orderid,
    },
    {
      name: ScreenNames.SessionReadOnlyChat,
      getComponent: () => require('./screens/SessionReadOnlyChatScreen').SessionReadOnlyChatScreen,
      getId: ({ params }) => params?.channelid,
    },
  ],
  modals: [{ name: 'Modal__ChatOptions', getComponent: () => require('./screens/ChatOptions').ChatOptions }],
};
