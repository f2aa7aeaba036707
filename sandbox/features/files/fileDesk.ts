import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import type { Owner, StoredFile } from './FileStore.ts';
import { files } from './files.ts';

const largest = 25 * 2 ** 20;
/** Nothing that a browser would run. */
const allowedTypes =
  /^(image\/(jpeg|png|gif|bmp|tiff|webp|hei[cf].*)|video\/.+|text\/plain|application\/(pdf|msword|octet-stream|vnd\.openxmlformats-.+))$/;

/** What every route of the API that takes or gives files has in common. */
export function fileDesk(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { require: requireRecord } = sandbox.use(records);
  const book = sandbox.use(createRecordBook);
  const { store, sign } = sandbox.use(files);

  /** A patient record calls with its own credential, and then stands for the account that holds it. */
  const callerOf = (call: Context): Owner => {
    if (!call.req.header('authorization')?.startsWith('Token ')) return { accountid: sessions.require(call).id };
    const { token, holders } = requireRecord(call);
    return { token, accountid: [...holders][0] };
  };

  const isOwn = (caller: Owner, { accountid, token = '' }: Owner): boolean => {
    if (caller.token && token) return caller.token === token;
    return !!caller.accountid && (caller.accountid === accountid || !!book.find(token)?.holders.has(caller.accountid));
  };

  return {
    callerOf,
    isOwn,

    /** The caller's file with this id; for any other the call ends here. */
    require(caller: Owner, uploadid?: string): StoredFile {
      const file = store.find(uploadid);
      if (!file) throw httpError(404, 'There is no such file.');
      if (!isOwn(caller, file)) throw new HTTPException(403, { message: 'This file is somebody else’s.' });
      return file;
    },

    /** Stores the file of a multipart body, and gives it with the body's text fields. */
    async receive(call: Context, owner: Owner) {
      const { file, ...others } = await call.req.parseBody();
      const fields = others as Record<string, string | undefined>;
      if (!(file instanceof File) || !file.size) throw httpError(400, 'This needs a multipart body with a `file`.');
      if (file.size > largest) throw new HTTPException(413, { message: 'A file may have 25 MB at most.' });
      const mimetype = fields.mimetype || file.type;
      if (!allowedTypes.test(mimetype)) throw new HTTPException(415, { message: `No files of type "${mimetype}".` });
      const bytes = new Uint8Array(await file.arrayBuffer());
      const filename = fields.filename || file.name;
      return { file: store.add({ ...owner, filename, mimetype, content: async () => bytes }), fields };
    },

    /** A file as replies tell of it, with a fresh address. */
    signed: (file: StoredFile) => ({
      uploadid: file.uploadid,
      filename: file.filename,
      mimetype: file.mimetype,
      url: sign(file),
    }),
  };
}
