import { control } from '@test/control';
import { openData } from '@test/openData';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { availableDefaultRedeemables } from '../coupons';
import { createMergedCoupons } from './couponDisplay';
import {
  availProgramInvite,
  availRedeemable,
  getProgramInviteRedeemableList,
  getRedeemableInfo,
  getRedeemableList,
  getRedeemableListBatched,
} from './service';
import { useProgramInvitesList } from './useProgramInvitesList';

const stored = () => store.getState().Redeemable.coupons;

afterEach(() => jest.useRealTimers());

it('places an order with a coupon once, and then shows the coupon as used', async () => {
  const { own } = (await signIn()).records;
  await getRedeemableListBatched([own, { token: 'x', accesstoken: 'x' }]);
  expect(Object.keys(stored())).toEqual([own.token]);
  const [{ couponid = '', fileid } = {}] = availableDefaultRedeemables(stored()[own.token]);

  const order = { partnercode: 'didazedizu2', files: [fileid], coupons: [{ couponid, fileid }] };
  const place = () => availRedeemable(own, order);
  await control.fault({ path: '/api/coupons', method: 'POST', status: 'lost' });
  expect(await place()).toMatchObject({ orderid: expect.any(String) });
  await expect(place()).rejects.toBeDefined();

  await getRedeemableInfo(own, couponid);
  expect(stored()[own.token]?.map(({ status }) => status)).toEqual(['availed_max', 'issued', 'issued', 'issued']);
});

it('keeps the invitations fresh, asking once for several calls and not again within 45 seconds', async () => {
  await signIn();
  jest.useFakeTimers({ advanceTimers: true });
  const list = openData(() => useProgramInvitesList());
  const refreshAfter = (pause: number) =>
    act(async () => {
      jest.advanceTimersByTime(pause);
      list.current[1]();
      jest.advanceTimersByTime(1000);
    });
  const reads = async () => (await control.calls('/api/coupons/programinvite')).length;

  await refreshAfter(500);
  await waitFor(() => expect(list.current[0]).toHaveLength(1));
  const first = list.current[0];
  await refreshAfter(30_000);
  await refreshAfter(15_000);
  await waitFor(() => expect(list.current[0]).not.toBe(first));
  expect(await reads()).toBe(2);
});

it('signs up by an invitation once, though the reply is lost, but not without the reply’s id', async () => {
  await signIn();
  const coupons = await getProgramInviteRedeemableList();
  await control.fault({ path: '/api/coupons/programinvite', status: 200, body: { result: 1 } });
  await expect(availProgramInvite({ coupons })).rejects.toBeDefined();
  const { answer: captchatoken } = await control.post<{ answer: string }>('/captcha');
  await control.fault({ path: '/api/coupons/programinvite', method: 'POST', status: 'lost' });
  await control.fault({ path: '/api/coupons/programinvite', method: 'GET', status: 400 });
  await expect(availProgramInvite({ coupons, captchatoken })).rejects.toBeDefined();
  await expect(availProgramInvite({ coupons, captchatoken })).resolves.toBeUndefined();
});

it('names doctor and patient on the coupons of the records that it knows', async () => {
  const { own } = (await signIn()).records;
  await getRedeemableList(own);
  const known = {
    data: { [own.token]: { doctor: 'd', patient: 'p' } },
    doctors: { d: { displayname: 'Dr. Reyes' } },
    patients: { p: { displayname: 'Ana' } },
  };
  const coupons = { ...stored(), x: [{ status: 'issued' }] };
  const merged = createMergedCoupons([own, undefined, { token: 'x', accesstoken: 'x' }], coupons, known as never);
  expect(merged).toMatchObject(Array(4).fill({ doctorName: 'Dr. Reyes', patientName: 'Ana' }));
});
