import type { LabResult } from '@/modules/files/schemas';

import { day, toISO } from '../../clock.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileDesk } from '../files/fileDesk.ts';
import { files } from '../files/files.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { pageOf } from './paging.ts';

type Result = {
  accountid: string;
  sourcelab: 'variro' | 'amplify' | 'dirazoruv';
  /** Empty where no doctor had asked for the test. */
  token: string;
  patient: { firstname: string; lastname: string };
  /** The letter of the order that it belongs to. */
  loaId?: string;
};

/** What partner laboratories have sent. */
export function labResults(sandbox: Sandbox) {
  const { store } = sandbox.use(files);
  const desk = sandbox.use(fileDesk);
  const results: (Result & { uploadid: string; datereceived: string })[] = [];

  /** Gives the upload id of the new result. */
  const release = (result: Result, daysAgo = 0): string => {
    const { accountid, token, patient } = result;
    const { uploadid } = store.addSample('labResult.pdf', { accountid, token }, { patient });
    results.unshift({ ...result, uploadid, datereceived: toISO(sandbox.clock.now() - daysAgo * day) });
    return uploadid;
  };
  sandbox.use(samplePatients).fill(({ account, own }) => {
    const whose = { accountid: account.id, patient: { firstname: account.firstname, lastname: account.lastname } };
    release({ ...whose, sourcelab: 'amplify', token: '' }, 40);
    release({ ...whose, sourcelab: 'variro', token: own.token }, 2);
  });

  const told = ({ accountid, loaId, ...result }: (typeof results)[number]) =>
    withKnownFields<LabResult>()({ ...result, resulttype: [{ name: 'Complete Blood Count' }] });

  const api = sandbox.host('api').basePath('/api/messages/labresults');
  api.get('/', (call) => {
    const { accountid, token } = desk.callerOf(call);
    const loaId = call.req.query('loaId');
    const own = results.filter((result) => (token ? result.token === token : result.accountid === accountid));
    const found = own.filter((result) => !loaId || result.loaId === loaId);
    return call.json(pageOf(call, found).map(told));
  });
  api.get('/:id', (call) => call.json(desk.signed(desk.require(desk.callerOf(call), call.req.param('id')))));

  return { release };
}
