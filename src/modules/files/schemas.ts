import { success } from '@/core/schemas/results';
import {
  fallback,
  type Infer,
  id,
  instant,
  listOf,
  number,
  optional,
  recordOf,
  type Schema,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { couponSchema } from '@/modules/wallet/coupons';

const address: Schema<string> = (given) => text(given) || undefined;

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
  coupons: optional(listOf(couponSchema)),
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
const educMaterial = recordOf({ ...materialFields, msgid: id, token: fallback(id, '') });

/** What a partner laboratory has sent. */
const labResult = recordOf({
  uploadid: optional(id),
  sourcelab: optional(text),
  /** Empty where no doctor had asked for the test. */
  token: optional(id),
  patient: optional(recordOf({ firstname: optional(text), lastname: optional(text) })),
  resulttype: fallback(listOf(recordOf({ name: fallback(text, '') })), []),
  datereceived: optional(instant),
});

export const fileReply = recordOf(fileFields);
export const signedFileReply = recordOf({ ...fileFields, url: address });
export const receivedFilesReply = listOf(receivedFile);
export const labResultsReply = listOf(labResult);
export const documentsReply = recordOf({ result: success, ids: withDefault(listOf(uploadedDocument), []) });
export const educMaterialsReply = recordOf({ pxmaterials: listOf(educMaterial) });

export const uploadedReply = recordOf({ ...fileFields, result: success });
export const sessionUploadReply = recordOf({ ...fileFields, result: success, url: address });
export const letterUploadReply = recordOf({ fileid: id, fileurl: address });
export const pictureUploadReply = recordOf({ result: success, fileid: id, fileurl: address });

/** All that is known of one file, of whatever kind. */
export type FileRecord = Infer<typeof fileReply>;
export type SignedFile = Infer<typeof signedFileReply>;
export type ReceivedFile = Infer<typeof receivedFile>;
export type UploadedDocument = Infer<typeof uploadedDocument>;
export type LabResult = Infer<typeof labResult>;
export type EducMaterial = Infer<typeof educMaterial> & { uploadid: string };
