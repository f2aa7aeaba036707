/*
 * Picks the request that fits a kind of file and the given ids, and describes it as data: a name,
 * a way to get the URL, a response schema and usually a step that saves the reply. Nothing is sent
 * here. The saving steps run later, with the parsed reply and the token of the asker, and write to
 * the store through `addCache` and `addList`. Where a needed id is missing, the result is
 * undefined instead of a form.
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
import type { FetchForm } from './cloudFilesFetch';
import { educUploadIDSeparator } from './educUploadID';
import { addCache, addList } from './storeWriters';

export type FetchParams = {
  uploadid?: string;
  docid?: string;
  orderid?: string;
  idtype?: string;
  channel?: string;
  /** Of a material: its details, not its text as a PDF. */
  infoOnly?: boolean;
  /** Joins the query of a list. */
  params?: QueryValues & { loaId?: string };
};

/**
 * Returns its argument unchanged. It exists for the types: `Data` is inferred from the form, so
 * `keep` gets a typed reply.
 */
const form = <Data>(given: FetchForm<Data>) => given;

const oneFile = (returnType: string, type: CloudFileType, url: () => string, uploadid?: string) =>
  form<SignedFile>({
    returnType,
    url,
    reply: signedFileResponseSchema,
    // `uploadid` can be undefined here, for example if only a `docid` was given. `addCache` then
    // uses the upload id from the reply.
    keep: (data, token) => addCache({ type, token, uploadid, data }),
  });

const documents = (returnType: string, type: 'id' | 'prescription', url: string, channel?: string) =>
  form({
    returnType,
    url: () => url,
    reply: documentsResponseSchema,
    keep({ ids: data }, asker) {
      // Without a `channel`, the token is dropped and the documents are stored under the account,
      // even if the request was made with a record's token.
      const token = channel && asker;
      addList({ type, token, channel, data });
      // The list above is added without `shouldCacheItems`, so the documents are cached in a
      // separate step, each by its own ids.
      addCache({ type, token, data });
    },
  });

function session({ uploadid, channel, params }: FetchParams) {
  if (uploadid) return oneFile('sessionSpecificUploadID', 'session', () => ENDPOINTS.sessionFile(uploadid), uploadid);
  return form({
    returnType: channel ? 'sessionSpecificChannel' : 'sessionAllChannels',
    url: () => (channel ? ENDPOINTS.channelFiles(channel) : ENDPOINTS.receivedFiles(params)),
    reply: receivedFilesResponseSchema,
    // Items are cached only from the list of all channels. The list of a single channel is stored
    // without caching its items.
    keep: (data, token) => addList({ type: 'session', token, channel, data, shouldCacheItems: !channel }),
  });
}

function attachment({ uploadid }: FetchParams) {
  return uploadid ? oneFile('attachment', 'attachment', () => ENDPOINTS.attachment(uploadid), uploadid) : undefined;
}

function id({ uploadid, docid, idtype }: FetchParams) {
  // The order matters: with both an `idtype` and a `docid`, the list for that type is fetched and
  // the `docid` is ignored.
  if (idtype) return documents('idsSpecificIDType', 'id', ENDPOINTS.ids(idtype), idtype);
  if (docid) return oneFile('idsDocID', 'id', () => ENDPOINTS.id(docid), uploadid);
  return documents('idsAll', 'id', ENDPOINTS.ids());
}

function prescription({ uploadid, docid }: FetchParams) {
  if (docid) return oneFile('prescriptionsDocId', 'prescription', () => ENDPOINTS.prescription(docid), uploadid);
  return documents('prescriptionsAll', 'prescription', ENDPOINTS.prescriptions);
}

function order({ uploadid, orderid }: FetchParams) {
  if (!uploadid || !orderid) return;
  return oneFile('orderAttachment', 'order', () => ENDPOINTS.orderAttachment(orderid, uploadid), uploadid);
}

function orderfile({ uploadid, orderid }: FetchParams) {
  if (!uploadid || !orderid) return;
  // This form has no `keep`, so the reply goes to the caller and isn't stored.
  return form({
    returnType: 'orderFileId',
    url: () => ENDPOINTS.orderFile(orderid, uploadid),
    reply: signedFileResponseSchema,
  });
}

function orderpublicfile({ uploadid }: FetchParams) {
  if (!uploadid) return;
  return oneFile('orderPublicFile', 'orderpublicfile', () => ENDPOINTS.orderPublicFile(uploadid), uploadid);
}

function labresults({ uploadid, params }: FetchParams) {
  if (uploadid) {
    return oneFile('labResultsSpecificUploadID', 'labresults', () => ENDPOINTS.labResult(uploadid), uploadid);
  }
  return form({
    returnType: 'labResults',
    url: () => ENDPOINTS.labResults(params),
    reply: labResultsResponseSchema,
    // The `loaId` serves twice: it is part of the query and it names the stored list, so a limited
    // result doesn't end up in the list of all results.
    keep: (data, token) => addList({ type: 'labresults', token, channel: params?.loaId, data }),
  });
}

const allMaterials = form({
  returnType: 'educAll',
  url: () => ENDPOINTS.educMaterials,
  reply: educMaterialsResponseSchema,
  keep({ pxmaterials }) {
    // A material's `msgid` becomes its `uploadid`, the id that `educ` below expects for a single
    // material.
    const data = pxmaterials.map((material) => ({ ...material, uploadid: material.msgid }));
    addList({ type: 'educ', data, shouldCacheItems: true });
  },
});

function educ({ uploadid, infoOnly }: FetchParams) {
  if (!uploadid) return allMaterials;
  // For example, "m1:a.pdf" gives the material "m1" and the key "a.pdf", while "m1" gives no key
  // and stands for the whole material.
  const [material, key] = educUploadIDSeparator(uploadid);
  // No token is passed on, so the reply is cached under the account. The cache gets the complete
  // `uploadid`, including the file key, which keeps the files of one material apart.
  const ofAccount = (
    returnType: string,
    url: () => string,
    reply: FetchForm<FileRecord>['reply'] = signedFileResponseSchema,
  ) => form({ returnType, url, reply, keep: (data) => addCache({ type: 'educ', uploadid, data }) });
  // The key is checked first, so `infoOnly` has no effect on a single file of a material.
  if (key) return ofAccount('educSpecificFile', () => ENDPOINTS.educFile(material, key));
  if (infoOnly) return ofAccount('educMaterialInfo', () => ENDPOINTS.educMaterial(material), fileResponseSchema);
  return ofAccount('educCustomFilePDF', () => ENDPOINTS.educPDF(material));
}

/** For each kind, the form that fits the parameters; none where they are too few. */
export const fetchForms = {
  attachment,
  id,
  prescription,
  session,
  order,
  orderfile,
  labresults,
  orderpublicfile,
  educ,
};
