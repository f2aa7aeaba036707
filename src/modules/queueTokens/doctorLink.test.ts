/*
 * Runs `verifyManualLink` against the sandbox, with texts that lead to a token and with texts that
 * it must reject.
 */
import { sandbox } from '@test/sandbox';

import { appConfig, settings } from '@/core/config';

import { ManualVerificationErrorTypes } from './constants';
import { verifyManualLink } from './doctorLink';

const { DOCTOR_CODE, DOCTOR_LINK, NO_CODE, NO_TOKEN, TOO_LONG, UNKNOWN, WRONG_START } = ManualVerificationErrorTypes;

it('returns the patient record’s token for a code and for a whole link', async () => {
  const { token, linkcode } = (await sandbox.createAccount()).records.linked;
  expect(await verifyManualLink(` ${linkcode} `)).toBe(token);
  expect(await verifyManualLink(appConfig.shortLink + linkcode)).toBe(token);
});

// The order of the checks matters: "doctor/cmanalo" is also longer than 8 characters, but counts
// as a doctor's link. "cmanalo" passes the format checks, so only the lookup on the website can
// identify it.
it.each([
  ['', NO_CODE],
  [`${settings.productionURL}doctor/cmanalo`, WRONG_START],
  ['doctor/cmanalo', DOCTOR_LINK],
  ['123456789', TOO_LONG],
  ['cmanalo', DOCTOR_CODE],
  ['nothing', NO_TOKEN],
  ['strange', NO_TOKEN],
])('rejects "%s" with the error type %i', async (typedText, errorType) => {
  // This URL has a token parameter but belongs to none of the accepted sites, so the code
  // "strange" must not return "stolen".
  const foreignUrl = `${settings.filesURL}samples/photo.jpg?token=stolen`;
  await sandbox.post('/links', { code: 'strange', target: foreignUrl });
  await expect(verifyManualLink(typedText)).rejects.toBe(errorType);
});

it('rejects with UNKNOWN if there is no response', async () => {
  await sandbox.addFault({ host: 'go', status: 'drop' });
  await expect(verifyManualLink('LINK')).rejects.toBe(UNKNOWN);
});
