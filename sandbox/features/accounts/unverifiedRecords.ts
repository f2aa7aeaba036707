import type { Hono } from 'hono';

import type { unverifiedResponseSchema } from '@/modules/accounts/schemas';

import { parseTexts } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { AccountServices } from './accounts.ts';

/**
 * Adds the routes for patient records that a clinic has created for the account's mobile number. To add such a record
 * to the account, the patient must know the last name and the birth date in the record. Patients can also decline it.
 */
export function addUnverifiedRecordRoutes(routes: Hono, { recordStore, sessions }: AccountServices) {
  routes.get('/unverifiedtokens', (context) => {
    const unverifiedRecords = recordStore.findUnverified(sessions.requireAccount(context));
    const tokens = unverifiedRecords.map(({ token, patient, doctor }) => ({
      token,
      patient: { firstname: patient.firstname },
      doctor: { fullname: doctor.name, mainspecialty: doctor.mainspecialty, profileurl: doctor.profile_url },
    }));
    return context.json(checkResponseType<typeof unverifiedResponseSchema>()({ result: 1, tokens }));
  });

  // The patient says that the record with this token isn't theirs. Without a token, the patient declines all records.
  routes.delete('/unverifiedtokens/:token?', (context) => {
    const account = sessions.requireAccount(context);
    const token = context.req.param('token');
    const declinedRecords = recordStore.findUnverified(account).filter((record) => !token || record.token === token);
    for (const record of declinedRecords) record.declinedBy.add(account.id);
    const isUnknownToken = token && !declinedRecords.length;
    return context.json({ result: isUnknownToken ? 0 : 1 });
  });

  routes.post('/claimbind', async (context) => {
    const account = sessions.requireAccount(context);
    const { token, lastname, birthdate } = await parseTexts(context, 'token', 'lastname', 'birthdate');
    const record = recordStore.findUnverified(account).find((unverifiedRecord) => unverifiedRecord.token === token);
    if (!record) return context.json({ result: 0 });

    const [year, month, day] = record.patient.birthdate.split('-');
    const isSameName = record.patient.lastname.toLowerCase() === lastname.toLowerCase();
    const isSameBirthdate = birthdate === `${month}-${day}-${year}`;
    if (!isSameName || !isSameBirthdate) return context.json({ result: 0 });
    record.claimedBy.add(account.id);
    return context.json({ result: 1 });
  });
}
