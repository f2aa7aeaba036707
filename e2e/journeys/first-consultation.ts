import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { findNextOpenDay } from '../../sandbox/features/appointments/blockOff.ts';
import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import { formatPhilippineDay } from '../../sandbox/philippineDays.ts';
import { findDoctor } from '../../sandbox/samples/doctors.ts';
import type { Journey } from '../journey.ts';
import { accountSteps } from '../steps/account.ts';
import { bookingSteps } from '../steps/booking.ts';
import { openConsultingRoom, shows } from '../steps/call.ts';
import { handOver } from '../steps/handOver.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { sleepUntil, watchFor } from '../steps/waiting.ts';

type Visit = { requestid: string; token: string; starttime: string };
type Surveyed = { surveyinfo: { surveyid: string } };

const usertag = 'jnavarro';
const number = '+639175550000';
const complaint = 'Dizzy spells after meals';

/** Somebody new books a doctor, is seen by video, has the medicines brought home, rates both and signs out. */
export async function travel(journey: Journey) {
  const { page, start, control } = journey;
  await control.post('/flags', allFeaturesOn);
  await control.post('/directory/available', { usertag, available: false });
  await page.context().grantPermissions(['camera', 'microphone']);
  await page.clock.install();
  await start();
  await accountSteps(journey).register(number, 'Rosario', 'Dimaculangan');

  const visit = await bookAndPay(journey);
  const { surveyinfo, uploadid } = await consult(journey, visit);
  const order = await orderMedicines(journey);
  assert.deepEqual(
    order.prescriptions?.map((one) => [one.uploadid, one.orderData?.length]),
    [[uploadid, 3]],
  );
  await rateBoth(journey);
  const answerTo = async (surveyid?: string) =>
    (await control.get<{ response: Record<string, unknown> }>(`/surveys/${surveyid}`)).response;
  assert.equal((await answerTo(order.surveyinfo?.surveyid)).orderrating, 4);
  assert.equal((await answerTo(surveyinfo.surveyid)).consultexperience, 5);

  const ids = [visit.token, visit.requestid, uploadid, `${order.orderid}`, `${order.orderrefno}`];
  await handOver(journey, 'Rosario', ['Dimaculangan', number.slice(3), complaint, 'Timog', 'Metformin', ...ids]);
}

/** The clinic is open on three days of the week. */
function daysToWait(): number {
  const clinic = findDoctor(usertag)?.clinics.find(({ virtual }) => virtual);
  assert.ok(clinic);
  const now = Date.now();
  return (Date.parse(findNextOpenDay(clinic, now, 2)) - Date.parse(formatPhilippineDay(now))) / 86_400_000;
}

async function bookAndPay({ page, control, picture }: Journey): Promise<Visit> {
  const { press, choose, fill, sees, findAndBook, pickDay, giveReason } = bookingSteps(page);
  await findAndBook('Navarro', 'Joaquin Ventura Navarro');
  await page.frameLocator('iframe').getByText('From the clinic of Dr. Navarro').waitFor();
  await page.mouse.click(180, 640);
  await choose('Online');
  await pickDay(daysToWait());
  await press('Continue');
  await giveReason(complaint);
  await choose('Female');
  await fill('Home Address', '46 Timog Avenue, Quezon City');
  const booked = page.waitForResponse((reply) => reply.url().endsWith('/patient/register') && reply.status() === 200);
  await press('Continue');
  const { requestid } = await (await booked).json();

  await sees('Your Booking is For Payment');
  await payOnPage(page, () => press(/^GCash/), '₱1,200.00');
  await sees('Your Booking is Under Review');
  await picture('01-paid');
  const visit = await control.post<Visit>(`/appointments/${requestid}/accept`, { time: '10:00' });
  await press('Close');
  await page.getByRole('button', { name: /Request Accepted.*at 10:00 am/s }).waitFor();
  return visit;
}

async function consult(journey: Journey, { requestid, token, starttime }: Visit) {
  const { page, control, picture } = journey;
  const { press, sees, shown, openTab } = bookingSteps(page);
  const appointment = `/appointments/${requestid}`;
  await openTab('Account');
  await control.post(appointment, { ahead: 1 });
  await sleepUntil(journey, Date.parse(starttime) - 10 * 60_000);
  await openTab('Doctors');
  await press('Enter Waiting Room');
  await sees('There is 1 person ahead of you');
  await picture('02-waiting');
  await control.post(appointment, { ahead: 0, status: 'Serving' });
  await watchFor(journey, 15_000, shown('Please standby for your turn.'));

  const doctor = await openConsultingRoom(journey, token);
  await doctor.getByRole('button', { name: 'Ring' }).click();
  await press('Answer');
  await shows(page, 'Your doctor’s camera', 'a picture');
  await shows(doctor, 'The patient', 'a picture');
  await picture('03-call');
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  const { surveyinfo } = await control.post<Surveyed>(appointment, { status: 'Complete' });
  await control.delete(`/sessions/${token}`);
  await doctor.close();
  await page.getByRole('button', { name: 'View Files' }).waitFor();
  await picture('04-completed');
  return { surveyinfo, uploadid };
}

async function orderMedicines({ page, control, picture }: Journey): Promise<OrderRecord> {
  const { press, fill, sees, pickCity, pinLocation } = bookingSteps(page);
  await press('View Files');
  await press(/^Prescription from Dr. Joaquin Navarro/);
  await press('Order Now');
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await picture('05-basket');
  await press('Continue to Customer Information');
  await press('Add your location');
  await fill('Location Name', 'Home');
  await fill(/^House/, '46 Timog Avenue');
  await pickCity('Select City', 'Quezon City');
  await pinLocation();
  await press('Save Changes');
  const placed = page.waitForResponse((reply) => reply.url().endsWith('/checkout') && reply.status() === 200);
  await press('Send to Pharmacist');
  const order = `/orders/${(await (await placed).json()).orderid}`;
  const goesOn = async (words: string) => {
    const now = await control.post<OrderRecord>(`${order}/next`);
    await sees(words);
    return now;
  };

  await sees('Hi Rosario, we received your order');
  await goesOn('I will be assisting you');
  await goesOn('Our pharmacist will now process your order');
  await goesOn('The total amount for your order is');
  await payOnPage(page, () => press('PAY FOR ORDER'), '₱2,032.50');
  await sees('Your payment has been confirmed');
  await goesOn('Your order is now on its way to you!');
  const delivered = await goesOn('Your order has been successfully delivered');
  // Once the list has scrolled to its end.
  await page.waitForTimeout(600);
  await picture('06-delivered');
  return delivered;
}

async function rateBoth({ page, picture }: Journey) {
  const { press, choose, sees } = bookingSteps(page);
  await press('Rate My Order');
  await press('Rate Order');
  await choose('4 stars');
  await sees('Rating successfully sent');
  await press('Back');
  await sees('You have rated this order');
  await press('Back');

  await press('Rate Consultation');
  await press(/^Yes, it is done/i);
  const fiveStars = page.getByRole('radio', { name: '5 stars' });
  await fiveStars.first().click();
  await fiveStars.last().click();
  await choose('Caring Doctor');
  await press('Submit');
  await press(/^Close this/i);
  await page.getByRole('button', { name: 'BOOK AGAIN' }).waitFor();
  await picture('07-rated');
}
