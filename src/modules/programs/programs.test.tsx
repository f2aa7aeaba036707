import { answerCaptcha } from '@test/answerCaptcha';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import user from '@testing-library/user-event';

import { store } from '@/core/store/store';
import type { FileRecord } from '@/modules/files/schemas';
import { createProfile, getProfiles } from '@/modules/profiles/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { getProgramInviteRedeemableList } from '@/modules/wallet/programmes/service';

import { sensorCouponOf } from './components/VavadaRazirAvaziBanner';
import { postQuestionnaire } from './service';

const press = async (name: string, role = 'button') => user.click(await screen.findByRole(role, { name }));
async function fill(label: RegExp, text: string) {
  await user.clear(await screen.findByLabelText(label));
  await user.paste(text);
}

test.each([
  [13.9, 'issued', undefined, true],
  [14, 'issued', undefined, false],
  [1, 'availed_max', undefined, false],
  [1, 'issued', [{ uploadid: 'rx' }], true],
  [1, 'issued', [], false],
])('a coupon of %s days, %s, for the prescriptions %j, counts: %s', (days, status, prescriptions, counts) => {
  const issuedate = new Date(Date.now() - days * 86_400_000).toISOString();
  const coupon = { programid: '64955dffa01dccef1b315d33', fileid: 'rx', status, issuedate };
  expect(!!sensorCouponOf([{ ...coupon, programid: 'other' }, coupon], prescriptions)).toBe(counts);
});

test('signs up to the sensor programme after a failed opening and a cancelled captcha, and invites no more', async () => {
  await signIn();
  const [coupon] = await getProgramInviteRedeemableList();
  await control.fault({ path: '/api/vxcampaignquestion/', status: 500 });
  openRoute('FormScreen', { formType: 'VavadaRazirAvazi', coupon });
  await press('Retry');
  await fill(/Middle Name/, 'Cruz');
  await press('Type 2', 'radio');
  await press('With tablets', 'radio');
  await fill(/How many times/, '7');
  await fill(/Who is your doctor/, 'Dr. Manalo');
  await press('Submit');
  await answerCaptcha('cancel');
  await screen.findByText('Failed to submit your answers, please try again.');
  await press('Submit');
  await answerCaptcha();
  await screen.findByText('Thank you for signing up!');
  for (const answer of ['Type 2', 'Dr. Manalo']) expect(screen.getByText(answer)).toBeVisible();
  await waitFor(() => expect(sensorCouponOf(store.getState().Redeemable.programInvites)).toBeUndefined());
});

test('begins the sign-up with the patient whose prescription brought the coupon', async () => {
  const { records } = await signIn({ more: 1 });
  const [father] = records.more;
  await verifyAndGetTokenDetailsBatched(records.more);
  const { uploadid } = await control.post<FileRecord>(`/records/${father?.token}/files`, { kind: 'sensorInvite' });
  openRoute('FormScreen', { formType: 'VavadaRazirAvazi', coupon: { fileid: uploadid } });
  expect(await screen.findByLabelText(/First Name/)).toHaveValue(father?.patient.firstname);
});

test('joins Quorvela at the second try with one new profile, after a failed opening', async () => {
  await signIn();
  await control.fault({ path: '/api/programs/prereg/quorvela', status: 500 });
  openRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE01' });
  await press('Retry');
  await fill(/Middle Name/, 'Cruz');
  await fill(/Email/, 'liza@example.com');
  for (const condition of ['Hypertension', 'Diabetes', 'At Risk Diabetes']) await press(condition, 'checkbox');
  await press('Type 2', 'radio');
  await control.fault({ path: '/api/profile/create', status: 'lost' });
  await control.fault({ path: '/api/programs/quorvela/', method: 'POST', status: 500 });
  await press('Finish Registration');
  await screen.findByText(/FATAL_2__\)$/);
  await press('Finish Registration');
  await waitForRoute('Flow__Viewers/OldWebview', { url: expect.stringMatching(/\/quorvela$/) });
  const profiles = await getProfiles();
  expect(profiles).toHaveLength(1);
  const { members } = await control.get<{ members: Record<string, unknown> }>('/quorvela');
  expect(members[profiles[0]?.profileid ?? '']).toEqual({ presentcondition: [1, 3, 6] });
});

test('thanks for a pre-registration although its answer is lost', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'Quorvela', preregister: true });
  await fill(/Middle Name/, 'Cruz');
  await fill(/Email/, 'liza@example.com');
  await press('Hypertension', 'checkbox');
  await control.fault({ path: '/api/programs/prereg', method: 'POST', status: 'lost' });
  await press('Finish Pre-Registration');
  await screen.findByText('Thanks for pre-registering!');
});

test('opens a member’s page only at a secure address', async () => {
  await signIn();
  await createProfile({ tokens: [] });
  const reply = { result: 1, response: { redirect_url: 'http://example.com/?session=1' } };
  await control.fault({ path: '/api/programs/quorvela/', status: 200, body: reply });
  openRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE01' });
  await waitForRoute('Modal__GenericSimpleAlertModal', { __modifierKey: 'Quorvela__StillUnavailable' });
});

test('a help topic opens its page', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'HelpCenter' });
  await press('Health Cards', 'radio');
  await press('Select');
  await waitForRoute('Flow__Viewers/OldWebview', { url: expect.stringMatching(/collection\/5-healthcard$/) });
});

test('a refused issue report stays, and can be sent again', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'HelpCenter' });
  await press('Quorvela', 'radio');
  await press('Select');
  await fill(/Describe your issue/, 'No coach yet');
  await press('Submit');
  await screen.findByText('This is a required field');
  await user.click(screen.getByRole('checkbox'));
  await control.fault({ path: '/api/programs/quorvela/reportissue', status: 200, body: { result: 0 } });
  await press('Submit');
  await screen.findByText('Sorry, there was an error with submitting. Please try again.');
  await press('Submit');
  await waitForRoute('Start');
  expect(await control.get('/quorvela')).toMatchObject({ issues: [{ remarks: 'No coach yet' }] });
});

test('sends a questionnaire’s answers with the record’s token in a header', async () => {
  const { token } = (await signIn()).records.own;
  expect(await postQuestionnaire({ answer: 'yes' }, token)).toEqual({ answer: 'yes' });
});
