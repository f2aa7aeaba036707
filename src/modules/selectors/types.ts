import type { UploadConfig } from '@/modules/files/cloud/types';
import type { CloudFileType } from '@/modules/files/kinds';
import type { FileRecord } from '@/modules/files/schemas';
import type { PickedFile } from '@/platform/pictures/pickers.types';

import type { FileSource } from './media/constants';
import type { ReturnTarget } from './returnSelectorResult';
import type { TimeSlot, TimeSlotOptions } from './time/createTimeSlots';

export type { DateTimePickerParams } from './date/types';

export type TimePickerParams = ReturnTarget & TimeSlotOptions & { title?: string; selectedTime?: TimeSlot };

/**
 * The file that the patient has chosen. `url` always leads to the file. All other fields are optional:
 *
 * - An earlier upload has the fields of `FileRecord`.
 * - A new file has the fields of the upload's response.
 * - A new file that wasn't uploaded has the fields of `PickedFile`.
 */
export type MediaPayload = FileRecord &
  Partial<PickedFile> & { result?: number; fileid?: string; fileurl?: string; source?: string };

export type MediaResult = { __selectorSource?: string; mediaPayload?: MediaPayload; individualItemIndex?: number };

export type UploadParams = ReturnTarget & {
  title?: string;
  /** The back end's type for the file. Without a type, the file isn't uploaded. */
  cloudFileType?: CloudFileType;
  /** Identifies the patient record (a patient's data at one doctor) to which the file belongs, if there is one. */
  token?: string;
  uploadConfig?: UploadConfig;
  /** For a response without the `result` 1, returns a truthy value if the upload was successful anyway. */
  resHandler?: (response: MediaPayload) => unknown;
  /** True if the screen that opened the selector uploads the file, so that the selector doesn't. */
  requesterWillHandle?: boolean;
  /** Returns the picked file without an upload. */
  testMode?: boolean;
  /** Shows only earlier uploads of this type of ID. By default, shows all types. */
  idType?: string;
};

export type MediaChooserParams = UploadParams & {
  excludedOptions?: readonly FileSource[];
  /** Opens this source of files immediately. */
  targetOpt?: FileSource;
  skipPreview?: boolean;
  /** The chat for which the patient chooses a file. In a chat, the patient can't choose an earlier upload. */
  channelid?: string;
  /** With "prescription", the patient can choose an earlier prescription instead of an earlier ID. */
  targetCloudType?: string;
  __internalGroupKey?: string;
};

export type CameraRollParams = UploadParams & {
  /** The current picture. The patient can keep or replace it. */
  initialValue?: MediaPayload;
  onlyUse?: 'CAMERA';
  /** Hides earlier uploads. */
  noCloud?: boolean;
};
