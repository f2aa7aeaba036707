/*
 * Registers the health assistant's screens and modals with the app's navigation, under the names
 * that also key their parameter types. Each entry holds a function that requires the screen's
 * module, so a module is evaluated when its function is first called, not when this table is
 * imported.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const healthAssistantRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.Chat,
      // The name after the path must match an export of that module.
      getComponent: () => require('./screens/chat/Screen__SpecializationChatbot').Screen__SpecializationChatbot,
    },
    {
      name: ScreenNames.Intro,
      getComponent: () => require('./screens/intake/Intake').Screen__SpecializationChatbotIntro,
    },
    { name: ScreenNames.BasicInfo, getComponent: () => require('./screens/intake/Intake').Screen__BasicInfo },
    {
      name: ScreenNames.HealthConcern,
      getComponent: () => require('./screens/intake/Screen__HealthConcern').Screen__HealthConcern,
      options: { animation: 'fade_from_bottom' },
    },
  ],
  modals: [
    {
      name: ScreenNames.SessionOptions,
      getComponent: () => require('./screens/modals/Modal__SessionOptions').Modal__SessionOptions,
    },
    { name: ScreenNames.Exit, getComponent: () => require('./screens/modals/ExitChatBotModal').ExitChatBotModal },
    {
      name: ScreenNames.Feedback,
      getComponent: () => require('./screens/modals/Modal__SpecializationBotFeedback').Modal__SpecializationBotFeedback,
    },
  ],
};
