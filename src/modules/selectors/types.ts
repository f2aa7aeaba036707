import type { UploadConfig } from '@/modules/files/cloud/types';
import type { CloudFileType } from '@/modules/files/kinds';
import type { FileRecord } from '@/modules/files/schemas';
import type { PickedFile } from '@/platform/pictures/pickers.types';

import type { Option } from './media/constants';
import type { SelectorRequest } from './returnSelectorResult';
import type { Hours, TimeSlot } from './time/createTimeSlots';

export type { DateTimePickerParams } from './date/types';

export type TimePickerParams = SelectorRequest & Hours & { title?: string; selectedTime?: TimeSlot };

/** The record of an upload or of a stored file, or the picked file itself; `url` is always where it can be seen. */
export type MediaPayload = FileRecord &
  Partial<PickedFile> & { result?: number; fileid?: string; fileurl?: string; source?: string };

export type MediaResult = { __selectorSource?: string; mediaPayload?: MediaPayload; individualItemIndex?: number };

export type UploadParams = SelectorRequest & {
  title?: string;
  /** Which store takes the file; without one it stays on the phone. */
  cloudFileType?: CloudFileType;
  /** The patient record that the file is uploaded for. */
  token?: string;
  uploadConfig?: UploadConfig;
  /** Accepts an upload whose `result` is not 1. */
  resHandler?: (reply: MediaPayload) => unknown;
  /** The picked file itself is the answer. */
  requesterWillHandle?: boolean;
  testMode?: boolean;
  /** Which of the account's ID pictures are offered; all by default. */
  idType?: string;
};

export type MediaChooserParams = UploadParams & {
  excludedOptions?: readonly Option[];
  /** The option that starts at once. */
  targetOpt?: Option;
  skipPreview?: boolean;
  /** A chat is offered no stored files. */
  channelid?: string;
  /** "prescription" offers the stored prescriptions in place of the IDs. */
  targetCloudType?: string;
  __internalGroupKey?: string;
};

export type CameraRollParams = UploadParams & {
  /** Shown first, to be kept or replaced. */
  initialValue?: MediaPayload;
  onlyUse?: 'CAMERA';
  noCloud?: boolean;
};
