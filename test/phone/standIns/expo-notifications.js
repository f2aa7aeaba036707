const { NativeModulesProxy } = require('expo-modules-core');
const expoModule = require('../expoModule');

const done = async () => null;

expoModule('ExpoNotificationChannelManager', { setNotificationChannelAsync: done });
expoModule('ExpoNotificationChannelGroupManager');
expoModule('ExpoTopicSubscriptionModule', { subscribeToTopicAsync: done, unsubscribeFromTopicAsync: done });
expoModule('ExpoNotificationPermissionsModule', { getPermissionsAsync: async () => ({ granted: true }) });
expoModule('ExpoPushTokenManager', { getDevicePushTokenAsync: async () => 'token' });

let lastResponse = null;
expoModule('ExpoNotificationsEmitter', {
  getLastNotificationResponse: () => lastResponse,
  clearLastNotificationResponse() {
    lastResponse = null;
  },
});

/**
 * Starts the app by the press of a push message that the system has shown. It comes with fields of Google's, and comes
 * once more when Android has ended the app and the patient returns to it.
 */
globalThis.startByPress = (id, data) => {
  const content = { title: null, data: { ...data, from: '36', 'google.message_id': id, 'google.sent_time': 1 } };
  const request = { identifier: id, content, trigger: { type: 'push', channelId: null } };
  lastResponse = { actionIdentifier: 'expo.modules.notifications.actions.DEFAULT', notification: { date: 1, request } };
};

// Else the package turns push messages off.
delete NativeModulesProxy.ExpoGo;
