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
 * Simulates that the patient starts the app by pressing a push message. Call this function again with the same id to
 * simulate that Android has ended and restarted the app: Android then reports the same press a second time.
 */
globalThis.startAppByPushMessage = (id, data) => {
  // Google adds these fields to the data of each push message.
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

// If this module exists, expo-notifications assumes that the app runs in Expo Go, and turns off push messages.
delete NativeModulesProxy.ExpoGo;
