import type { Context } from 'hono';

import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { toInstant } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointments } from '../appointments/appointments.ts';
import { findNextOpenDay } from '../appointments/blockOff.ts';
import { realtime } from '../realtime/realtime.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { requireDoctor } from '../samplePatients/family.ts';
import { conversations, type Message } from './conversations.ts';

/** What the other side's page calls a message without words. */
const kinds: Record<string, string> = {
  attachment: 'a file',
  file: 'a file',
  educ: 'something to read',
  session: 'a video consultation',
  pxbill: 'a bill',
  referralinvite: 'a referral',
  apptinvite: 'an invitation to book',
  'baby-book-health-update': 'a health update',
};

/** The clinic's side of its chats. */
export function secretary(sandbox: Sandbox) {
  const chats = sandbox.use(conversations);
  const live = sandbox.use(realtime);
  const { book, invites } = sandbox.use(appointments);
  const now = () => sandbox.clock.now();

  /** Over the socket a kind is a `type`, and a record its JSON text. */
  const asEvent = ({ msgtype, msg, ...message }: Message) => ({
    ...message,
    type: msgtype === 'message' ? 'text' : msgtype,
    msg: typeof msg === 'string' ? msg : JSON.stringify(msg),
  });

  function write({ token }: PatientRecord, msgtype: string, msg: string | object, at?: number): Message {
    const message = chats.add('record', token, { msgtype, msg, from: 1, token }, at);
    if (!at) live.toRecord(token, 'room message', asEvent(message));
    return message;
  }

  function refer(record: PatientRecord, at?: number) {
    const [from, to] = [record.doctor, requireDoctor('mtolenti')];
    const referral = {
      pxFirstName: record.patient.firstname,
      ...{ referrerDrDesignation: 'Dr.', referrerDrFirstName: from.firstname, referrerDrLastName: from.lastname },
      ...{ referredDrDesignation: 'Dr.', referredDrFirstName: to.firstname, referredDrLastName: to.lastname },
      ...{ referredDrTitle: to.mainspecialty, referredDrImage: to.profile_url, referredDrTag: to.usertag },
    };
    return write(record, 'referralinvite', referral, at);
  }

  function invite(record: PatientRecord, at?: number) {
    const { doctor, patient, holders } = record;
    const [[accountid = ''], [clinic]] = [holders, doctor.clinics];
    if (!clinic) throw httpError(409, 'That doctor has no clinic.');
    const when = { day: findNextOpenDay(clinic, now(), 14), preferredtime: '10:00' };
    const terms = { expirydate: toISO(now() + 7 * day), reasonforvisit: 'Follow-up' };
    const { invitetoken } = invites.add({ accountid, doctor, clinic, patient, record, ...when, ...terms });
    const invitation = {
      ...{ pxFirstName: patient.firstname, tag: doctor.usertag, invitetoken, virtualConsult: clinic.virtual },
      ...{ docDesignation: 'Dr.', docFirstName: doctor.firstname, docLastName: doctor.lastname },
      appointmentDate: toInstant(when.day),
      startTime: toInstant(when.day, when.preferredtime),
    };
    return write(record, 'apptinvite', invitation, at);
  }

  /** A new patient's request, which has a chat of its own until the clinic takes it on. */
  function request({ holders, patient }: PatientRecord) {
    const doctor = requireDoctor('bayanihn');
    const [[accountid = ''], [clinic]] = [holders, doctor.clinics];
    if (!clinic) throw httpError(409, 'That doctor has no clinic.');
    return book.add({
      accountid,
      doctor,
      clinic,
      patient,
      day: findNextOpenDay(clinic, now(), 4),
      complaint: 'Check-up',
    });
  }

  function answerRequest(id: string, msg: string, at?: number) {
    const booking = book.find(id);
    if (!booking) throw httpError(404, 'There is no such request.');
    const message = chats.add('request', id, { msgtype: 'message', msg, from: 1, requesttoken: id }, at);
    if (!at) live.toAccount(booking.accountid, 'room message', asEvent(message));
    return message;
  }

  const recordIn = (call: Context) => {
    const record = sandbox.use(createRecordBook).find(call.req.param('token') ?? '');
    if (!record) throw httpError(404, 'There is no such record.');
    return record;
  };
  const textIn = async (call: Context) => {
    const { text } = await parseTexts(call, 'text');
    if (!text) throw httpError(400, 'This needs a `text`.');
    return text;
  };

  const { control } = sandbox;
  control.get('/records/:token/messages', 'The chat of a record, the newest first.', (call) =>
    call.json(chats.of('record', recordIn(call).token)),
  );
  control.post('/records/:token/messages', 'The clinic writes a `text`.', async (call) =>
    call.json(write(recordIn(call), 'message', await textIn(call))),
  );
  control.post('/records/:token/messages/referral', 'The doctor refers the patient to a colleague.', (call) =>
    call.json(refer(recordIn(call))),
  );
  control.post('/records/:token/messages/invite', 'The doctor invites the patient to book.', (call) =>
    call.json(invite(recordIn(call))),
  );
  control.post('/records/:token/messages/history', 'Puts a `count` of old texts before a chat.', async (call) => {
    const record = recordIn(call);
    const count = Number((await parseBody(call)).count);
    if (!(count > 0 && count <= 10_000)) throw httpError(400, 'The count lies between 1 and 10,000.');
    const end = Date.parse(chats.of('record', record.token).at(-1)?.date ?? '') || now();
    for (let back = 1; back <= count; back++)
      write(record, 'message', `Earlier message ${back}`, end - back * 3_600_000);
    return call.json({});
  });
  control.post('/records/:token/request', 'The patient of this record asks another clinic for a first visit.', (call) =>
    call.json({ requesttoken: request(recordIn(call)).id }),
  );
  control.get('/appointments/:id/messages', 'The chat of a request, the newest first.', (call) =>
    call.json(chats.of('request', call.req.param('id'))),
  );
  control.post('/appointments/:id/messages', 'The clinic writes a `text` about a request.', async (call) =>
    call.json(answerRequest(call.req.param('id'), await textIn(call))),
  );

  const lastOf = (said: Message[]) =>
    said
      .slice(0, 3)
      .reverse()
      .map(({ from, msg, msgtype, filename }) => {
        const words =
          [filename, typeof msg === 'string' && msg].filter(Boolean).join(': ') || kinds[`${msgtype}`] || msgtype;
        return { text: `${from === 0 ? 'Patient' : 'Clinic'}: ${words}`, isSaid: true };
      });
  const writing = (post: string) => ({ label: 'Write', post, fields: { text: 'The doctor will see you shortly.' } });

  control.section('Chats with clinics', ({ account, own, daughters }) => [
    ...[own, daughters].flatMap(({ token, doctor, patient }) => {
      const path = `/records/${token}/messages`;
      const buttons = [
        writing(path),
        { label: 'Refer', post: `${path}/referral` },
        { label: 'Invite to book', post: `${path}/invite` },
        { label: 'Add old messages', post: `${path}/history`, fields: { count: 100 } },
      ];
      return [{ text: `Dr. ${doctor.name} for ${patient.firstname}`, buttons }, ...lastOf(chats.of('record', token))];
    }),
    ...book
      .newRequestsOf(account)
      .flatMap(({ id, doctor }) => [
        { text: `Request at ${doctor.name}`, buttons: [writing(`/appointments/${id}/messages`)] },
        ...lastOf(chats.of('request', id)),
      ]),
  ]);

  return { write, refer, invite, request, answerRequest };
}
