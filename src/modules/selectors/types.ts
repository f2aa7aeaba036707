import type { SelectorRequest } from './answerCaller';

type UploadParams = SelectorRequest & {
  title?: string;
  /** Which store takes the file; without one it stays on the phone. */
  cloudFileType?: string;
  /** The patient record that the file is uploaded for. */
  token?: string;
  uploadConfig?: object;
  /** Accepts an upload whose `result` is not 1. */
  // biome-ignore lint/suspicious/noExplicitAny: each store has a reply of its own
  resHandler?: (reply: any) => boolean;
  /** The picked file itself is the answer. */
  requesterWillHandle?: boolean;
  testMode?: boolean;
  idType?: string;
};

export type MediaChooserParams = UploadParams & {
  excludedOptions?: string[];
  /** The option that starts at once. */
  targetOpt?: string;
  skipPreview?: boolean;
  channelid?: string;
  targetCloudType?: string;
  navigationPopCount?: number;
  __internalGroupKey?: string;
};

export type CameraRollParams = UploadParams & { initialValue?: object; onlyUse?: string; noCloud?: boolean };

export type TimePickerParams = SelectorRequest & {
  title?: string;
  /** Minutes between two slots. */
  interval?: number;
  minTime?: string;
  maxTime?: string;
  selectedTime?: { value: string; text: string };
};

export type DateTimePickerParams = SelectorRequest & {
  title?: string;
  __modifier?: string;
  /** Weekdays, 0 for Monday. */
  allowedDay?: number[];
  blockedDates?: string[];
  minDate?: string;
  chosenDate?: string;
  extraInfo?: object;
};
