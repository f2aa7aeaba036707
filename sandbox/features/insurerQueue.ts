import type { Context } from 'hono';

import type { memberSchema, partnerDoctorSchema, queueStatusSchema } from '@/modules/HMODirect/schemas';

import { httpError } from '../errorResponses.ts';
import { formatPhilippineDay } from '../philippineDays.ts';
import { parseBody, parseTexts } from '../requestBody.ts';
import { withKnownFields } from '../responseTypes.ts';
import { insurerDoctors, queueInsurer } from '../samples/insurerDoctors.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Account } from './accounts/AccountBook.ts';
import { appointments } from './appointments/appointments.ts';
import { type Booking, isOpen, isRefused } from './appointments/Booking.ts';
import { getPictureURL } from './directory/pictures.ts';
import { healthCards } from './healthCards.ts';

/** An insurer's own doctors, and the queue in which its members wait for them. */
export function insurerQueue(sandbox: Sandbox) {
  const { book, now, sessions } = sandbox.use(appointments);
  const { members, memberIdOf } = sandbox.use(healthCards);
  const offDuty = new Set(['zirarira-test']);
  const inQueue = new Set<string>();
  const api = sandbox.host('api').basePath('/api/patient/hmoregister');

  const queuedBy = (account: Account) =>
    book.ofAccount(account).filter(({ letter }) => letter?.hmo === queueInsurer.code);
  const own = (call: Context, token: string) => queuedBy(sessions.require(call)).find(({ id }) => id === token);
  const heldIn = (call: Context, partnercode = '') => sessions.require(call).partnerhmo[partnercode] ?? [];
  const doctorsIn = (call: Context) => (call.req.query('partnercode') === queueInsurer.code ? insurerDoctors : []);

  api.get('/doctors', (call) => {
    const image = getPictureURL(sandbox.origin('files'), 'lungs');
    const doctors = doctorsIn(call).map(({ usertag, mainspecialty: name, clinics }) =>
      withKnownFields<typeof partnerDoctorSchema>()({
        usertag,
        name,
        image,
        available: !offDuty.has(usertag),
        schedule: clinics[0]?.schedule,
      }),
    );
    return call.json({ result: 1, doctors });
  });
  api.get('/schedule', (call) =>
    call.json({ result: 1, data: doctorsIn(call).flatMap(({ clinics }) => clinics[0]?.schedule) }),
  );

  api.get('/members', (call) => {
    const found = heldIn(call, call.req.query('partnercode')).map((memberid) => {
      const { firstname, middlename, lastname, birthdate, gender } = members.get(memberid) ?? {};
      return withKnownFields<typeof memberSchema>()({
        memberid,
        details: { firstname, middlename, lastname, birthdate, gender },
      });
    });
    return call.json({ result: 1, members: found });
  });
  api.post('/unbind', async (call) => {
    const { memberid, partnercode } = await parseTexts(call, 'memberid', 'partnercode');
    const held = heldIn(call, partnercode);
    if (!held.includes(memberid)) return call.json({ result: -1 });
    sessions.require(call).partnerhmo[partnercode] = held.filter((id) => id !== memberid);
    return call.json({ result: 1 });
  });

  api.post('/book', async (call) => {
    const { memberid, partnercode, usertag } = await parseTexts(call, 'memberid', 'partnercode', 'usertag');
    const account = sessions.require(call);
    const holder =
      partnercode === queueInsurer.code && heldIn(call, partnercode).includes(memberid) && members.get(memberid);
    const doctor = insurerDoctors.find((known) => known.usertag === usertag && !offDuty.has(usertag));
    const clinic = doctor?.clinics[0];
    if (!holder || !doctor || !clinic) return call.json({ result: -1 });
    if (queuedBy(account).some(isOpen)) return call.json({ result: -3 });
    const { firstname, middlename, lastname, birthdate, gender = 1, mobilenumber, email, address = '' } = holder;
    const { id } = book.add({
      accountid: account.id,
      doctor,
      clinic,
      patient: { firstname, middlename, lastname, birthdate, gender, mobilenumber, email, address },
      day: formatPhilippineDay(now()),
      ahead: 3,
      letter: { hmo: partnercode, memberid, loacode: `RD-${memberid}`, loafileid: '', companyname: '' },
    });
    return call.json({ result: 1, requesttoken: id });
  });
  api.get('/status/:token', (call) => {
    const booking = own(call, call.req.param('token'));
    if (!booking || isRefused(booking)) return call.json({ result: -1 });
    // The queue learns of a place a moment after it was taken.
    const isNew = isOpen(booking) && !inQueue.has(booking.id);
    inQueue.add(booking.id);
    if (isNew) return call.json({ result: -1 });
    return call.json(
      withKnownFields<typeof queueStatusSchema>()({ result: 1, numpatients: booking.ahead, status: booking.status }),
    );
  });
  api.post('/cancel', async (call) => {
    const booking = own(call, (await parseTexts(call, 'requesttoken')).requesttoken);
    if (!booking || !isOpen(booking)) return call.json({ result: -1 });
    booking.status = 'cancelled';
    return call.json({ result: 1 });
  });

  const { control } = sandbox;
  control.post(
    '/insurer/doctors/:usertag',
    'A doctor of the insurer goes on duty, or with `available` false off duty.',
    async (call) => {
      const usertag = call.req.param('usertag') ?? '';
      if (!insurerDoctors.some((known) => known.usertag === usertag))
        throw httpError(404, 'The insurer has no such doctor.');
      if ((await parseBody(call)).available === false) offDuty.add(usertag);
      else offDuty.delete(usertag);
      return call.json({});
    },
  );

  const buttonsFor = ({ id, ahead, status, record }: Booking) => {
    const path = `/appointments/${id}`;
    if (status === 'Pending') {
      return [
        { label: 'Move the queue', post: path, body: { ahead: Math.max(0, ahead - 1) } },
        { label: 'Take the member', post: `${path}/accept` },
      ];
    }
    if (!record || status === 'Complete') return [];
    return [
      { label: 'Doctor’s page', open: `${sandbox.origin('site')}/consulting-room?token=${record.token}` },
      { label: 'Finish', post: path, body: { status: 'Complete', ahead: 0 } },
    ];
  };
  control.section(`The queue of ${queueInsurer.name}`, ({ account }) => [
    { text: `The member ID of ${account.firstname} ${account.lastname} is ${memberIdOf(account)}.` },
    ...insurerDoctors.map(({ usertag, mainspecialty }) => {
      const isOff = offDuty.has(usertag);
      const button = {
        label: isOff ? 'Go on duty' : 'Go off duty',
        post: `/insurer/doctors/${usertag}`,
        body: { available: isOff },
      };
      return { text: mainspecialty, buttons: [button] };
    }),
    ...queuedBy(account).map((booking) => ({
      text: `${booking.patient.firstname} for ${booking.doctor.mainspecialty}: ${booking.status}, ${booking.ahead} ahead`,
      buttons: buttonsFor(booking),
    })),
  ]);
}
