import type { StyleProp, ViewStyle } from 'react-native';

import type { OpenRoute } from '@/core/navigation/returnTo';

import type { SessionDetails } from './types';

export const ScreenNames = {
  Chat: 'Screen__SpecializationChatbot',
  Intro: 'Screen__SpecializationChatbotIntro',
  BasicInfo: 'SpecializationBot__BasicInfo',
  HealthConcern: 'SpecializationBot__HealthConcern',
  SessionOptions: 'Modal__SessionOptions',
  Exit: 'Modal__ExitChatBot',
  Feedback: 'Modal__SpecializationBotFeedback',
} as const;

/** `action` is one of `BotSessionOptions`. */
type MenuResult = { source: typeof ScreenNames.SessionOptions; action: number };

/** `entryRoute` is the screen from which the patient has opened the health assistant. */
type ChatParams = Partial<SessionDetails> & { entryRoute?: OpenRoute };

declare global {
  interface RouteParams {
    [ScreenNames.Chat]: (ChatParams & Partial<MenuResult>) | undefined;
    [ScreenNames.Intro]: undefined;
    /** A link from the website passes `screen`, which has no effect. */
    [ScreenNames.BasicInfo]: { screen?: string } | undefined;
    [ScreenNames.HealthConcern]: ChatParams | undefined;
    [ScreenNames.SessionOptions]: { prevRoute?: OpenRoute<MenuResult> } | undefined;
    [ScreenNames.Exit]: undefined;
    [ScreenNames.Feedback]: {
      sessionID: string;
      isHelpful: boolean;
      primaryButtonStyle?: StyleProp<ViewStyle>;
      secondaryButtonStyle?: StyleProp<ViewStyle>;
    };
  }
}
