/*
 * Runs the longest path through the app as a chain of stages on one page: registration, booking,
 * video call, medicine order, ratings and sign-out. Each stage starts on the screen where the
 * previous one ended, so their order is fixed. The stages return the ids that the sandbox has
 * issued, and the main function uses these to check the order, the survey answers and finally the
 * sign-out. The clocks are moved on the way, because the appointment lies days ahead.
 */
import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { findNextOpenDay } from '../../sandbox/features/appointments/blockOff.ts';
import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import { formatPhilippineDay } from '../../sandbox/philippineDays.ts';
import { findDoctor } from '../../sandbox/samples/doctors.ts';
import type { JourneyContext } from '../journey.ts';
import { createAccountSteps } from '../steps/account.ts';
import { createBookingSteps } from '../steps/booking.ts';
import { checkSignOut } from '../steps/checkSignOut.ts';
import { openDoctorPage, sendFile } from '../steps/doctor.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { moveClocksTo, waitForPoll, waitForVideo } from '../steps/waiting.ts';

/**
 * The part of the response to an acceptance that later stages need: requestid builds the
 * appointment path, token identifies the record in the call, and starttime sets the clocks.
 */
type Appointment = { requestid: string; token: string; starttime: string };
type AppointmentWithSurvey = { surveyinfo: { surveyid: string } };

const doctorID = 'jnavarro';
const mobileNumber = '+639175550000';
const visitReason = 'Dizzy spells after meals';
const dayMs = 24 * 3_600_000;
const tenMinutes = 10 * 60_000;
/** The patient books the doctor's first open day that is at least this number of days from today. */
const minDaysUntilAppointment = 2;

/** A new patient registers, consults a doctor by video, gets the prescribed medicines and signs out. */
export default async function haveFirstConsultation(journey: JourneyContext) {
  const { page, sandbox, beginStep, startApp } = journey;
  await sandbox.post('/flags', allFeaturesOn);
  // The doctor isn't available for a consultation right now, and is booked for a later day
  // instead.
  await sandbox.post('/directory/available', { usertag: doctorID, available: false });
  // The permissions are granted up front, so that no browser prompt holds up the video call.
  await page.context().grantPermissions(['camera', 'microphone']);
  // The fake clock must be installed before the app starts, or timers that the app has already
  // created would stay on the real clock.
  await page.clock.install();

  beginStep('The patient registers');
  await startApp();
  await createAccountSteps(journey).register(mobileNumber, 'Rosario', 'Dimaculangan');

  const appointment = await bookAndPay(journey);
  const { consultationSurveyID, prescriptionID } = await consultByVideo(journey, appointment);
  const order = await orderMedicines(journey);
  // Each prescription becomes a pair of its id and its number of medicines. The check below thus
  // expects exactly one prescription, the one sent during the call, with three medicines. A
  // missing list gives undefined and fails.
  const orderedMedicines = order.prescriptions?.map(({ uploadid, orderData }) => [uploadid, orderData?.length]);
  assert.deepEqual(orderedMedicines, [[prescriptionID, 3]]);

  await rateOrderAndConsultation(journey);
  // The ratings are read back from the sandbox, which shows that they have arrived there and not
  // just on the screen.
  const getSurveyResponse = async (surveyID?: string) => {
    const { response } = await sandbox.get<{ response: Record<string, unknown> }>(`/surveys/${surveyID}`);
    return response;
  };
  // The expected 4 and 5 are the stars that rateOrderAndConsultation chooses, so a change there
  // needs a change here.
  const orderSurveyResponse = await getSurveyResponse(order.surveyinfo?.surveyid);
  assert.equal(orderSurveyResponse.orderrating, 4);
  const consultationSurveyResponse = await getSurveyResponse(consultationSurveyID);
  assert.equal(consultationSurveyResponse.consultexperience, 5);

  const { token, requestid } = appointment;
  // The order ids are turned into strings, since the sign-out check takes a list of texts.
  const ids = [token, requestid, prescriptionID, String(order.orderid), String(order.orderrefno)];
  // Without the country code, '+639175550000' becomes '9175550000', which is also found inside a
  // number that is written with the code or with a leading 0.
  const enteredTexts = ['Dimaculangan', mobileNumber.replace('+63', ''), visitReason, 'Timog', 'Metformin'];
  await checkSignOut(journey, { firstName: 'Rosario', privateTexts: [...enteredTexts, ...ids] });
}

/**
 * Converts the next open day of the doctor's online clinic to an offset from today, the form that
 * pickDayFromToday takes.
 */
function getDaysUntilAppointment(): number {
  const onlineClinic = findDoctor(doctorID)?.clinics.find(({ virtual }) => virtual);
  assert.ok(onlineClinic);
  // One reading of the time serves both days. With two readings, midnight could fall in between
  // and shift the result by a day.
  const now = Date.now();
  const openDay = findNextOpenDay(onlineClinic, now, minDaysUntilAppointment);
  const today = formatPhilippineDay(now);
  // Both texts stand for days without a time, so the division gives a whole number: an open day
  // three days ahead differs by 259,200,000 ms, and 259,200,000 / 86,400,000 = 3.
  return (Date.parse(openDay) - Date.parse(today)) / dayMs;
}

/**
 * Books through the page and accepts through the sandbox. The returned appointment comes from the
 * acceptance, because the time is set at that point.
 */
async function bookAndPay({ page, sandbox, beginStep, takeScreenshot }: JourneyContext): Promise<Appointment> {
  const { press, choose, fill, waitForText, findAndBook, pickDayFromToday, enterReason } = createBookingSteps(page);

  beginStep('The patient finds a doctor, and closes the announcement of the clinic');
  await findAndBook('Navarro', 'Joaquin Ventura Navarro');
  // The announcement is in an iframe, whose content a plain page locator doesn't reach. The wait
  // also makes sure that the click below hits the open announcement.
  await page.frameLocator('iframe').getByText('From the clinic of Dr. Navarro').waitFor();
  // A press below the announcement closes it.
  await page.mouse.click(180, 640);

  beginStep('The patient books an online consultation');
  await choose('Online');
  await pickDayFromToday(getDaysUntilAppointment());
  await press('Continue');
  await enterReason(visitReason);
  await choose('Female');
  await fill('Home Address', '46 Timog Avenue, Quezon City');
  // The request id isn't read from the screen but from the response that the press on 'Continue'
  // causes.
  const { requestid } = await runAndWaitForResponse<{ requestid: string }>(page, '/patient/register', () =>
    press('Continue'),
  );

  beginStep('The patient pays for the booking');
  await waitForText('Your Booking is For Payment');
  await payOnPage(page, () => press(/^GCash/), '₱1,200.00');
  await waitForText('Your Booking is Under Review');
  await takeScreenshot('01-paid');

  beginStep('The clinic accepts the booking, and Home shows the time');
  const appointment = await sandbox.post<Appointment>(`/appointments/${requestid}/accept`, { time: '10:00' });
  await press('Close');
  // The s flag lets the dot match line breaks too, in case the name of the card spans several
  // lines.
  await page.getByRole('button', { name: /Request Accepted.*at 10:00 am/s }).waitFor();
  return appointment;
}

/**
 * Moves the appointment through its states in the sandbox while two pages, of the patient and of
 * the doctor, show the effect. It ends with the button 'View Files' in view, where orderMedicines
 * starts.
 */
async function consultByVideo(journey: JourneyContext, { requestid, token: recordToken, starttime }: Appointment) {
  const { page, sandbox, beginStep, takeScreenshot } = journey;
  const { press, waitForText, findText, openTab } = createBookingSteps(page);
  const appointmentPath = `/appointments/${requestid}`;

  beginStep('Ten minutes before the consultation, the patient enters the waiting room');
  // The queue and the clocks change while another tab is open. 'Doctors' is opened when both are
  // in place.
  await openTab('Account');
  await sandbox.post(appointmentPath, { ahead: 1 });
  // For an appointment at 10:00, the clocks go to 09:50.
  await moveClocksTo(journey, Date.parse(starttime) - tenMinutes);
  await openTab('Doctors');
  await press('Enter Waiting Room');
  await waitForText('There is 1 person ahead of you');
  await takeScreenshot('02-waiting');
  await sandbox.post(appointmentPath, { ahead: 0, status: 'Serving' });
  // The patient does nothing here: the app has to find the new status by itself with a poll every
  // 15 seconds.
  await waitForPoll(journey, { interval: 15_000, newElement: findText('Please standby for your turn.') });

  beginStep('The doctor calls, and the doctor and the patient see each other');
  const doctorPage = await openDoctorPage(journey, recordToken);
  await doctorPage.getByRole('button', { name: 'Ring' }).click();
  await press('Answer');
  // The picture is checked on both sides, since video can arrive in one direction and fail in the
  // other.
  await waitForVideo(page, 'Your doctor’s camera', 'a picture');
  await waitForVideo(doctorPage, 'The patient', 'a picture');
  await takeScreenshot('03-call');

  beginStep('The doctor sends a prescription and completes the consultation');
  // The file is sent while the session still exists. Completing the appointment then yields the
  // survey id, and the session is deleted last.
  const { uploadid } = await sendFile(sandbox, recordToken, 'prescription');
  const { surveyinfo } = await sandbox.post<AppointmentWithSurvey>(appointmentPath, { status: 'Complete' });
  await sandbox.delete(`/sessions/${recordToken}`);
  await doctorPage.close();
  await page.getByRole('button', { name: 'View Files' }).waitFor();
  await takeScreenshot('04-completed');
  return { consultationSurveyID: surveyinfo.surveyid, prescriptionID: uploadid };
}

/**
 * Orders through the page, and lets the sandbox play the pharmacist and the delivery. The returned
 * record is from the last stage, so the caller can check the finished order.
 */
async function orderMedicines({ page, sandbox, beginStep, takeScreenshot }: JourneyContext): Promise<OrderRecord> {
  const { press, fill, waitForText, waitForAnimations, pickCity, pinLocation } = createBookingSteps(page);

  beginStep('The patient orders the prescribed medicines');
  await press('View Files');
  await press(/^Prescription from Dr. Joaquin Navarro/);
  await press('Order Now');
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await takeScreenshot('05-basket');
  await press('Continue to Customer Information');

  beginStep('The patient enters an address, and sends the order');
  await press('Add your location');
  await fill('Location Name', 'Home');
  await fill(/^House/, '46 Timog Avenue');
  await pickCity('Select City', 'Quezon City');
  await pinLocation();
  await press('Save Changes');
  const { orderid } = await runAndWaitForResponse<{ orderid: string }>(page, '/checkout', () =>
    press('Send to Pharmacist'),
  );
  await waitForText('Hi Rosario, we received your order');

  beginStep('The chat says that a pharmacist processes the order, and asks for the payment');
  // Moves the order one stage further. The text of each stage is awaited before the next call, so
  // the chat must have shown every stage. The payment belongs between the third and the fourth
  // call.
  const startNextStage = () => sandbox.post<OrderRecord>(`/orders/${orderid}/next`);
  await startNextStage();
  await waitForText('I will be assisting you');
  await startNextStage();
  await waitForText('Our pharmacist will now process your order');
  await startNextStage();
  await waitForText('The total amount for your order is');
  await payOnPage(page, () => press('PAY FOR ORDER'), '₱2,032.50');
  await waitForText('Your payment has been confirmed');

  beginStep('The medicines are delivered');
  await startNextStage();
  await waitForText('Your order is now on its way to you!');
  const deliveredOrder = await startNextStage();
  await waitForText('Your order has been successfully delivered');
  await waitForAnimations();
  await takeScreenshot('06-delivered');
  return deliveredOrder;
}

/**
 * Starts in the chat of the delivered order. Two presses on 'Back' leave the order, and the
 * consultation can then be rated.
 */
async function rateOrderAndConsultation({ page, beginStep, takeScreenshot }: JourneyContext) {
  const { press, choose, waitForText } = createBookingSteps(page);

  beginStep('The patient rates the order');
  await press('Rate My Order');
  await press('Rate Order');
  await choose('4 stars');
  await waitForText('Rating successfully sent');
  await press('Back');
  await waitForText('You have rated this order');
  await press('Back');

  beginStep('The patient rates the consultation');
  await press('Rate Consultation');
  await press(/^Yes, it is done/i);
  // The form asks for stars twice, with the same names. Only the position tells them apart: the
  // consultation comes first, the quality of the call last.
  const fiveStars = page.getByRole('radio', { name: '5 stars' });
  const fiveStarsForConsultation = fiveStars.first();
  const fiveStarsForCallQuality = fiveStars.last();
  await fiveStarsForConsultation.click();
  await fiveStarsForCallQuality.click();
  await choose('Caring Doctor');
  await press('Submit');
  await press(/^Close this/i);
  await page.getByRole('button', { name: 'BOOK AGAIN' }).waitFor();
  await takeScreenshot('07-rated');
}
