/*
 * Keeps an in-memory list that ties stored files to a document type, an id and a date, and serves
 * it over the API. Sample files and uploads both enter through `addDocument`, after the file store
 * has given the file its own id. On reads, the list is first narrowed to what the caller may
 * access, then searched or filtered, and only then turned into replies with signed URLs. Insurers'
 * letters and profile pictures skip the list, so the document routes don't return them.
 */
import type { Context } from 'hono';

import type { FileRecord } from '@/modules/files/schemas';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import type { StoredFile } from './FileStore.ts';
import { fileServiceFeature } from './fileServices.ts';
import { fileFeature } from './files.ts';

/**
 * Each entry is also a path segment: the loop below creates a list, a single-document and an
 * upload route for it.
 */
const documentTypes = ['ids', 'prescriptions'] as const;
type DocumentType = (typeof documentTypes)[number];

type AccountDocument = {
  documentType: DocumentType;
  docid: string;
  file: StoredFile;
  datecreated: string;
  idtype?: string;
};

/**
 * Goes out with HTTP status 200, so a client has to read `result` to notice the refusal.
 */
const rejectedResponse = { result: 0 };

/**
 * Adds the endpoints for files that patients upload to their account: discount IDs (photos of identity cards that give
 * a discount), prescriptions, insurers' letters and profile pictures.
 */
export function documentFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { fileStore, createSignedURL } = sandbox.getFeature(fileFeature);
  const { canAccess, serializeFile, getCaller, storeUpload } = sandbox.getFeature(fileServiceFeature);
  /** The documents of all accounts, newest first. */
  const storedDocuments: AccountDocument[] = [];

  const addDocument = (documentType: DocumentType, file: StoredFile, idtype?: string) => {
    // Both document types share one count and nothing leaves the list, so ids don't repeat: with
    // two documents stored, the next is "doc3".
    const docid = `doc${storedDocuments.length + 1}`;
    const newDocument = { documentType, docid, file, datecreated: toISO(sandbox.clock.now()), idtype };
    storedDocuments.unshift(newDocument);
    return newDocument;
  };
  // Takes `file` out of the spread, so that its owner and `readContent` stay out of the reply.
  const serializeDocument = ({ documentType, file, ...document }: AccountDocument) =>
    checkResponseType<FileRecord>()({
      ...serializeFile(file),
      ...document,
      prescriptiontype: documentType === 'prescriptions' ? 'custom' : undefined,
    });
  // The caller is passed without a token, so `canAccess` goes by the account, which must own the
  // file or have claimed its record. Without an `accountid` the result is empty.
  const getDocuments = (documentType: DocumentType, accountid?: string) =>
    storedDocuments.filter(
      (document) => document.documentType === documentType && canAccess({ accountid }, document.file),
    );
  const getDocumentsOfCaller = (documentType: DocumentType, context: Context) =>
    getDocuments(documentType, getCaller(context).accountid);

  sandbox.getFeature(samplePatientFeature).forEachFamily(({ account }) => {
    addDocument('ids', fileStore.addSample('discountID.jpg', { accountid: account.id }), 'idfront');
    addDocument('prescriptions', fileStore.addSample('prescriptionPhoto.jpg', { accountid: account.id }));
  });

  const api = sandbox.host('api').basePath('/api');
  for (const documentType of documentTypes) {
    api.get(`/${documentType}`, (context) => {
      const requestedIDType = context.req.query('idtype');
      const matchingDocuments = getDocumentsOfCaller(documentType, context).filter(
        ({ idtype }) => !requestedIDType || idtype === requestedIDType,
      );
      // The key is `ids` for prescriptions too.
      return context.json({ result: 1, ids: matchingDocuments.map(serializeDocument) });
    });
    api.get(`/${documentType}/:doc`, (context) => {
      // Searches the caller's documents only, so another account's id gives the same 404 as an
      // unknown one.
      const document = getDocumentsOfCaller(documentType, context).find(
        ({ docid }) => docid === context.req.param('doc'),
      );
      if (!document) throw httpError(404, 'The account has no such document.');
      return context.json(serializeDocument(document));
    });
    api.post(`/${documentType}`, async (context) => {
      const { file, fields } = await storeUpload(context, getCaller(context));
      // `idtype` is a text field of the multipart body, so it is known only once `storeUpload` has
      // parsed the request.
      if (documentType === 'ids' && !fields.idtype) return context.json(rejectedResponse);
      const newDocument = addDocument(documentType, file, fields.idtype);
      return context.json({ result: 1, ...serializeDocument(newDocument) });
    });
  }

  api.post('/hmo/eloa', async (context) => {
    const { file } = await storeUpload(context, getCaller(context));
    return context.json({ fileid: file.uploadid, fileurl: createSignedURL(file, 'expiry time') });
  });
  api.post('/patient/account/profileupload', async (context) => {
    const { file } = await storeUpload(context, { accountid: sessions.requireAccount(context).id });
    if (!file.mimetype.startsWith('image/')) return context.json(rejectedResponse);
    return context.json({ result: 1, fileid: file.uploadid, fileurl: createSignedURL(file, 'expiry time') });
  });

  return {
    getDiscountIDs: (accountid: string) => getDocuments('ids', accountid),
    /** Returns the photo of an identity card, or undefined if the card belongs to another account. */
    getDiscountIDPicture(context: Context, docid: string) {
      const discountID = getDocumentsOfCaller('ids', context).find((document) => document.docid === docid);
      return discountID && serializeFile(discountID.file);
    },
  };
}
