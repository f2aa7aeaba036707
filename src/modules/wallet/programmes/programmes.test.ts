import { control } from '@test/control';
import { renderDataHook } from '@test/renderDataHook';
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

const getStoredCoupons = () => store.getState().Redeemable.coupons;

afterEach(() => jest.useRealTimers());

it('places an order with a coupon once, and updates the status of the coupon', async () => {
  const { own } = (await signIn()).records;
  await getRedeemableListBatched([own, { token: 'x', accesstoken: 'x' }]);
  expect(Object.keys(getStoredCoupons())).toEqual([own.token]);
  const [coupon] = availableDefaultRedeemables(getStoredCoupons()[own.token]);
  const { couponid = '', fileid } = coupon ?? {};

  const order = { partnercode: 'didazedizu2', files: [fileid], coupons: [{ couponid, fileid }] };
  const placeOrder = () => availRedeemable(own, order);
  await control.fault({ path: '/api/coupons', method: 'POST', status: 'lost' });
  expect(await placeOrder()).toMatchObject({ orderid: expect.any(String) });
  await expect(placeOrder()).rejects.toBeDefined();

  await getRedeemableInfo(own, couponid);
  expect(getStoredCoupons()[own.token]?.map(({ status }) => status)).toEqual([
    'availed_max',
    'issued',
    'issued',
    'issued',
  ]);
});

it('debounces refreshes of the invitations, and skips them for 45 seconds after a response', async () => {
  await signIn();
  jest.useFakeTimers({ advanceTimers: true });
  const hook = renderDataHook(() => useProgramInvitesList());
  const refreshAfter = (milliseconds: number) =>
    act(async () => {
      jest.advanceTimersByTime(milliseconds);
      hook.current[1]();
      jest.advanceTimersByTime(1000);
    });
  const countRequests = async () => (await control.calls('/api/coupons/programinvite')).length;

  await refreshAfter(500);
  await waitFor(() => expect(hook.current[0]).toHaveLength(1));
  const firstInvites = hook.current[0];
  await refreshAfter(30_000);
  await refreshAfter(15_000);
  await waitFor(() => expect(hook.current[0]).not.toBe(firstInvites));
  expect(await countRequests()).toBe(2);
});

it('signs up once if the response is lost, and fails if the response has no id', async () => {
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

it('adds the names of doctor and patient to the coupons of known patient records', async () => {
  const { own } = (await signIn()).records;
  await getRedeemableList(own);
  const doctorPatients = {
    data: { [own.token]: { doctor: 'd', patient: 'p' } },
    doctors: { d: { displayname: 'Dr. Reyes' } },
    patients: { p: { displayname: 'Ana' } },
  };
  const coupons = { ...getStoredCoupons(), x: [{ status: 'issued' }] };
  const mergedCoupons = createMergedCoupons(
    [own, undefined, { token: 'x', accesstoken: 'x' }],
    coupons,
    doctorPatients as never,
  );
  expect(mergedCoupons).toMatchObject(Array(4).fill({ doctorName: 'Dr. Reyes', patientName: 'Ana' }));
});
