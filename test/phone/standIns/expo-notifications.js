const { NativeModulesProxy } = require('expo-modules-core');
const expoModule = require('../expoModule');

const done = async () => null;

expoModule('ExpoNotificationChannelManager', { setNotificationChannelAsync: done });
expoModule('ExpoNotificationChannelGroupManager');
expoModule('ExpoTopicSubscriptionModule', { subscribeToTopicAsync: done, unsubscribeFromTopicAsync: done });
expoModule('ExpoNotificationPermissionsModule', { getPermissionsAsync: async () => ({ granted: true }) });
expoModule('ExpoPushTokenManager', { getDevicePushTokenAsync: async () => 'token' });
expoModule('ExpoNotificationsEmitter', { getLastNotificationResponse: () => null });

// Else the package turns push messages off.
delete NativeModulesProxy.ExpoGo;
