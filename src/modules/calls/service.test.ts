import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { getAllSessionsBatched, getPatientRTCToken, getSessionDetails } from './service';
import { Call } from './slice';

const stored = () => store.getState().Call;

it('stores the sessions of several records, and keeps those of one that is refused', async () => {
  const { own } = (await signIn()).records;
  store.dispatch(Call.updateSessionList('refused', [{ channelid: 'kept' }]));
  await control.post(`/sessions/${own.token}`);
  await getAllSessionsBatched([{ token: 'refused', accesstoken: 'x' }, own]);

  expect(stored().sessionsList.refused).toEqual([{ channelid: 'kept' }]);
  expect(stored().sessionsList[own.token]?.[0]).toMatchObject({ token: own.token });
  expect(Object.keys(stored().sessionsListLastUpdated)).toEqual(['refused', own.token]);
});

it('reads one session and its video credential by the session’s token, not the account’s', async () => {
  const { token } = (await signIn()).records.own;
  const { channelid } = await control.post<{ channelid: string }>(`/sessions/${token}`);
  const { sessiontoken } = await control.post<{ sessiontoken: string }>(`/sessions/${token}/token`);

  expect(await getSessionDetails(sessiontoken)).toMatchObject({ token, channelid });
  expect(await getPatientRTCToken(sessiontoken)).toEqual({ rtctoken: expect.any(String) });
  await expect(getPatientRTCToken('guessed')).rejects.toMatchObject({ status: 403 });
});

it('keeps the consultations on a health card apart by record', () => {
  store.dispatch(Call.updateHmoConsultsMultiple({ A: [{ id: 1 }], B: [{ id: 2 }] }, { A: 'then', B: 'then' }));
  store.dispatch(Call.updateHmoConsults('B', []));

  expect(stored().hmoConsults).toEqual({ A: [{ id: 1 }], B: [] });
  expect(stored().hmoConsultsLastUpdated).toEqual({ A: 'then', B: expect.stringMatching(/Z$/) });
});
