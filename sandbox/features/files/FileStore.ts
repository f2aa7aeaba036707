import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import { getMimeType } from 'hono/utils/mime';

import { SeededRandom } from '../../random.ts';
import { createMedicalPDF, type DoctorAndPatient, isMedicalPDF } from './medicalPDFs.ts';

/** The owner of a file: an account, a patient record, or both. `token` is the id of the patient record. */
export type Owner = { accountid?: string; token?: string };

export type StoredFile = Owner & {
  /** The id of the file. It ends with the extension of the file name, and never contains "_" or ":". */
  uploadid: string;
  filename: string;
  mimetype: string;
  readContent: () => Promise<Uint8Array<ArrayBuffer>>;
};

const docxType = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

export class FileStore {
  private readonly files = new Map<string, StoredFile>();
  private readonly random = new SeededRandom('files');

  add(file: Omit<StoredFile, 'uploadid'>): StoredFile {
    // The file name comes from the uploader, and could contain harmful characters. So the id is random, and only keeps
    // a harmless file extension.
    const extension = extname(file.filename).toLowerCase();
    const isHarmless = /^\.[a-z\d]{1,5}$/.test(extension);
    const uploadid = this.random.createId(16) + (isHarmless ? extension : '');
    const storedFile = { ...file, uploadid };
    this.files.set(uploadid, storedFile);
    return storedFile;
  }

  /**
   * Stores a copy of a file from the folder "samples". For medical documents such as "prescription.pdf", creates a new
   * PDF with the names in `doctorAndPatient`.
   */
  addSample(filename: string, owner: Owner, doctorAndPatient?: DoctorAndPatient): StoredFile {
    const mimetype = filename.endsWith('.docx') ? docxType : (getMimeType(filename) ?? '');
    const samplePath = new URL(`../../samples/${filename}`, import.meta.url);
    const canCreatePDF = doctorAndPatient && isMedicalPDF(filename);
    if (!canCreatePDF && !existsSync(samplePath)) throw new Error(`There is no sample "${filename}".`);
    const readContent = async () => {
      const medicalPDF = doctorAndPatient && createMedicalPDF(filename, doctorAndPatient);
      return medicalPDF ?? readFile(samplePath);
    };
    return this.add({ ...owner, filename, mimetype, readContent });
  }

  find(uploadid = ''): StoredFile | undefined {
    return this.files.get(uploadid);
  }
}
