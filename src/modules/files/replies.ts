import { listOf, optional, or, recordOf, type Shaped, text } from '@/core/requests/shapes';
import { coupon } from '@/modules/wallet/coupons';

/** What a doctor has sent to a patient. */
const receivedFile = recordOf({
  uploadid: optional(text),
  channelid: optional(text),
  pagetype: optional(text),
  /** The name of a form of the doctor's own. */
  customform: optional(text),
  msg: optional(text),
  received: optional(text),
  date: optional(text),
  coupons: optional(listOf(coupon)),
});

/** What a partner laboratory has sent. */
const labResult = recordOf({
  uploadid: optional(text),
  sourcelab: text,
  /** Empty where no doctor had asked for the test. */
  token: optional(text),
  patient: optional(recordOf({ firstname: optional(text), lastname: optional(text) })),
  resulttype: or(listOf(recordOf({ name: or(text, '') })), []),
  datereceived: optional(text),
});

const educMaterial = recordOf({
  msgid: text,
  token: or(text, ''),
  title: optional(text),
  author: optional(text),
  dateshared: optional(text),
  coverurl: optional(text),
  pxmaterialtype: optional(text),
});

export type ReceivedFile = Shaped<typeof receivedFile>;
export type LabResult = Shaped<typeof labResult>;
export type EducMaterial = Shaped<typeof educMaterial> & { uploadid: string };

export const receivedFilesReply = listOf(receivedFile);
export const labResultsReply = listOf(labResult);
export const educMaterialsReply = recordOf({ pxmaterials: listOf(educMaterial) });
