// The list of system features contains one without a name: the version of the graphics interface.
require('../mockExpoModule')('ExpoDevice', {
  getPlatformFeaturesAsync: async () => [null, 'android.hardware.camera'],
});
