export type DeviceDetails = {
  systemName: string;
  systemVersion: string;
  appVersion: string;
  deviceBrand?: string;
  /** Of the model, not of this one device. */
  deviceID?: string;
};
