import type { Context } from 'hono';

import type { memberSchema, partnerDoctorSchema, queueStatusSchema } from '@/modules/HMODirect/schemas';

import type { Button } from '../control/Control.ts';
import { httpError } from '../errorResponses.ts';
import { formatPhilippineDay } from '../philippineDays.ts';
import { parseBody, parseTexts } from '../requestBody.ts';
import { checkResponseType } from '../responseTypes.ts';
import { insurerDoctors, queueInsurer } from '../samples/insurerDoctors.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Account } from './accounts/AccountStore.ts';
import { appointmentFeature } from './appointments/appointments.ts';
import { type Booking, isOpenRequest, isRejected } from './appointments/Booking.ts';
import { getPictureURL } from './directory/pictures.ts';
import { healthCardFeature } from './healthCards.ts';

const results = { succeeded: 1, failed: -1, alreadyInQueue: -3 };

/** Adds the endpoints for an insurer's online queue, in which members wait for one of the insurer's own doctors. */
export function insurerQueueFeature(sandbox: Sandbox) {
  const { appointmentStore, getCurrentTime, sessions } = sandbox.getFeature(appointmentFeature);
  const { members, getMemberId } = sandbox.getFeature(healthCardFeature);
  const offDutyDoctors = new Set(['zirarira-test']);
  /** The ids of the bookings for which the app has already requested the queue status. */
  const requestedStatuses = new Set<string>();
  const api = sandbox.host('api').basePath('/api/patient/hmoregister');

  const findQueueBookings = (account: Account) =>
    appointmentStore.findByAccount(account).filter(({ letter }) => letter?.hmo === queueInsurer.code);
  const findOwnBooking = (context: Context, bookingId: string) =>
    findQueueBookings(sessions.requireAccount(context)).find(({ id }) => id === bookingId);
  const getMemberIds = (context: Context, partnercode = '') =>
    sessions.requireAccount(context).partnerhmo[partnercode] ?? [];
  const getDoctors = (context: Context) =>
    context.req.query('partnercode') === queueInsurer.code ? insurerDoctors : [];

  api.get('/doctors', (context) => {
    const image = getPictureURL(sandbox.getOrigin('files'), 'lungs');
    const doctors = getDoctors(context).map(({ usertag, mainspecialty, clinics }) =>
      checkResponseType<typeof partnerDoctorSchema>()({
        usertag,
        name: mainspecialty,
        image,
        available: !offDutyDoctors.has(usertag),
        schedule: clinics[0]?.schedule,
      }),
    );
    return context.json({ result: results.succeeded, doctors });
  });
  api.get('/schedule', (context) => {
    const schedule = getDoctors(context).flatMap(({ clinics }) => clinics[0]?.schedule);
    return context.json({ result: results.succeeded, data: schedule });
  });

  api.get('/members', (context) => {
    const memberIds = getMemberIds(context, context.req.query('partnercode'));
    const formattedMembers = memberIds.map((memberid) => {
      const { firstname, middlename, lastname, birthdate, gender } = members.get(memberid) ?? {};
      return checkResponseType<typeof memberSchema>()({
        memberid,
        details: { firstname, middlename, lastname, birthdate, gender },
      });
    });
    return context.json({ result: results.succeeded, members: formattedMembers });
  });
  api.post('/unbind', async (context) => {
    const { memberid, partnercode } = await parseTexts(context, 'memberid', 'partnercode');
    const memberIds = getMemberIds(context, partnercode);
    if (!memberIds.includes(memberid)) return context.json({ result: results.failed });
    sessions.requireAccount(context).partnerhmo[partnercode] = memberIds.filter((id) => id !== memberid);
    return context.json({ result: results.succeeded });
  });

  api.post('/book', async (context) => {
    const { memberid, partnercode, usertag } = await parseTexts(context, 'memberid', 'partnercode', 'usertag');
    const account = sessions.requireAccount(context);
    const isOwnMembership = partnercode === queueInsurer.code && getMemberIds(context, partnercode).includes(memberid);
    const member = isOwnMembership ? members.get(memberid) : undefined;
    const doctor = insurerDoctors.find((insurerDoctor) => insurerDoctor.usertag === usertag);
    const isOnDuty = !offDutyDoctors.has(usertag);
    const clinic = doctor?.clinics[0];
    if (!member || !doctor || !clinic || !isOnDuty) return context.json({ result: results.failed });
    if (findQueueBookings(account).some(isOpenRequest)) return context.json({ result: results.alreadyInQueue });

    const { firstname, middlename, lastname, birthdate, gender = 1, mobilenumber, email, address = '' } = member;
    const booking = appointmentStore.add({
      accountid: account.id,
      doctor,
      clinic,
      patient: { firstname, middlename, lastname, birthdate, gender, mobilenumber, email, address },
      day: formatPhilippineDay(getCurrentTime()),
      ahead: 3,
      letter: { hmo: partnercode, memberid, loacode: `RD-${memberid}`, loafileid: '', companyname: '' },
    });
    return context.json({ result: results.succeeded, requesttoken: booking.id });
  });
  api.get('/status/:token', (context) => {
    const booking = findOwnBooking(context, context.req.param('token'));
    if (!booking || isRejected(booking)) return context.json({ result: results.failed });
    // The queue needs a moment to register a new booking, so the first status request fails.
    const isFirstRequest = isOpenRequest(booking) && !requestedStatuses.has(booking.id);
    requestedStatuses.add(booking.id);
    if (isFirstRequest) return context.json({ result: results.failed });
    const queueStatus = { result: results.succeeded, numpatients: booking.ahead, status: booking.status };
    return context.json(checkResponseType<typeof queueStatusSchema>()(queueStatus));
  });
  api.post('/cancel', async (context) => {
    const { requesttoken } = await parseTexts(context, 'requesttoken');
    const booking = findOwnBooking(context, requesttoken);
    if (!booking || !isOpenRequest(booking)) return context.json({ result: results.failed });
    booking.status = 'cancelled';
    return context.json({ result: results.succeeded });
  });

  const { control } = sandbox;
  control.post(
    '/insurer/doctors/:usertag',
    'A doctor of the insurer goes on duty, or off duty if `available` is false.',
    async (context) => {
      const usertag = context.req.param('usertag') ?? '';
      const isKnownDoctor = insurerDoctors.some((doctor) => doctor.usertag === usertag);
      if (!isKnownDoctor) throw httpError(404, 'The insurer has no such doctor.');
      const { available } = await parseBody(context);
      if (available === false) offDutyDoctors.add(usertag);
      else offDutyDoctors.delete(usertag);
      return context.json({});
    },
  );

  const createQueueButtons = ({ id, ahead, status, record }: Booking): Button[] => {
    const path = `/appointments/${id}`;
    if (status === 'Pending') {
      return [
        { label: 'Move up in the queue', postPath: path, fixedFields: { ahead: Math.max(0, ahead - 1) } },
        { label: 'Accept', postPath: `${path}/accept` },
      ];
    }
    if (!record || status === 'Complete') return [];
    return [
      { label: 'Doctor’s page', url: `${sandbox.getOrigin('site')}/consulting-room?token=${record.token}` },
      { label: 'Finish', postPath: path, fixedFields: { status: 'Complete', ahead: 0 } },
    ];
  };
  control.addSection(`Queue of ${queueInsurer.name}`, ({ account }) => {
    const doctorRows = insurerDoctors.map(({ usertag, mainspecialty }) => {
      const isOffDuty = offDutyDoctors.has(usertag);
      const button = {
        label: isOffDuty ? 'Go on duty' : 'Go off duty',
        postPath: `/insurer/doctors/${usertag}`,
        fixedFields: { available: isOffDuty },
      };
      return { text: mainspecialty, buttons: [button] };
    });
    const bookingRows = findQueueBookings(account).map((booking) => ({
      text: `${booking.patient.firstname} for ${booking.doctor.mainspecialty}: ${booking.status}, ${booking.ahead} ahead in the queue`,
      buttons: createQueueButtons(booking),
    }));
    return [
      { text: `The member ID of ${account.firstname} ${account.lastname} is ${getMemberId(account)}.` },
      ...doctorRows,
      ...bookingRows,
    ];
  });
}
