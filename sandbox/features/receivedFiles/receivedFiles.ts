import type { Context } from 'hono';

import type { FileRecord } from '@/modules/files/schemas';

import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileDesk } from '../files/fileDesk.ts';
import { files } from '../files/files.ts';
import { conversations } from '../messages/conversations.ts';
import { realtime } from '../realtime/realtime.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { programmeCoupons } from '../wallet/programmeCoupons.ts';
import { pageOf } from './paging.ts';
import { type Kind, kinds, sampleFiles } from './samples.ts';

/** A file of a consultation. Orders and laboratories write into it what was made of it. */
export type SharedFile = {
  uploadid: string;
  token: string;
  channelid: string;
  sender: 'doctor' | 'patient';
  pagetype: string;
  customform?: string;
  msg: string;
  received: string;
  metadata?: { usertags: string[] };
  orderid?: string;
  partnercode?: string;
  endorsementid?: string;
  labresultid?: string;
};

/** What doctors have shared with patients, and what patients send during a call. */
export function receivedFiles(sandbox: Sandbox) {
  const { require } = sandbox.use(records);
  const { store } = sandbox.use(files);
  const desk = sandbox.use(fileDesk);
  const coupons = sandbox.use(programmeCoupons);
  const shared: SharedFile[] = [];

  const share = (record: PatientRecord, kind: Kind, daysAgo = 0): SharedFile => {
    const { sample, programme, label, ...details } = { programme: undefined, ...kinds[kind] };
    const { token } = record;
    const { uploadid } = store.addSample(sample, { token }, record);
    const at = sandbox.clock.now() - daysAgo * day;
    if (programme) coupons.issue(record, programme, uploadid, at);
    const received = toISO(at);
    const file: SharedFile = {
      uploadid,
      token,
      channelid: `visit${token}`,
      sender: 'doctor',
      msg: '',
      received,
      ...details,
    };
    shared.push(file);
    return file;
  };
  sandbox.use(samplePatients).fill((family) => {
    for (const [whose, kind, daysAgo] of sampleFiles) share(family[whose], kind, daysAgo);
  });

  const told = (file: SharedFile) =>
    withKnownFields<FileRecord>()({ ...file, date: file.received, coupons: coupons.ofFile(file.uploadid) });
  sandbox
    .use(conversations)
    .include((token) =>
      shared
        .filter((file) => file.token === token && file.sender === 'doctor')
        .map((file) => ({ ...told(file), msgtype: 'file' })),
    );
  const ownFiles = (call: Context) => {
    const { token } = require(call);
    return shared.filter((file) => file.token === token).sort((a, b) => b.received.localeCompare(a.received));
  };

  const api = sandbox.host('api').basePath('/api/messages');
  api.get('/session/files', (call) => {
    const wanted = call.req.query('sender');
    const found = ownFiles(call).filter(({ sender }) => !wanted || sender === wanted);
    return call.json(pageOf(call, found).map(told));
  });
  api.get('/session/:channel/files', (call) => {
    const found = ownFiles(call).filter(({ channelid }) => channelid === call.req.param('channel'));
    return call.json(found.map(told));
  });
  api.get('/files/:id', (call) => {
    const stored = desk.require({ token: require(call).token }, call.req.param('id'));
    const file = shared.find(({ uploadid }) => uploadid === stored.uploadid);
    return call.json({ ...(file && told(file)), ...desk.signed(stored) });
  });
  api.post('/upload/:channel', async (call) => {
    const { token } = require(call);
    const { file } = await desk.receive(call, { token });
    const { uploadid, filename: msg } = file;
    const [channelid, received] = [call.req.param('channel'), toISO(sandbox.clock.now())];
    shared.push({ uploadid, token, channelid, sender: 'patient', pagetype: 'attachment', msg, received });
    return call.json({ result: 1, channelid, ...desk.signed(file) });
  });

  const names = Object.keys(kinds) as Kind[];
  sandbox.control.post(
    '/records/:token/files',
    `The doctor shares a file of a \`kind\`: ${names.join(', ')}.`,
    async (call) => {
      const record = sandbox.use(createRecordBook).find(call.req.param('token'));
      if (!record) throw httpError(404, 'There is no such record.');
      const { kind } = await parseTexts(call, 'kind');
      if (!names.includes(kind as Kind)) throw httpError(400, `The kind is one of: ${names.join(', ')}.`);
      const file = told(share(record, kind as Kind));
      sandbox.use(realtime).toRecord(record.token, 'sharedfile', file);
      return call.json(file);
    },
  );
  sandbox.control.section('Files from doctors', ({ own }) => [
    {
      text: `Dr. ${own.doctor.name} shares`,
      buttons: names.map((kind) => ({ label: kinds[kind].label, post: `/records/${own.token}/files`, body: { kind } })),
    },
  ]);

  return {
    share,
    find: (uploadid: string) => shared.find((file) => file.uploadid === uploadid),
    of: ({ token }: PatientRecord) => shared.filter((file) => file.token === token),
  };
}
