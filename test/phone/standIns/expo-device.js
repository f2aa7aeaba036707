require('../expoModule')('ExpoDevice', { getPlatformFeaturesAsync: async () => [] });
