import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { getAllSessionsBatched, getPatientRTCToken, getSessionDetails } from './service';
import { Call } from './slice';

const getCallState = () => store.getState().Call;

it('saves the sessions of several patient records, and keeps the previous sessions if a request is rejected', async () => {
  const { own } = (await signIn()).records;
  store.dispatch(Call.updateSessionList('rejected', [{ channelid: 'previous' }]));
  await sandbox.post(`/sessions/${own.token}`);
  await getAllSessionsBatched([{ token: 'rejected', accesstoken: 'invalid' }, own]);

  expect(getCallState().sessionsList.rejected).toEqual([{ channelid: 'previous' }]);
  expect(getCallState().sessionsList[own.token]?.[0]).toMatchObject({ token: own.token });
  expect(Object.keys(getCallState().sessionsListLastUpdated)).toEqual(['rejected', own.token]);
});

it('uses the session’s token to fetch a session and its video credential', async () => {
  const { token } = (await signIn()).records.own;
  const { channelid } = await sandbox.post<{ channelid: string }>(`/sessions/${token}`);
  const { sessiontoken } = await sandbox.post<{ sessiontoken: string }>(`/sessions/${token}/token`);

  expect(await getSessionDetails(sessiontoken)).toMatchObject({ token, channelid });
  expect(await getPatientRTCToken(sessiontoken)).toEqual({ rtctoken: expect.any(String) });
  await expect(getPatientRTCToken('invalid')).rejects.toMatchObject({ status: 403 });
});

it('replaces the health card consultations of one patient record and keeps the others', () => {
  store.dispatch(Call.updateHmoConsultsMultiple({ A: [{ id: 1 }], B: [{ id: 2 }] }, { A: 'earlier', B: 'earlier' }));
  store.dispatch(Call.updateHmoConsults('B', []));

  expect(getCallState().hmoConsults).toEqual({ A: [{ id: 1 }], B: [] });
  expect(getCallState().hmoConsultsLastUpdated).toEqual({ A: 'earlier', B: expect.stringMatching(/Z$/) });
});
