/*
 * Serves patient records and doctors to the app and provides the web pages behind short links.
 * `requireRecord` turns the access token in a request into its record, and other features use it
 * for their own endpoints. The control endpoint changes records in place in the shared record
 * store, so the next request that reads a record sees the change.
 */
import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type { doctor as doctorSchema, tokenDetailsResponseSchema } from '@/modules/queueTokens/schemas';

import { parseChanges } from '../../requestBody.ts';
import { checkResponseType, requireAllFields } from '../../responseTypes.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { shortLinkFeature } from '../links.ts';
import { type PatientRecord, recordStoreFeature } from './RecordStore.ts';

/** Adds the endpoints for patient records and doctors, and the short links that open a record or a doctor. */
export function recordFeature(sandbox: Sandbox) {
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const { addLink } = sandbox.getFeature(shortLinkFeature);
  const api = sandbox.host('api');

  /** Returns the patient record whose access token a request contains. Throws an HTTP error if there is none. */
  const requireRecord = (context: Context): PatientRecord => {
    // 'Token abc' splits into the scheme and the access token. A missing header or one without a
    // second part leaves the token empty and gives a 401, while another scheme or an unknown token
    // gives a 403.
    const [scheme, accesstoken = ''] = (context.req.header('authorization') ?? '').split(' ');
    if (!accesstoken) throw new HTTPException(401, { message: 'This needs a patient record’s credential.' });
    const record = scheme === 'Token' ? recordStore.findByAccessToken(accesstoken) : undefined;
    if (!record) throw new HTTPException(403, { message: 'No patient record has this credential.' });
    return record;
  };

  api.post('/api/details', (context) => {
    const { doctor, patient, patientid, merged, blockbooking, blockmessage } = requireRecord(context);
    // `requireRecord` also returns merged records, so the check is made here. The app gets the
    // code in an ordinary 200 response, without the patient's details.
    if (merged) return context.json({ result: -9 });
    const name = `${patient.firstname} ${patient.lastname}`;
    return context.json(
      checkResponseType<typeof tokenDetailsResponseSchema, 'doctor'>()({
        result: 1,
        patientid,
        patient: { ...patient, id: patientid, name, displayname: name },
        doctor: requireAllFields<typeof doctorSchema, 'avatar' | 'virtual_sec_image'>()(doctor),
        blockbooking,
        blockmessage,
      }),
    );
  });

  api.get('/api/doctor/:tag', (context) => {
    const doctor = findDoctor(context.req.param('tag'));
    // An unknown doctor isn't an HTTP error here: the app has to look at `result`. The web page
    // below answers with a 404 instead.
    return doctor ? context.json({ result: 1, doctor }) : context.json({ result: 0 });
  });

  // The web pages to which short links lead on a device without the app.
  for (const host of ['api', 'site'] as const)
    sandbox.host(host).get('/doctor/:tag', (context) => {
      const doctor = findDoctor(context.req.param('tag'));
      if (!doctor) return context.notFound();
      return context.html(`<!doctype html><title>${doctor.name}</title><h1>${doctor.name}</h1>`);
    });
  sandbox.host('site').get('/record', (context) => context.html('<!doctype html><title>Your record</title>'));
  // The target is a function, so the site's origin is only read when the link is resolved and not
  // during setup.
  for (const { usertag } of doctors) addLink(usertag, () => `${sandbox.getOrigin('site')}/doctor/${usertag}`);

  sandbox.control.post(
    '/records/:token',
    'The clinic changes fields of a patient record, such as `merged`, `blockbooking` or `blockmessage`.',
    async (context) => {
      const record = recordStore.find(context.req.param('token'));
      if (!record) return context.json({ message: 'There is no such patient record.' }, 404);
      // The two codes are optional, so a record without them lacks these keys. Naming them lets
      // the clinic add a code later.
      const changeableFields = [...Object.keys(record), 'invitecode', 'linkcode'];
      // Changes the existing object, because other features, such as the shared materials, hold
      // references to it.
      Object.assign(record, await parseChanges(context, changeableFields));
      return context.json({});
    },
  );

  return {
    requireRecord,
    addRecordLink: (code: string, { token }: PatientRecord) =>
      addLink(code, () => `${sandbox.getOrigin('site')}/record?token=${token}`),
  };
}
