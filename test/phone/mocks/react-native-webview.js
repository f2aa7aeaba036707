require('react-native').NativeModules.RNCWebViewModule = {};
