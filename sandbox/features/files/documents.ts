import type { Context } from 'hono';

import type { FileRecord } from '@/modules/files/schemas';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import type { StoredFile } from './FileStore.ts';
import { fileDesk } from './fileDesk.ts';
import { files } from './files.ts';

type Shelf = 'ids' | 'prescriptions';
type Document = { shelf: Shelf; docid: string; file: StoredFile; datecreated: string; idtype?: string };

/** What patients upload to their account: discount IDs, prescriptions, insurers' letters and their picture. */
export function documents(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { store, sign } = sandbox.use(files);
  const desk = sandbox.use(fileDesk);
  const kept: Document[] = [];

  const keep = (shelf: Shelf, file: StoredFile, idtype?: string) => {
    const datecreated = toISO(sandbox.clock.now());
    const document = { shelf, docid: `doc${kept.length + 1}`, file, datecreated, idtype };
    kept.unshift(document);
    return document;
  };
  const told = ({ shelf, file, ...document }: Document) =>
    withKnownFields<FileRecord>()({
      ...desk.signed(file),
      ...document,
      prescriptiontype: shelf === 'prescriptions' ? 'custom' : undefined,
    });
  const ownOn = (shelf: Shelf, call: Context) => {
    const { accountid } = desk.callerOf(call);
    return kept.filter((document) => document.shelf === shelf && desk.isOwn({ accountid }, document.file));
  };

  sandbox.use(samplePatients).fill(({ account }) => {
    keep('ids', store.addSample('discountID.jpg', { accountid: account.id }), 'idfront');
    keep('prescriptions', store.addSample('prescriptionPhoto.jpg', { accountid: account.id }));
  });

  const api = sandbox.host('api').basePath('/api');
  for (const shelf of ['ids', 'prescriptions'] as const) {
    api.get(`/${shelf}`, (call) => {
      const wanted = call.req.query('idtype');
      const found = ownOn(shelf, call).filter(({ idtype }) => !wanted || idtype === wanted);
      return call.json({ result: 1, ids: found.map(told) });
    });
    api.get(`/${shelf}/:doc`, (call) => {
      const found = ownOn(shelf, call).find(({ docid }) => docid === call.req.param('doc'));
      if (!found) throw httpError(404, 'The account has no such document.');
      return call.json(told(found));
    });
    api.post(`/${shelf}`, async (call) => {
      const { file, fields } = await desk.receive(call, desk.callerOf(call));
      if (shelf === 'ids' && !fields.idtype) return call.json({ result: 0 });
      return call.json({ result: 1, ...told(keep(shelf, file, fields.idtype)) });
    });
  }

  api.post('/hmo/eloa', async (call) => {
    const { file } = await desk.receive(call, desk.callerOf(call));
    return call.json({ fileid: file.uploadid, fileurl: sign(file, 'moment') });
  });
  api.post('/patient/account/profileupload', async (call) => {
    const { file } = await desk.receive(call, { accountid: sessions.require(call).id });
    if (!file.mimetype.startsWith('image/')) return call.json({ result: 0 });
    return call.json({ result: 1, fileid: file.uploadid, fileurl: sign(file, 'moment') });
  });

  return {
    idsOf: (accountid: string) => kept.filter(({ shelf, file }) => shelf === 'ids' && desk.isOwn({ accountid }, file)),
    /** A picture of a discount ID, if it is the caller's. */
    pictureOf(call: Context, docid: string) {
      const found = ownOn('ids', call).find((document) => document.docid === docid);
      return found && desk.signed(found.file);
    },
  };
}
