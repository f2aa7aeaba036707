import { success } from '@/core/replies/results';
import {
  id,
  ifMissing,
  instant,
  listOf,
  number,
  optional,
  or,
  recordOf,
  type Shape,
  type Shaped,
  text,
} from '@/core/replies/shapes';
import { coupon } from '@/modules/wallet/coupons';

const address: Shape<string> = (given) => text(given) || undefined;

/** What a doctor has sent to a patient. */
const receivedFields = {
  uploadid: optional(id),
  channelid: optional(id),
  token: optional(id),
  pagetype: optional(text),
  sender: optional(text),
  /** The name of a form of the doctor's own. */
  customform: optional(text),
  msg: optional(text),
  received: optional(instant),
  date: optional(instant),
  coupons: optional(listOf(coupon)),
  /** What was ordered with it, and what came of that. */
  orderid: optional(id),
  partnercode: optional(text),
  labresultid: optional(id),
  endorsementid: optional(id),
  /** The doctors whom a referral names. */
  metadata: optional(recordOf({ usertags: optional(listOf(text)) })),
};

/** A discount ID or a prescription that the patient keeps on the account. */
const documentFields = {
  uploadid: optional(id),
  docid: optional(id),
  filename: optional(text),
  url: optional(address),
  idtype: optional(text),
  prescriptiontype: optional(text),
  datecreated: optional(instant),
};

const materialFields = {
  materialid: optional(id),
  title: optional(text),
  author: optional(text),
  dateshared: optional(instant),
  coverurl: optional(text),
  pxmaterialtype: optional(text),
  files: optional(listOf(recordOf({ key: id, mime: optional(text) }))),
};

const fileFields = {
  ...receivedFields,
  ...documentFields,
  ...materialFields,
  msgid: optional(id),
  mimetype: optional(text),
  /** When `url` stops working, in seconds since the epoch; 0 where it doesn't say. */
  expiry: optional(number),
};

export const receivedFile = recordOf(receivedFields);
const uploadedDocument = recordOf(documentFields);
const educMaterial = recordOf({ ...materialFields, msgid: id, token: or(id, '') });

/** What a partner laboratory has sent. */
const labResult = recordOf({
  uploadid: optional(id),
  sourcelab: optional(text),
  /** Empty where no doctor had asked for the test. */
  token: optional(id),
  patient: optional(recordOf({ firstname: optional(text), lastname: optional(text) })),
  resulttype: or(listOf(recordOf({ name: or(text, '') })), []),
  datereceived: optional(instant),
});

export const fileReply = recordOf(fileFields);
export const signedFileReply = recordOf({ ...fileFields, url: address });
export const receivedFilesReply = listOf(receivedFile);
export const labResultsReply = listOf(labResult);
export const documentsReply = recordOf({ result: success, ids: ifMissing(listOf(uploadedDocument), []) });
export const educMaterialsReply = recordOf({ pxmaterials: listOf(educMaterial) });

export const uploadedReply = recordOf({ ...fileFields, result: success });
export const sessionUploadReply = recordOf({ ...fileFields, result: success, url: address });
export const letterUploadReply = recordOf({ fileid: id, fileurl: address });
export const pictureUploadReply = recordOf({ result: success, fileid: id, fileurl: address });

/** All that is known of one file, of whatever kind. */
export type FileRecord = Shaped<typeof fileReply>;
export type SignedFile = Shaped<typeof signedFileReply>;
export type ReceivedFile = Shaped<typeof receivedFile>;
export type UploadedDocument = Shaped<typeof uploadedDocument>;
export type LabResult = Shaped<typeof labResult>;
export type EducMaterial = Shaped<typeof educMaterial> & { uploadid: string };
