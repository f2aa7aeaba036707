/*
 * Keeps the files that doctors and patients have shared in one in-memory list and serves them to
 * the app. The list holds only the message details; the content lives in the file store, and the
 * upload id connects the two. Doctors' files enter through `shareFile`, from the samples or the
 * control page, and patients' files through the upload endpoint. Reading goes by the record whose
 * access token the request carries, and the chat gets the doctors' files through a message source.
 */
import type { Context } from 'hono';

import type { FileRecord } from '@/modules/files/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileServiceFeature } from '../files/fileServices.ts';
import { fileFeature } from '../files/files.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { socketFeature } from '../realtime/realtime.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { programmeCouponFeature } from '../wallet/programmeCoupons.ts';
import { getPage } from './paging.ts';
import { type FileKind, fileKinds, sampleFiles } from './samples.ts';

/** A file that the doctor or the patient has shared. `pagetype` is the type of document, such as "prescription". */
export type SharedFile = {
  uploadid: string;
  token: string;
  /**
   * `visit` plus the token for a doctor's file. For a patient's upload, it is the channel in the
   * request's path.
   */
  channelid: string;
  sender: 'doctor' | 'patient';
  pagetype: string;
  customform?: string;
  /**
   * Empty for a doctor's file, and the file name for a patient's upload.
   */
  msg: string;
  received: string;
  metadata?: { usertags: string[] };
  /** The order that the patient has placed with this prescription or lab request. */
  orderid?: string;
  partnercode?: string;
  endorsementid?: string;
  /** The upload id of the result of this lab request. */
  labresultid?: string;
};

/** Adds the endpoints for files that doctors share with patients, and for files that patients send during a call. */
export function receivedFileFeature(sandbox: Sandbox) {
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const { fileStore } = sandbox.getFeature(fileFeature);
  const { requireFile, serializeFile, storeUpload } = sandbox.getFeature(fileServiceFeature);
  const { getCouponsOfFile, issueCoupon } = sandbox.getFeature(programmeCouponFeature);
  const sharedFiles: SharedFile[] = [];

  // The file has to be stored first, because both the coupon and the list entry need its upload
  // id. `label`, `sample` and `programme` are split off, and what remains in `details`, such as
  // `pagetype` or `partnercode`, is copied into the entry as it is.
  const shareFile = (patientRecord: PatientRecord, kind: FileKind, daysAgo = 0): SharedFile => {
    // TypeScript needs a value for `programme`, because most kinds of files don't have this field.
    const { sample, programme, label, ...details } = { programme: undefined, ...fileKinds[kind] };
    const { token } = patientRecord;
    const { uploadid } = fileStore.addSample(sample, { token }, patientRecord);
    const sharedAt = sandbox.clock.now() - daysAgo * dayMs;
    // The coupon counts from the time of sharing and not from now. A sample shared 15 days ago
    // thus has a coupon that has outlived its 14 days.
    if (programme) issueCoupon({ patientRecord, programmeName: programme, fileid: uploadid, issuedAt: sharedAt });
    const newFile: SharedFile = {
      uploadid,
      token,
      channelid: `visit${token}`,
      sender: 'doctor',
      msg: '',
      received: toISO(sharedAt),
      ...details,
    };
    sharedFiles.push(newFile);
    return newFile;
  };
  sandbox.getFeature(samplePatientFeature).forEachFamily((family) => {
    for (const { patient, kind, daysAgo } of sampleFiles) shareFile(family[patient], kind, daysAgo);
  });

  // Coupons are looked up for each response and not stored in the entry, so a response reflects
  // their current state.
  const serializeSharedFile = (file: SharedFile) =>
    checkResponseType<FileRecord>()({ ...file, date: file.received, coupons: getCouponsOfFile(file.uploadid) });
  // Files from the patient are left out here, although `/session/files` does return them.
  sandbox.getFeature(chatStoreFeature).addMessageSource((token) => {
    const filesFromDoctor = sharedFiles.filter((file) => file.token === token && file.sender === 'doctor');
    return filesFromDoctor.map((file) => ({ ...serializeSharedFile(file), msgtype: 'file' }));
  });
  // `filter` makes a new array, so the sorting doesn't change the order of `sharedFiles`. The
  // dates are compared as text, which is chronological only as long as `toISO` gives them all the
  // same format.
  const getFilesOfCaller = (context: Context) => {
    const { token } = requireRecord(context);
    const filesOfRecord = sharedFiles.filter((file) => file.token === token);
    return filesOfRecord.sort((a, b) => b.received.localeCompare(a.received));
  };

  const api = sandbox.host('api').basePath('/api/messages');
  api.get('/session/files', (context) => {
    const requestedSender = context.req.query('sender');
    const matchingFiles = getFilesOfCaller(context).filter(
      ({ sender }) => !requestedSender || sender === requestedSender,
    );
    // The page is cut after filtering, so an `offset` of 1 means the 21st to 40th file of the
    // requested sender.
    return context.json(getPage(context, matchingFiles).map(serializeSharedFile));
  });
  api.get('/session/:channel/files', (context) => {
    const requestedChannel = context.req.param('channel');
    const filesOfChannel = getFilesOfCaller(context).filter(({ channelid }) => channelid === requestedChannel);
    return context.json(filesOfChannel.map(serializeSharedFile));
  });
  api.get('/files/:id', (context) => {
    const { token } = requireRecord(context);
    const storedFile = requireFile({ token }, context.req.param('id'));
    // A stored file of this record can lack an entry in `sharedFiles`, for example a lab result.
    // The spread below then adds nothing, and the response has only the fields of the stored file.
    // Where both have a field, the stored file's value wins.
    const sharedFile = findFile(storedFile.uploadid);
    const sharedFileFields = sharedFile && serializeSharedFile(sharedFile);
    return context.json({ ...sharedFileFields, ...serializeFile(storedFile) });
  });
  api.post('/upload/:channel', async (context) => {
    const { token } = requireRecord(context);
    const { file } = await storeUpload(context, { token });
    const channelid = context.req.param('channel');
    // The entry reuses the upload id of the stored file, so `/files/:id` can find both parts.
    sharedFiles.push({
      uploadid: file.uploadid,
      token,
      channelid,
      sender: 'patient',
      pagetype: 'attachment',
      msg: file.filename,
      received: toISO(sandbox.clock.now()),
    });
    return context.json({ result: 1, channelid, ...serializeFile(file) });
  });

  const allKinds = Object.keys(fileKinds) as FileKind[];
  // Narrows the posted text to a key of `fileKinds`, without which `shareFile` couldn't look up
  // the sample.
  const isFileKind = (kind: string): kind is FileKind => (allKinds as string[]).includes(kind);
  sandbox.control.post(
    '/records/:token/files',
    `The doctor shares a file. \`kind\` is one of: ${allKinds.join(', ')}.`,
    async (context) => {
      const patientRecord = sandbox.getFeature(recordStoreFeature).find(context.req.param('token'));
      if (!patientRecord) throw httpError(404, 'There is no such record.');
      const { kind } = await parseTexts(context, 'kind');
      if (!isFileKind(kind)) throw httpError(400, `The kind must be one of: ${allKinds.join(', ')}.`);
      // `shareFile` has listed the file before the event goes out, so an app that requests it
      // right away finds it.
      const serializedFile = serializeSharedFile(shareFile(patientRecord, kind));
      sandbox.getFeature(socketFeature).emitToRecord(patientRecord.token, 'sharedfile', serializedFile);
      return context.json(serializedFile);
    },
  );
  // The buttons come from the same keys that the endpoint accepts, so a new kind appears here
  // without further changes.
  sandbox.control.addSection('Files from doctors', ({ own: { doctor, token } }) => [
    {
      text: `Dr. ${doctor.name} shares`,
      buttons: allKinds.map((kind) => ({
        label: fileKinds[kind].label,
        postPath: `/records/${token}/files`,
        fixedFields: { kind },
      })),
    },
  ]);

  // A function declaration is hoisted, so the handlers above can use it.
  function findFile(uploadid: string): SharedFile | undefined {
    return sharedFiles.find((file) => file.uploadid === uploadid);
  }

  return {
    shareFile,
    findFile,
    // In the order of sharing, not sorted by date. Like `findFile`, this returns the entries
    // themselves and not copies, so a field that a caller sets on one, such as `orderid`, shows up
    // in later responses.
    getFilesOfRecord: ({ token }: PatientRecord) => sharedFiles.filter((file) => file.token === token),
  };
}
