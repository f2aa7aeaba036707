/*
 * Turns a file type and a set of ids into a request that `cloudFilesFetch` can run. Each creator
 * looks at the ids in a fixed order and settles on a single file or a list, or returns undefined
 * if a needed id is missing. Creating a request has no side effects: the URL is built when
 * `getUrl` is called, inside the error handling of `cloudFilesFetch`, and the store changes when
 * `saveData` is called with the parsed response.
 */
import type { QueryValues } from '@/core/requests/path';

import { ENDPOINTS } from '../endpoints';
import type { CloudFileType } from '../kinds';
import {
  documentsResponseSchema,
  educMaterialsResponseSchema,
  type FileRecord,
  fileResponseSchema,
  labResultsResponseSchema,
  receivedFilesResponseSchema,
  type SignedFile,
  signedFileResponseSchema,
} from '../schemas';
import type { FileRequest } from './cloudFilesFetch';
import { educUploadIDSeparator } from './educUploadID';
import { addCache, addList } from './storeFiles';

/**
 * Which fields count depends on the file type. A creator ignores those it doesn't read: the one
 * for prescriptions, for example, has no use for `idtype`.
 */
export type FetchParams = {
  uploadid?: string;
  docid?: string;
  orderid?: string;
  idtype?: string;
  /** The id of a chat, to fetch only its files. */
  channel?: string;
  /** For an educational material: fetches its details instead of its PDF. */
  infoOnly?: boolean;
  /** `loaId` is the id of a lab order, to fetch only its results. */
  params?: QueryValues & { loaId?: string };
};

/** Lets TypeScript infer the type of the response from `responseSchema`. */
const createRequest = <Data>(request: FileRequest<Data>) => request;

type SingleFileOptions = {
  name: string;
  fileType: CloudFileType;
  getUrl: () => string;
  /** The upload id under which the file is cached. By default, this is the `uploadid` in the response. */
  cacheKey?: string;
};

/**
 * Saves the file for whoever requested it: under the patient record if there is a `recordToken`,
 * otherwise under the account.
 */
const createSingleFileRequest = ({ name, fileType, getUrl, cacheKey }: SingleFileOptions) =>
  createRequest<SignedFile>({
    name,
    getUrl,
    responseSchema: signedFileResponseSchema,
    saveData: (data, recordToken) => addCache({ type: fileType, token: recordToken, uploadid: cacheKey, data }),
  });

type DocumentListOptions = { name: string; fileType: 'id' | 'prescription'; getUrl: () => string; idtype?: string };

/**
 * Stores the response twice: as a list, and as single files that can be looked up by their ids.
 */
const createDocumentListRequest = ({ name, fileType, getUrl, idtype }: DocumentListOptions) =>
  createRequest({
    name,
    getUrl,
    responseSchema: documentsResponseSchema,
    saveData({ ids: documents }, recordToken) {
      // Without an `idtype`, ignore `recordToken`, because the documents belong to the account.
      const ownerToken = idtype ? recordToken : undefined;
      // For example, the `idtype` "x" with the token "t" is stored under "t" and "x". Without an
      // `idtype`, the keys are `ACCOUNT_KEY` and `ALL_FILES`, whatever the token.
      addList({ type: fileType, token: ownerToken, channel: idtype, data: documents });
      // `addList` gets no `shouldCacheItems`, so this call does the caching. It passes no
      // `uploadid`, because each document in the array is cached by its own.
      addCache({ type: fileType, token: ownerToken, data: documents });
    },
  });

/** In the back end, files from doctors have the type "session". */
function createReceivedFilesRequest({ uploadid, channel: chatId, params: queryValues }: FetchParams) {
  // The most specific id wins: an upload id takes precedence over a chat, and a chat over the full
  // list.
  if (uploadid) {
    return createSingleFileRequest({
      name: 'sessionSpecificUploadID',
      fileType: 'session',
      getUrl: () => ENDPOINTS.sessionFile(uploadid),
      cacheKey: uploadid,
    });
  }
  if (chatId) {
    return createRequest({
      name: 'sessionSpecificChannel',
      getUrl: () => ENDPOINTS.channelFiles(chatId),
      responseSchema: receivedFilesResponseSchema,
      // Leaves out `shouldCacheItems`, so only the list is stored. The request for all chats below
      // also caches the items.
      saveData: (files, recordToken) => addList({ type: 'session', token: recordToken, channel: chatId, data: files }),
    });
  }
  return createRequest({
    name: 'sessionAllChannels',
    // Only this request uses the query values. They are ignored if an upload id or a chat is
    // given.
    getUrl: () => ENDPOINTS.receivedFiles(queryValues),
    responseSchema: receivedFilesResponseSchema,
    saveData: (files, recordToken) =>
      addList({ type: 'session', token: recordToken, data: files, shouldCacheItems: true }),
  });
}

function createAttachmentRequest({ uploadid }: FetchParams) {
  // Without an id there is no URL to build. `cloudFilesFetch` rejects an undefined request without
  // sending anything.
  if (!uploadid) return;
  return createSingleFileRequest({
    name: 'attachment',
    fileType: 'attachment',
    getUrl: () => ENDPOINTS.attachment(uploadid),
    cacheKey: uploadid,
  });
}

function createIdentityCardRequest({ uploadid, docid: documentId, idtype }: FetchParams) {
  // The type of card is checked before the document id, so if both are given, the result is a list
  // and not a single file.
  if (idtype) {
    return createDocumentListRequest({
      name: 'idsSpecificIDType',
      fileType: 'id',
      getUrl: () => ENDPOINTS.ids(idtype),
      idtype,
    });
  }
  // The document id goes into the URL, and the upload id is only the cache key. If `uploadid` is
  // missing, the one in the response is used. The file is also cached by the `docid` of the
  // response.
  if (documentId) {
    return createSingleFileRequest({
      name: 'idsDocID',
      fileType: 'id',
      getUrl: () => ENDPOINTS.id(documentId),
      cacheKey: uploadid,
    });
  }
  return createDocumentListRequest({ name: 'idsAll', fileType: 'id', getUrl: () => ENDPOINTS.ids() });
}

function createPrescriptionRequest({ uploadid, docid: documentId }: FetchParams) {
  // An `uploadid` alone doesn't select a single prescription. Without a document id, the whole
  // list is fetched.
  if (documentId) {
    return createSingleFileRequest({
      name: 'prescriptionsDocId',
      fileType: 'prescription',
      getUrl: () => ENDPOINTS.prescription(documentId),
      cacheKey: uploadid,
    });
  }
  return createDocumentListRequest({
    name: 'prescriptionsAll',
    fileType: 'prescription',
    getUrl: () => ENDPOINTS.prescriptions,
  });
}

function createOrderAttachmentRequest({ uploadid, orderid }: FetchParams) {
  // The URL needs both ids, so one of them isn't enough. Only the upload id becomes the cache key.
  if (!uploadid || !orderid) return;
  return createSingleFileRequest({
    name: 'orderAttachment',
    fileType: 'order',
    getUrl: () => ENDPOINTS.orderAttachment(orderid, uploadid),
    cacheKey: uploadid,
  });
}

function createOrderFileRequest({ uploadid, orderid }: FetchParams) {
  if (!uploadid || !orderid) return;
  // Has no `saveData`, so `cloudFilesFetch` only returns the file to its caller, even if
  // `shouldDispatchToStore` is true.
  return createRequest({
    name: 'orderFileId',
    getUrl: () => ENDPOINTS.orderFile(orderid, uploadid),
    responseSchema: signedFileResponseSchema,
  });
}

function createPublicOrderFileRequest({ uploadid }: FetchParams) {
  if (!uploadid) return;
  return createSingleFileRequest({
    name: 'orderPublicFile',
    fileType: 'orderpublicfile',
    getUrl: () => ENDPOINTS.orderPublicFile(uploadid),
    cacheKey: uploadid,
  });
}

function createLabResultsRequest({ uploadid, params: queryValues }: FetchParams) {
  // With an upload id, the query values have no effect, including `loaId`.
  if (uploadid) {
    return createSingleFileRequest({
      name: 'labResultsSpecificUploadID',
      fileType: 'labresults',
      getUrl: () => ENDPOINTS.labResult(uploadid),
      cacheKey: uploadid,
    });
  }
  // `loaId` stays in the query values as well, so it both limits the response and selects the
  // list. Without it, the results go to the list of all files.
  const labOrderId = queryValues?.loaId;
  return createRequest({
    name: 'labResults',
    getUrl: () => ENDPOINTS.labResults(queryValues),
    responseSchema: labResultsResponseSchema,
    // The store has a separate list for each lab order. `channel` is the key of this list.
    saveData: (labResults, recordToken) =>
      addList({ type: 'labresults', token: recordToken, channel: labOrderId, data: labResults }),
  });
}

/**
 * Depends on no parameters, so one shared object is enough. `saveData` ignores the token, which
 * puts the materials under the account.
 */
const allMaterialsRequest = createRequest({
  name: 'educAll',
  getUrl: () => ENDPOINTS.educMaterials,
  responseSchema: educMaterialsResponseSchema,
  saveData({ pxmaterials }) {
    // `createMaterialRequest` takes the id of a material as `uploadid`, so `msgid` is copied
    // there. It replaces an `uploadid` that the material already has.
    const materials = pxmaterials.map((material) => ({ ...material, uploadid: material.msgid }));
    addList({ type: 'educ', data: materials, shouldCacheItems: true });
  },
});

/** The back end calls educational materials "educ". */
function createMaterialRequest({ uploadid, infoOnly }: FetchParams) {
  if (!uploadid) return allMaterialsRequest;
  // "m1:a.pdf" becomes "m1" and "a.pdf". For "m1", `fileKey` is undefined and the request is for
  // the material itself.
  const [materialId, fileKey] = educUploadIDSeparator(uploadid);
  // Uses the complete `uploadid` and not `materialId`. Otherwise, two files of the same material
  // would overwrite each other in the cache.
  const saveData = (data: FileRecord) => addCache({ type: 'educ', uploadid, data });
  // Must come before the check of `infoOnly`, which applies only to a whole material.
  if (fileKey) {
    return createRequest<FileRecord>({
      name: 'educSpecificFile',
      getUrl: () => ENDPOINTS.educFile(materialId, fileKey),
      responseSchema: signedFileResponseSchema,
      saveData,
    });
  }
  if (infoOnly) {
    return createRequest<FileRecord>({
      name: 'educMaterialInfo',
      getUrl: () => ENDPOINTS.educMaterial(materialId),
      responseSchema: fileResponseSchema,
      saveData,
    });
  }
  // The details and the PDF of a material are cached under the same key, because both requests
  // share `saveData`.
  return createRequest<FileRecord>({
    name: 'educCustomFilePDF',
    getUrl: () => ENDPOINTS.educPDF(materialId),
    responseSchema: signedFileResponseSchema,
    saveData,
  });
}

/**
 * The keys are file types. Each creator takes `FetchParams`, and its result, even undefined, can
 * be passed to `cloudFilesFetch`.
 */
export const requestCreators = {
  attachment: createAttachmentRequest,
  id: createIdentityCardRequest,
  prescription: createPrescriptionRequest,
  session: createReceivedFilesRequest,
  order: createOrderAttachmentRequest,
  orderfile: createOrderFileRequest,
  labresults: createLabResultsRequest,
  orderpublicfile: createPublicOrderFileRequest,
  educ: createMaterialRequest,
};
