/*
 * Keeps laboratory results in memory, fills the list with two samples per family and serves it to
 * the app. Adding a result stores a sample PDF first and then lists an entry under that file's
 * upload id. The list endpoint reads these entries, whereas the endpoint for a single result looks
 * the id up through the file service.
 */
import type { LabResult } from '@/modules/files/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileServiceFeature } from '../files/fileServices.ts';
import { fileFeature } from '../files/files.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { getPage } from './paging.ts';

type NewLabResult = {
  accountid: string;
  sourcelab: 'variro' | 'amplify' | 'dirazoruv';
  /** The token of the patient record. Empty if no doctor has requested the test. */
  token: string;
  patient: { firstname: string; lastname: string };
  /** The `loaId` of the order to which the result belongs. */
  loaId?: string;
};
type StoredLabResult = NewLabResult & { uploadid: string; datereceived: string };

export function labResultFeature(sandbox: Sandbox) {
  const { fileStore } = sandbox.getFeature(fileFeature);
  const { getCaller, requireFile, serializeFile } = sandbox.getFeature(fileServiceFeature);
  /** The results of all patients, newest first. */
  const storedResults: StoredLabResult[] = [];

  // The new entry goes to the front and nothing sorts by date, so an account's older results must
  // be added first, as with the samples of 40 and 2 days ago.
  const addLabResult = (newResult: NewLabResult, { daysAgo = 0 } = {}): string => {
    const { accountid, token, patient } = newResult;
    const { uploadid } = fileStore.addSample('labResult.pdf', { accountid, token }, { patient });
    const datereceived = toISO(sandbox.clock.now() - daysAgo * dayMs);
    storedResults.unshift({ ...newResult, uploadid, datereceived });
    return uploadid;
  };
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ account, own: ownRecord }) => {
    const { id: accountid, firstname, lastname } = account;
    const patient = { firstname, lastname };
    addLabResult({ accountid, patient, sourcelab: 'amplify', token: '' }, { daysAgo: 40 });
    addLabResult({ accountid, patient, sourcelab: 'variro', token: ownRecord.token }, { daysAgo: 2 });
  });

  // Taking `accountid` and `loaId` out of the rest object keeps them out of the response.
  const serializeResult = ({ accountid, loaId, ...result }: StoredLabResult) =>
    checkResponseType<LabResult>()({ ...result, resulttype: [{ name: 'Complete Blood Count' }] });

  const api = sandbox.host('api').basePath('/api/messages/labresults');
  api.get('/', (context) => {
    const caller = getCaller(context);
    const requestedLoaID = context.req.query('loaId');
    const matchingResults = storedResults.filter(({ accountid, token, loaId }) => {
      // A caller with a token gets the results of that record only. A result with an empty token
      // is therefore found only by callers without one, through the account id.
      const isOwnResult = caller.token ? token === caller.token : accountid === caller.accountid;
      return isOwnResult && (!requestedLoaID || loaId === requestedLoaID);
    });
    return context.json(getPage(context, matchingResults).map(serializeResult));
  });
  api.get('/:id', (context) => {
    const file = requireFile(getCaller(context), context.req.param('id'));
    return context.json(serializeFile(file));
  });

  return { addLabResult };
}
