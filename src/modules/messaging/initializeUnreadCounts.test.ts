import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { getValidAccountTokens } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { Account } from '@/modules/accounts/slice';

import { channelIDCreator } from './channels';
import { getCombinedMessagesBatched } from './service';

const getDateBefore = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
const getUnreadCounts = () => Object.entries(store.getState().Unread.unreadCount).filter(([, count]) => count);

it('counts recent messages of a new clinic as unread, but no old ones and none after signing in', async () => {
  const { records, accesstoken } = await signIn();
  const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${records.own.token}/request`);
  await sandbox.delete('/accounts/late');
  const { token } = await sandbox.post<{ token: string }>(`/appointments/${requesttoken}/accept`);
  await FetchAccountDetails();
  const messages = [1, 40].map((days) => ({
    id: days,
    msgtype: 'message',
    from: 1,
    msg: 'Hello',
    date: getDateBefore(days),
  }));
  await sandbox.addFault({ path: '/api/messages/combined', status: 200, body: messages });
  await getCombinedMessagesBatched([getPatientRecord(token) ?? { token }]);
  await getCombinedMessagesBatched(getValidAccountTokens());
  expect(getUnreadCounts()).toEqual([[channelIDCreator.combined(token), 1]]);

  store.dispatch(Account.logout());
  store.dispatch(Account.updateAccessToken(accesstoken));
  await FetchAccountDetails();
  await getCombinedMessagesBatched(getValidAccountTokens());
  expect(getUnreadCounts()).toEqual([]);
});
