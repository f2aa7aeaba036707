import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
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
} from '@/core/schemas/schema';
import { couponSchema } from '@/modules/wallet/programmeCoupons';

const urlSchema: Schema<string> = (input) => text(input) || undefined;

/** Fields of a file that a doctor sent to a patient. */
const receivedFields = {
  uploadid: optional(id),
  channelid: optional(id),
  token: optional(id),
  pagetype: optional(text),
  sender: optional(text),
  /** The name of a form that a doctor has created. */
  customform: optional(text),
  msg: optional(text),
  received: optional(instant),
  date: optional(instant),
  coupons: optional(listOf(couponSchema)),
  /** The order of the prescribed medicines, or the booking of the requested laboratory tests. */
  orderid: optional(id),
  partnercode: optional(text),
  labresultid: optional(id),
  endorsementid: optional(id),
  /** A referral contains the usertags of the doctors to whom it refers the patient. */
  metadata: optional(objectOf({ usertags: optional(listOf(text)) })),
};

/** Fields of a prescription or a photo of an identity card that the patient uploaded to the account. */
const documentFields = {
  uploadid: optional(id),
  docid: optional(id),
  filename: optional(text),
  url: optional(urlSchema),
  /** The type of an ID card's picture, such as "idfront". */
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
  /** When `url` expires, in seconds since the epoch. 0 if the URL contains no expiry. */
  expiry: optional(number),
};

export const receivedFileSchema = objectOf(receivedFields);
const uploadedDocumentSchema = objectOf(documentFields);
const educMaterialSchema = objectOf({ ...materialFields, msgid: id, token: fallback(id, '') });

/** A test result from a partner laboratory. */
const labResultSchema = objectOf({
  uploadid: optional(id),
  sourcelab: optional(text),
  /** The patient's record at the doctor who requested the test. Empty if no doctor requested it. */
  token: optional(id),
  patient: optional(objectOf({ firstname: optional(text), lastname: optional(text) })),
  resulttype: fallback(listOf(objectOf({ name: fallback(text, '') })), []),
  datereceived: optional(instant),
});

export const fileResponseSchema = objectOf(fileFields);
export const signedFileResponseSchema = objectOf({ ...fileFields, url: urlSchema });
export const receivedFilesResponseSchema = listOf(receivedFileSchema);
export const labResultsResponseSchema = listOf(labResultSchema);
export const documentsResponseSchema = objectOf({
  result: success,
  ids: defaultIfMissing(listOf(uploadedDocumentSchema), []),
});
export const educMaterialsResponseSchema = objectOf({ pxmaterials: listOf(educMaterialSchema) });

export const uploadedResponseSchema = objectOf({ ...fileFields, result: success });
export const sessionUploadResponseSchema = objectOf({ ...fileFields, result: success, url: urlSchema });
export const letterUploadResponseSchema = objectOf({ fileid: id, fileurl: urlSchema });
export const pictureUploadResponseSchema = objectOf({ result: success, fileid: id, fileurl: urlSchema });

/** A file of any type. Each type of file has only some of these fields. */
export type FileRecord = Infer<typeof fileResponseSchema>;
export type SignedFile = Infer<typeof signedFileResponseSchema>;
export type ReceivedFile = Infer<typeof receivedFileSchema>;
export type UploadedDocument = Infer<typeof uploadedDocumentSchema>;
export type LabResult = Infer<typeof labResultSchema>;
export type EducMaterial = Infer<typeof educMaterialSchema> & { uploadid: string };
