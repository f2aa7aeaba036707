import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import { getMimeType } from 'hono/utils/mime';

import { SeededRandom } from '../../random.ts';
import { isPaper, type People, paperFor } from './papers.ts';

/** An account, a patient record by its token, or both. */
export type Owner = { accountid?: string; token?: string };

export type StoredFile = Owner & {
  /** Ends in the file's extension, and holds neither "_" nor ":". */
  uploadid: string;
  filename: string;
  mimetype: string;
  content: () => Promise<Uint8Array<ArrayBuffer>>;
};

const wordProcessor = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

export class FileStore {
  private readonly files = new Map<string, StoredFile>();
  private readonly random = new SeededRandom('files');

  /** Of the name that came with it, only a harmless extension goes into its id. */
  add(file: Omit<StoredFile, 'uploadid'>): StoredFile {
    const extension = /^\.[a-z\d]{1,5}$/.exec(extname(file.filename).toLowerCase())?.[0] ?? '';
    const added = { ...file, uploadid: this.random.id(16) + extension };
    this.files.set(added.uploadid, added);
    return added;
  }

  /** A file of the folder "samples", or a medical paper made out to these people, under an id of its own. */
  addSample(filename: string, owner: Owner, people?: People): StoredFile {
    const mimetype = filename.endsWith('.docx') ? wordProcessor : (getMimeType(filename) ?? '');
    const place = new URL(`../../samples/${filename}`, import.meta.url);
    if (!(people && isPaper(filename)) && !existsSync(place)) throw new Error(`There is no sample "${filename}".`);
    const content = async () => (people && paperFor(filename, people)) ?? readFile(place);
    return this.add({ ...owner, filename, mimetype, content });
  }

  find(uploadid = ''): StoredFile | undefined {
    return this.files.get(uploadid);
  }
}
