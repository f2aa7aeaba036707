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
type MenuAnswer = { source: typeof ScreenNames.SessionOptions; action: number };

/** `entryRoute` is the screen from which the patient came to the intake. */
type HandOver = Partial<SessionDetails> & { entryRoute?: OpenRoute };

declare global {
  interface RouteParams {
    [ScreenNames.Chat]: (HandOver & Partial<MenuAnswer>) | undefined;
    [ScreenNames.Intro]: undefined;
    [ScreenNames.BasicInfo]: { screen?: string } | undefined;
    [ScreenNames.HealthConcern]: HandOver | undefined;
    [ScreenNames.SessionOptions]: { prevRoute?: OpenRoute<MenuAnswer> } | undefined;
    [ScreenNames.Exit]: undefined;
    [ScreenNames.Feedback]: {
      sessionID: string;
      isHelpful: boolean;
      primaryButtonStyle?: StyleProp<ViewStyle>;
      secondaryButtonStyle?: StyleProp<ViewStyle>;
    };
  }
}
