export type DeviceDetails = {
  systemName: string;
  systemVersion: string;
  appVersion: string;
  deviceBrand?: string;
  /** The id of the model. All devices of a model have the same id. */
  deviceID?: string;
};
