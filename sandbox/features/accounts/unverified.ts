/*
 * Lets a signed-in patient list, refuse or claim the records that wait for their account. Each
 * route starts from `records.waitingFor`, so a token outside that list counts as unknown. Refusing
 * or claiming adds the account's id to the record.
 */
import type { Hono } from 'hono';

import type { unverifiedResponseSchema } from '@/modules/accounts/schemas';

import { parseTexts } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { AccountsDesk } from './accounts.ts';

/** Records that clinics have made for the account's number: the patient takes each by name and birth date, or refuses. */
export function unverified(routes: Hono, { records, sessions }: AccountsDesk) {
  routes.get('/unverifiedtokens', (call) => {
    const tokens = records.waitingFor(sessions.require(call)).map(({ token, patient, doctor }) => ({
      token,
      patient: { firstname: patient.firstname },
      doctor: { fullname: doctor.name, mainspecialty: doctor.mainspecialty, profileurl: doctor.profile_url },
    }));
    return call.json(withKnownFields<typeof unverifiedResponseSchema>()({ result: 1, tokens }));
  });

  routes.delete('/unverifiedtokens/:token?', (call) => {
    const account = sessions.require(call);
    const token = call.req.param('token');
    const refused = records.waitingFor(account).filter((record) => !token || record.token === token);
    for (const record of refused) record.declined.add(account.id);
    // Only a token that matches nothing gives 0. Without a token, the result is 1 even if no
    // record was waiting.
    return call.json({ result: token && !refused.length ? 0 : 1 });
  });

  routes.post('/claimbind', async (call) => {
    const account = sessions.require(call);
    const { token, lastname, birthdate } = await parseTexts(call, 'token', 'lastname', 'birthdate');
    const record = records.waitingFor(account).find((waiting) => waiting.token === token);
    // The record has the year first, but the request has it last: "1990-05-17" must arrive as
    // "05-17-1990". Without a record, the last name below is undefined and equals no text, so the
    // result is 0.
    const [year, month, day] = record?.patient.birthdate.split('-') ?? [];
    const fits =
      record?.patient.lastname.toLowerCase() === lastname.toLowerCase() && birthdate === `${month}-${day}-${year}`;
    if (fits) record?.holders.add(account.id);
    return call.json({ result: fits ? 1 : 0 });
  });
}
