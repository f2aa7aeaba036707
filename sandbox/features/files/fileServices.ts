import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import type { Owner, StoredFile } from './FileStore.ts';
import { fileFeature } from './files.ts';

const maxFileBytes = 25 * 2 ** 20;
/** File types that a browser can't run as code. */
const allowedTypes =
  /^(image\/(jpeg|png|gif|bmp|tiff|webp|hei[cf].*)|video\/.+|text\/plain|application\/(pdf|msword|octet-stream|vnd\.openxmlformats-.+))$/;

export function fileServiceFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const { fileStore, createSignedURL } = sandbox.getFeature(fileFeature);

  /**
   * Returns the account that sent the request. If the request has the credential of a patient record, also returns the
   * token of this record.
   */
  const getCaller = (context: Context): Owner => {
    const hasRecordCredential = context.req.header('authorization')?.startsWith('Token ');
    if (!hasRecordCredential) return { accountid: sessions.requireAccount(context).id };
    const { token, claimedBy } = requireRecord(context);
    const [accountid] = claimedBy;
    return { token, accountid };
  };

  const canAccess = (caller: Owner, { accountid, token = '' }: Owner): boolean => {
    if (caller.token && token) return caller.token === token;
    if (!caller.accountid) return false;
    const hasClaimedRecord = Boolean(recordStore.find(token)?.claimedBy.has(caller.accountid));
    return caller.accountid === accountid || hasClaimedRecord;
  };

  return {
    getCaller,
    canAccess,

    /** Returns the file with this id. Throws an HTTP error if the sender of the request has no access to the file. */
    requireFile(caller: Owner, uploadid?: string): StoredFile {
      const file = fileStore.find(uploadid);
      if (!file) throw httpError(404, 'There is no such file.');
      if (!canAccess(caller, file)) throw new HTTPException(403, { message: 'This file is somebody else’s.' });
      return file;
    },

    /** Stores the file of a multipart request. Returns the file and the text fields of the request. */
    async storeUpload(context: Context, owner: Owner) {
      const { file, ...otherFields } = await context.req.parseBody();
      const fields = otherFields as Record<string, string | undefined>;
      if (!(file instanceof File) || !file.size) throw httpError(400, 'This needs a multipart body with a `file`.');
      if (file.size > maxFileBytes) throw new HTTPException(413, { message: 'A file may have 25 MB at most.' });
      const mimetype = fields.mimetype || file.type;
      if (!allowedTypes.test(mimetype)) throw new HTTPException(415, { message: `No files of type "${mimetype}".` });
      const bytes = new Uint8Array(await file.arrayBuffer());
      const filename = fields.filename || file.name;
      return { file: fileStore.add({ ...owner, filename, mimetype, readContent: async () => bytes }), fields };
    },

    serializeFile: (file: StoredFile) => ({
      uploadid: file.uploadid,
      filename: file.filename,
      mimetype: file.mimetype,
      url: createSignedURL(file),
    }),
  };
}
