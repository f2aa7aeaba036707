import { success } from '@/core/schemas/results';
import {
  fallback,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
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
  metadata: optional(objectOf({ usertags: optional(listOf(text)) })),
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
  files: optional(listOf(objectOf({ key: id, mime: optional(text) }))),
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

export const receivedFileSchema = objectOf(receivedFields);
const uploadedDocument = objectOf(documentFields);
const educMaterial = objectOf({ ...materialFields, msgid: id, token: fallback(id, '') });

/** What a partner laboratory has sent. */
const labResult = objectOf({
  uploadid: optional(id),
  sourcelab: optional(text),
  /** Empty where no doctor had asked for the test. */
  token: optional(id),
  patient: optional(objectOf({ firstname: optional(text), lastname: optional(text) })),
  resulttype: fallback(listOf(objectOf({ name: fallback(text, '') })), []),
  datereceived: optional(instant),
});

export const fileResponseSchema = objectOf(fileFields);
export const signedFileResponseSchema = objectOf({ ...fileFields, url: address });
export const receivedFilesResponseSchema = listOf(receivedFileSchema);
export const labResultsResponseSchema = listOf(labResult);
export const documentsResponseSchema = objectOf({ result: success, ids: withDefault(listOf(uploadedDocument), []) });
export const educMaterialsResponseSchema = objectOf({ pxmaterials: listOf(educMaterial) });

export const uploadedResponseSchema = objectOf({ ...fileFields, result: success });
export const sessionUploadResponseSchema = objectOf({ ...fileFields, result: success, url: address });
export const letterUploadResponseSchema = objectOf({ fileid: id, fileurl: address });
export const pictureUploadResponseSchema = objectOf({ result: success, fileid: id, fileurl: address });

/** All that is known of one file, of whatever kind. */
export type FileRecord = Infer<typeof fileResponseSchema>;
export type SignedFile = Infer<typeof signedFileResponseSchema>;
export type ReceivedFile = Infer<typeof receivedFileSchema>;
export type UploadedDocument = Infer<typeof uploadedDocument>;
export type LabResult = Infer<typeof labResult>;
export type EducMaterial = Infer<typeof educMaterial> & { uploadid: string };
