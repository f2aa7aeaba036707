import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { availableDefaultRedeemables } from '../programmeCoupons';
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

const unknownRecord = { token: 'x', accesstoken: 'x' };
const getStoredCoupons = () => store.getState().Redeemable.coupons;

afterEach(() => jest.useRealTimers());

it('places an order with a coupon once, and updates the status of the coupon', async () => {
  const { own: patientRecord } = (await signIn()).records;
  await getRedeemableListBatched([patientRecord, unknownRecord]);
  expect(Object.keys(getStoredCoupons())).toEqual([patientRecord.token]);
  const [coupon] = availableDefaultRedeemables(getStoredCoupons()[patientRecord.token]);
  const { couponid = '', fileid } = coupon ?? {};

  const order = { partnercode: 'didazedizu2', files: [fileid], coupons: [{ couponid, fileid }] };
  const placeOrder = () => availRedeemable(patientRecord, order);
  await sandbox.addFault({ path: '/api/coupons', method: 'POST', status: 'lost' });
  expect(await placeOrder()).toMatchObject({ orderid: expect.any(String) });
  await expect(placeOrder()).rejects.toBeDefined();

  await getRedeemableInfo(patientRecord, couponid);
  const statuses = getStoredCoupons()[patientRecord.token]?.map(({ status }) => status);
  expect(statuses).toEqual(['availed_max', 'issued', 'issued', 'issued']);
});

it('debounces refreshes of the invitations, and skips them for 45 seconds after a response', async () => {
  await signIn();
  jest.useFakeTimers({ advanceTimers: true });
  const list = renderDataHook(() => {
    const [invites, refresh] = useProgramInvitesList();
    return { invites, refresh };
  });
  const refreshAfter = (milliseconds: number) =>
    act(async () => {
      jest.advanceTimersByTime(milliseconds);
      list.current.refresh();
      jest.advanceTimersByTime(1000);
    });
  const countRequests = async () => (await sandbox.getRequests('/api/coupons/programinvite')).length;

  await refreshAfter(500);
  await waitFor(() => expect(list.current.invites).toHaveLength(1));
  const firstInvites = list.current.invites;
  await refreshAfter(30_000);
  await refreshAfter(15_000);
  await waitFor(() => expect(list.current.invites).not.toBe(firstInvites));
  expect(await countRequests()).toBe(2);
});

it('rejects a response without an id, and finds out later that a sign-up whose response was lost has succeeded', async () => {
  await signIn();
  const coupons = await getProgramInviteRedeemableList();
  await sandbox.addFault({ path: '/api/coupons/programinvite', status: 200, body: { result: 1 } });
  await expect(availProgramInvite({ coupons })).rejects.toBeDefined();
  const { answer: captchatoken } = await sandbox.post<{ answer: string }>('/captcha');
  await sandbox.addFault({ path: '/api/coupons/programinvite', method: 'POST', status: 'lost' });
  await sandbox.addFault({ path: '/api/coupons/programinvite', method: 'GET', status: 400 });
  await expect(availProgramInvite({ coupons, captchatoken })).rejects.toBeDefined();
  await expect(availProgramInvite({ coupons, captchatoken })).resolves.toBeUndefined();
});

it('adds the names of the doctor and the patient to coupons, and skips unknown patient records', async () => {
  const { own: patientRecord } = (await signIn()).records;
  await getRedeemableList(patientRecord);
  const doctorPatients = {
    data: { [patientRecord.token]: { doctor: 'doctor1', patient: 'patient1' } },
    doctors: { doctor1: { displayname: 'Dr. Reyes' } },
    patients: { patient1: { displayname: 'Ana' } },
  };
  const patientRecords = [patientRecord, undefined, unknownRecord];
  const couponsByToken = { ...getStoredCoupons(), [unknownRecord.token]: [{ status: 'issued' }] };
  const mergedCoupons = createMergedCoupons(patientRecords, couponsByToken, doctorPatients as never);
  expect(mergedCoupons).toMatchObject(Array(4).fill({ doctorName: 'Dr. Reyes', patientName: 'Ana' }));
});
