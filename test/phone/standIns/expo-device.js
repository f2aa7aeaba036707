// The version of the graphics interface stands among the features without a name.
require('../expoModule')('ExpoDevice', { getPlatformFeaturesAsync: async () => [null, 'android.hardware.camera'] });
