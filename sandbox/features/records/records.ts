import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type { doctor as doctorShape, tokenDetailsResponseSchema } from '@/modules/queueTokens/schemas';

import { parseChanges } from '../../requestBody.ts';
import { withAllFields, withKnownFields } from '../../responseTypes.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { links } from '../links.ts';
import { createRecordBook, type PatientRecord } from './RecordBook.ts';

/** What a clinic knows of one patient and of its doctor, for whoever holds the record's own credential. */
export function records(sandbox: Sandbox) {
  const book = sandbox.use(createRecordBook);
  const api = sandbox.host('api');

  /** The record whose credential a call carries; without one the call ends here. */
  const require = (call: Context): PatientRecord => {
    const [scheme, credential = ''] = (call.req.header('authorization') ?? '').split(' ');
    if (!credential) throw new HTTPException(401, { message: 'This needs a patient record’s credential.' });
    const record = scheme === 'Token' ? book.withAccess(credential) : undefined;
    if (!record) throw new HTTPException(403, { message: 'No patient record has this credential.' });
    return record;
  };

  api.post('/api/details', (call) => {
    const { doctor, patient, patientid, merged, blockbooking, blockmessage } = require(call);
    if (merged) return call.json({ result: -9 });
    const name = `${patient.firstname} ${patient.lastname}`;
    return call.json(
      withKnownFields<typeof tokenDetailsResponseSchema, 'doctor'>()({
        result: 1,
        patientid,
        patient: { ...patient, id: patientid, name, displayname: name },
        doctor: withAllFields<typeof doctorShape, 'avatar' | 'virtual_sec_image'>()(doctor),
        blockbooking,
        blockmessage,
      }),
    );
  });

  api.get('/api/doctor/:tag', (call) => {
    const doctor = findDoctor(call.req.param('tag'));
    return doctor ? call.json({ result: 1, doctor }) : call.json({ result: 0 });
  });

  for (const host of ['api', 'site'] as const)
    sandbox.host(host).get('/doctor/:tag', (call) => {
      const doctor = findDoctor(call.req.param('tag'));
      return doctor
        ? call.html(`<!doctype html><title>${doctor.name}</title><h1>${doctor.name}</h1>`)
        : call.notFound();
    });
  sandbox.host('site').get('/record', (call) => call.html('<!doctype html><title>Your record</title>'));

  const { add } = sandbox.use(links);
  for (const { usertag } of doctors) add(usertag, () => `${sandbox.origin('site')}/doctor/${usertag}`);

  sandbox.control.post(
    '/records/:token',
    'The clinic changes a record: `merged`, `blockbooking`, `blockmessage`.',
    async (call) => {
      const record = book.find(call.req.param('token'));
      if (!record) return call.json({ message: 'There is no such record.' }, 404);
      Object.assign(record, await parseChanges(call, [...Object.keys(record), 'invitecode', 'linkcode']));
      return call.json({});
    },
  );

  return {
    require,
    /** Makes the short link that leads to a record. */
    link: (code: string, { token }: PatientRecord) =>
      add(code, () => `${sandbox.origin('site')}/record?token=${token}`),
  };
}
