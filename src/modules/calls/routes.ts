import type { FeatureRoutes, Route } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

/** Keeps the previous screen mounted, so that a call continues while its chat is open. */
const CallStackCardOptions: Route['options'] = {
  presentation: 'transparentModal',
  animation: 'fade_from_bottom',
  contentStyle: { backgroundColor: 'rgba(0, 0, 0, 0.9)' },
};

export const callRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.IncomingCall,
      getComponent: () => require('./screens/ringing/IncomingCallScreen').IncomingCallScreen,
      options: CallStackCardOptions,
    },
    {
      name: ScreenNames.Conference,
      getComponent: () => require('./screens/conference/ConferenceScreen').ConferenceScreen,
      options: CallStackCardOptions,
    },
    {
      name: ScreenNames.ConferenceChat,
      getComponent: () => require('./screens/chat/ConferenceChatScreen').ConferenceChatScreen,
      options: CallStackCardOptions,
    },
  ],
};
