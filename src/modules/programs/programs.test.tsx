/*
 * Runs the programme forms against a sandbox back end, from opening a route to the resulting
 * screen, store content or stored data. Most of the tests sign in, open a form, fill it in like a
 * patient and then check the outcome. Failures are injected with `sandbox.addFault` just before
 * the step that should meet them, so the order of the lines matters. The tests rely on a fault
 * hitting one request only, because the next attempt has to succeed.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import user from '@testing-library/user-event';

import { store } from '@/core/store/store';
import type { FileRecord } from '@/modules/files/schemas';
import { createProfile, getProfiles } from '@/modules/profiles/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { getProgramInviteRedeemableList } from '@/modules/wallet/programmes/service';

import { findSensorCoupon } from './components/VavadaRazirAvaziBanner';
import { postQuestionnaire } from './service';

const millisecondsPerDay = 86_400_000;

/**
 * Waits until the element appears, so a press can directly follow a step that loads data or opens
 * another page.
 */
const press = async (name: string, role = 'button') => user.click(await screen.findByRole(role, { name }));
/**
 * `clear` also focuses the field, which `paste` needs because it inserts the text into the focused
 * element. Clearing first removes a value that the form has filled in.
 */
async function enterText(label: RegExp, text: string) {
  await user.clear(await screen.findByLabelText(label));
  await user.paste(text);
}

// The limit of 14 days is exclusive: 13.9 days pass and 14 days fail. Without a list of
// prescriptions (`undefined`) the coupon isn't filtered by prescription, whereas an empty list
// matches no coupon.
test.each([
  [13.9, 'issued', undefined, true],
  [14, 'issued', undefined, false],
  [1, 'availed_max', undefined, false],
  [1, 'issued', [{ uploadid: 'rx' }], true],
  [1, 'issued', [], false],
])(
  'the banner finds a coupon that is %s days old, has the status %s and belongs to one of %j: %s',
  (ageInDays, status, prescriptions, isFound) => {
    // The clock can only have moved on when the coupon is checked, so a coupon created as 14 days
    // old is at least 14 × 86,400,000 ms = 1,209,600,000 ms old by then.
    const issuedate = new Date(Date.now() - ageInDays * millisecondsPerDay).toISOString();
    const sensorCoupon = { programid: '64955dffa01dccef1b315d33', fileid: 'rx', status, issuedate };
    const otherCoupon = { ...sensorCoupon, programid: 'other' };
    expect(!!findSensorCoupon([otherCoupon, sensorCoupon], prescriptions)).toBe(isFound);
  },
);

test('signs up for the sensor programme after errors and a cancelled captcha, and then hides the invitation', async () => {
  await signIn();
  const [coupon] = await getProgramInviteRedeemableList();
  // Makes the loading of the questions fail, so the form first offers "Retry".
  await sandbox.addFault({ path: '/api/vxcampaignquestion/', status: 500 });
  openRoute('FormScreen', { formType: 'VavadaRazirAvazi', coupon });
  await press('Retry');
  await enterText(/Middle Name/, 'Cruz');
  await press('Type 2', 'radio');
  await press('With tablets', 'radio');
  await enterText(/How many times/, '7');
  await enterText(/Who is your doctor/, 'Dr. Manalo');
  await press('Submit');
  // A cancelled captcha counts as a failed submission. The second "Submit" follows without any new
  // input, which shows that the form has kept the answers.
  await answerCaptcha('cancel');
  await screen.findByText('Failed to submit your answers, please try again.');
  await press('Submit');
  await answerCaptcha();
  await screen.findByText('Thank you for signing up!');
  for (const answer of ['Type 2', 'Dr. Manalo']) expect(screen.getByText(answer)).toBeVisible();
  // The store may be updated after the thank-you page appears, so the check is repeated until the
  // coupon is gone.
  await waitFor(() => expect(findSensorCoupon(store.getState().Redeemable.programInvites)).toBeUndefined());
});

test('fills the sign-up form with the details of the patient whose prescription contains the coupon', async () => {
  const { records } = await signIn({ more: 1 });
  const [fatherRecord] = records.more;
  await verifyAndGetTokenDetailsBatched(records.more);
  const { uploadid } = await sandbox.post<FileRecord>(`/records/${fatherRecord?.token}/files`, {
    kind: 'sensorInvite',
  });
  // The coupon holds nothing but the id of the uploaded file. The form has to find the patient
  // through the record that contains this file, and not use the details of the signed-in patient.
  openRoute('FormScreen', { formType: 'VavadaRazirAvazi', coupon: { fileid: uploadid } });
  expect(await screen.findByLabelText(/First Name/)).toHaveValue(fatherRecord?.patient.firstname);
});

test('creates only one profile if the registration for Quorvela succeeds at the second attempt', async () => {
  await signIn();
  // `load` doesn't catch a failure of this request, so the form can't open until the patient
  // presses "Retry".
  await sandbox.addFault({ path: '/api/programs/prereg/quorvela', status: 500 });
  openRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE01' });
  await press('Retry');
  await enterText(/Middle Name/, 'Cruz');
  await enterText(/Email/, 'liza@example.com');
  for (const condition of ['Hypertension', 'Diabetes', 'At Risk Diabetes']) await press(condition, 'checkbox');
  await press('Type 2', 'radio');
  // The profile is created but the response gets lost, so the app must look up the new profile.
  // The second fault then makes the registration itself fail, which gives the code `FATAL_2__`.
  // The next attempt must reuse the profile that was found.
  await sandbox.addFault({ path: '/api/profile/create', status: 'lost' });
  await sandbox.addFault({ path: '/api/programs/quorvela/', method: 'POST', status: 500 });
  await press('Finish Registration');
  await screen.findByText(/FATAL_2__\)$/);
  await press('Finish Registration');
  await waitForRoute('Flow__Viewers/OldWebview', { url: expect.stringMatching(/\/quorvela$/) });
  const profiles = await getProfiles();
  expect(profiles).toHaveLength(1);
  const { members } = await sandbox.get<{ members: Record<string, unknown> }>('/quorvela');
  // Hypertension gives 1, diabetes gives the code of its type (type 2 is 3), and the risk of
  // diabetes gives 6.
  expect(members[profiles[0]?.profileid ?? '']).toEqual({ presentcondition: [1, 3, 6] });
});

test('thanks the patient for a pre-registration, even if the response is lost', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'Quorvela', preregister: true });
  await enterText(/Middle Name/, 'Cruz');
  await enterText(/Email/, 'liza@example.com');
  await press('Hypertension', 'checkbox');
  // `preRegister` shows an error if the service call fails, so the thank-you page can only appear
  // if `preRegisterToPrograms` itself recovers from the lost response.
  await sandbox.addFault({ path: '/api/programs/prereg', method: 'POST', status: 'lost' });
  await press('Finish Pre-Registration');
  await screen.findByText('Thanks for pre-registering!');
});

test('does not open the page of a registered patient if its URL is not secure', async () => {
  await signIn();
  // Without a profile, `load` would skip the request that returns the URL and would open the form.
  await createProfile({ tokens: [] });
  // The result 1 means that the patient is registered. Because of `http:`, the URL is dropped and
  // the alert takes the place of the web page.
  const responseBody = { result: 1, response: { redirect_url: 'http://example.com/?session=1' } };
  await sandbox.addFault({ path: '/api/programs/quorvela/', status: 200, body: responseBody });
  openRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE01' });
  await waitForRoute('Modal__GenericSimpleAlertModal', { __modifierKey: 'Quorvela__StillUnavailable' });
});

test('opens the web page of a help topic', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'HelpCenter' });
  await press('Health Cards', 'radio');
  await press('Select');
  await waitForRoute('Flow__Viewers/OldWebview', { url: expect.stringMatching(/collection\/5-healthcard$/) });
});

test('keeps an issue report that the back end has rejected, so that the patient can send it again', async () => {
  await signIn();
  openRoute('FormScreen', { formType: 'HelpCenter' });
  await press('Quorvela', 'radio');
  await press('Select');
  await enterText(/Describe your issue/, 'No coach yet');
  // The first attempt fails because the required checkbox isn't ticked, so no report is sent yet.
  await press('Submit');
  await screen.findByText('This is a required field');
  await user.click(screen.getByRole('checkbox'));
  // The rejection is in the `result` of the body, while the HTTP status is 200. Checking the
  // status alone would treat this report as sent.
  await sandbox.addFault({ path: '/api/programs/quorvela/reportissue', status: 200, body: { result: 0 } });
  await press('Submit');
  await screen.findByText('Sorry, there was an error with submitting. Please try again.');
  await press('Submit');
  await waitForRoute('Start');
  // The text was entered only once, so its arrival proves that the form kept it after the
  // rejection.
  expect(await sandbox.get('/quorvela')).toMatchObject({ issues: [{ remarks: 'No coach yet' }] });
});

test('sends the answers to a questionnaire with the token of the patient record in a header', async () => {
  const { token } = (await signIn()).records.own;
  expect(await postQuestionnaire({ answer: 'yes' }, token)).toEqual({ answer: 'yes' });
});
