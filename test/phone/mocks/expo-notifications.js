const { NativeModulesProxy } = require('expo-modules-core');
const mockExpoModule = require('../mockExpoModule');

const resolveNull = async () => null;

mockExpoModule('ExpoNotificationChannelManager', { setNotificationChannelAsync: resolveNull });
mockExpoModule('ExpoNotificationChannelGroupManager');
mockExpoModule('ExpoTopicSubscriptionModule', {
  subscribeToTopicAsync: resolveNull,
  unsubscribeFromTopicAsync: resolveNull,
});
mockExpoModule('ExpoNotificationPermissionsModule', { getPermissionsAsync: async () => ({ granted: true }) });
mockExpoModule('ExpoPushTokenManager', { getDevicePushTokenAsync: async () => 'token' });

/** The last notification that the patient has pressed. */
let lastResponse = null;
mockExpoModule('ExpoNotificationsEmitter', {
  getLastNotificationResponse: () => lastResponse,
  clearLastNotificationResponse() {
    lastResponse = null;
  },
});

/**
 * Simulates that the patient starts the app by pressing a push message. Google adds fields to its data. Call this twice
 * with the same id for an app that Android has ended and restarted: Android then reports the press again.
 */
globalThis.startAppByPushMessage = (id, data) => {
  const googleFields = { from: '36', 'google.message_id': id, 'google.sent_time': 1 };
  const request = {
    identifier: id,
    content: { title: null, data: { ...data, ...googleFields } },
    trigger: { type: 'push', channelId: null },
  };
  lastResponse = {
    actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
    notification: { date: 1, request },
  };
};

// With this module, the package believes that it runs in Expo Go, and turns off push messages.
delete NativeModulesProxy.ExpoGo;
