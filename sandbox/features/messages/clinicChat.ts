/*
 * Plays the part of the clinic in the sandbox's chats. Messages are first saved in the chat store
 * and then, unless they belong to the past, announced to the app over the socket. Chats of patient
 * records are addressed by the record's token, while a booking request at a new doctor has a chat
 * under its own ID, and its events go to the account instead of the record. The same functions
 * serve the /control endpoints, the buttons in the control section and other features, which get
 * four of them as the return value.
 */
import type { Context } from 'hono';

import { dayMs, hourMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { dayToISO } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { findNextOpenDay } from '../appointments/blockOff.ts';
import { socketFeature } from '../realtime/realtime.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { requireDoctor } from '../samplePatients/family.ts';
import { chatSenders, chatStoreFeature, type Message } from './chatStore.ts';

/**
 * Descriptions for the control section, by `msgtype`. They stand in for messages whose `msg` is an
 * object and which have no file name.
 */
const messageTypeNames: Record<string, string> = {
  attachment: 'a file',
  file: 'a file',
  educ: 'an educational material',
  session: 'a video consultation',
  pxbill: 'a bill',
  referralinvite: 'a referral',
  apptinvite: 'an invitation to book',
  'baby-book-health-update': 'a health update',
};

/**
 * The limit for one call of the history endpoint. Repeated calls can make a chat longer than this.
 */
const maxHistoryLength = 10_000;

/**
 * Adds the functions and /control endpoints with which clinics send messages to patients. With a `pastTime`, the
 * message is added to the chat's history, and the app gets no socket event.
 */
export function clinicChatFeature(sandbox: Sandbox) {
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const socket = sandbox.getFeature(socketFeature);
  const { appointmentStore, inviteStore } = sandbox.getFeature(appointmentFeature);
  const getCurrentTime = () => sandbox.clock.now();

  /**
   * Converts a stored message to a socket event. In events, the type is in another field, and `msg` is always a text.
   */
  const createEvent = ({ msgtype, msg, ...otherFields }: Message) => ({
    ...otherFields,
    type: msgtype === 'message' ? 'text' : msgtype,
    msg: typeof msg === 'string' ? msg : JSON.stringify(msg),
  });

  function sendMessage(
    { token }: PatientRecord,
    { msgtype, msg }: { msgtype: string; msg: string | object },
    pastTime?: number,
  ): Message {
    // Without a `pastTime`, the store uses the current time. The fields contain no ID from the
    // app, so the store never takes the message for a repeated one, and sending the same text
    // twice gives two messages.
    const message = chatStore.add('record', token, { msgtype, msg, from: chatSenders.clinic, token }, pastTime);
    // The event is created from the stored message, because only that has the `id` and `date`.
    if (!pastTime) socket.emitToRecord(token, 'room message', createEvent(message));
    return message;
  }

  /** Sends a message that refers the patient to another doctor. */
  function sendReferral(patientRecord: PatientRecord, pastTime?: number) {
    const { doctor: referringDoctor, patient } = patientRecord;
    // This usertag must exist among the sample doctors, like the one in `createBookingRequest`.
    const recommendedDoctor = requireDoctor('mtolenti');
    const msg = {
      pxFirstName: patient.firstname,
      referrerDrDesignation: 'Dr.',
      referrerDrFirstName: referringDoctor.firstname,
      referrerDrLastName: referringDoctor.lastname,
      referredDrDesignation: 'Dr.',
      referredDrFirstName: recommendedDoctor.firstname,
      referredDrLastName: recommendedDoctor.lastname,
      referredDrTitle: recommendedDoctor.mainspecialty,
      referredDrImage: recommendedDoctor.profile_url,
      referredDrTag: recommendedDoctor.usertag,
    };
    // `msg` stays an object in the store. Only the socket event contains it as JSON text.
    return sendMessage(patientRecord, { msgtype: 'referralinvite', msg }, pastTime);
  }

  // Returns the doctor's first clinic. Callers do this before they store anything, so a doctor
  // without clinics leaves no half-finished invitation or request behind.
  const requireClinic = ({ clinics }: Doctor) => {
    const [clinic] = clinics;
    if (!clinic) throw httpError(409, 'That doctor has no clinic.');
    return clinic;
  };

  /** Sends a message that invites the patient to book an appointment. */
  function sendInvitation(patientRecord: PatientRecord, pastTime?: number) {
    const { doctor, patient, claimedBy } = patientRecord;
    // The invitation belongs to the first account that claimed the record. If nobody has claimed
    // it, the ID is an empty string.
    const [accountid = ''] = claimedBy;
    const clinic = requireClinic(doctor);
    const appointmentDay = findNextOpenDay(clinic, getCurrentTime(), 14);
    const preferredtime = '10:00';
    // The invitation must be stored before the message is written, because the message contains
    // its `invitetoken`. A `pastTime` only changes the date of the message: the appointment day
    // and the expiry, seven days ahead, still start from the current time.
    const { invitetoken } = inviteStore.add({
      accountid,
      doctor,
      clinic,
      patient,
      record: patientRecord,
      day: appointmentDay,
      preferredtime,
      expirydate: toISO(getCurrentTime() + 7 * dayMs),
      reasonforvisit: 'Follow-up',
    });
    // The day and time repeat those of the stored invitation, so change them in both places.
    const msg = {
      pxFirstName: patient.firstname,
      tag: doctor.usertag,
      invitetoken,
      virtualConsult: clinic.virtual,
      docDesignation: 'Dr.',
      docFirstName: doctor.firstname,
      docLastName: doctor.lastname,
      appointmentDate: dayToISO(appointmentDay),
      startTime: dayToISO(appointmentDay, preferredtime),
    };
    return sendMessage(patientRecord, { msgtype: 'apptinvite', msg }, pastTime);
  }

  /** Creates a booking request at a doctor who doesn't know the patient yet. Such a request has its own chat. */
  function createBookingRequest({ claimedBy, patient }: PatientRecord) {
    const [accountid = ''] = claimedBy;
    const doctor = requireDoctor('bayanihn');
    const clinic = requireClinic(doctor);
    return appointmentStore.add({
      accountid,
      doctor,
      clinic,
      patient,
      day: findNextOpenDay(clinic, getCurrentTime(), 4),
      complaint: 'Check-up',
    });
  }

  // Sends a text in the chat of a booking request. The booking is looked up first, because its
  // account receives the socket event, and because a message for an unknown request would
  // otherwise create a chat that belongs to nothing.
  function sendRequestMessage(requesttoken: string, msg: string, pastTime?: number) {
    const booking = appointmentStore.find(requesttoken);
    if (!booking) throw httpError(404, 'There is no such request.');
    const fields = { msgtype: 'message', msg, from: chatSenders.clinic, requesttoken };
    const message = chatStore.add('request', requesttoken, fields, pastTime);
    if (!pastTime) socket.emitToAccount(booking.accountid, 'room message', createEvent(message));
    return message;
  }

  // Finds the record for the `:token` in the path, or ends the request with a 404. The other steps
  // of a handler can therefore rely on a record.
  const requireRecordInPath = (context: Context) => {
    const patientRecord = sandbox.getFeature(recordStoreFeature).find(context.req.param('token') ?? '');
    if (!patientRecord) throw httpError(404, 'There is no such record.');
    return patientRecord;
  };
  const requireText = async (context: Context) => {
    const { text } = await parseTexts(context, 'text');
    if (!text) throw httpError(400, 'This needs a `text`.');
    return text;
  };

  const { control } = sandbox;
  control.get(
    '/records/:token/messages',
    'Lists the messages in the chat of a patient record, newest first.',
    (context) => context.json(chatStore.getMessages('record', requireRecordInPath(context).token)),
  );
  control.post('/records/:token/messages', 'The clinic sends a `text`.', async (context) => {
    const patientRecord = requireRecordInPath(context);
    const msg = await requireText(context);
    // There is no `pastTime` here, so an app that is connected gets the message as an event.
    return context.json(sendMessage(patientRecord, { msgtype: 'message', msg }));
  });
  control.post('/records/:token/messages/referral', 'The doctor refers the patient to another doctor.', (context) =>
    context.json(sendReferral(requireRecordInPath(context))),
  );
  control.post('/records/:token/messages/invite', 'The doctor invites the patient to book an appointment.', (context) =>
    context.json(sendInvitation(requireRecordInPath(context))),
  );
  control.post(
    '/records/:token/messages/history',
    'Adds this `count` of messages before the oldest message of a chat.',
    async (context) => {
      const patientRecord = requireRecordInPath(context);
      const body = await parseBody(context);
      const count = Number(body.count);
      // A missing or non-numeric count becomes `NaN`, for which both comparisons are false, so it
      // is rejected too.
      const isValidCount = count > 0 && count <= maxHistoryLength;
      if (!isValidCount) throw httpError(400, 'The count must be between 1 and 10,000.');
      // The list starts with the newest message, so the oldest one is at its end. It may also come
      // from a message source instead of the store.
      const oldestMessage = chatStore.getMessages('record', patientRecord.token).at(-1);
      // In an empty chat, parsing the empty date gives `NaN`, and the history then ends an hour
      // before the current time.
      const oldestTime = Date.parse(oldestMessage?.date ?? '') || getCurrentTime();
      // Goes back one hour per message: if the oldest message is from 12:00, a count of 3 adds
      // messages at 11:00, 10:00 and 09:00, and "Earlier message 1" is the newest of them. The
      // next call continues before 09:00. The start is read once before the loop, because each new
      // message becomes the oldest.
      for (let number = 1; number <= count; number++) {
        const message = { msgtype: 'message', msg: `Earlier message ${number}` };
        sendMessage(patientRecord, message, oldestTime - number * hourMs);
      }
      return context.json({});
    },
  );
  // The returned `requesttoken` is the booking's ID, which the two endpoints below take as `:id`.
  control.post(
    '/records/:token/request',
    'The patient sends a booking request to another doctor, who does not know the patient yet.',
    (context) => context.json({ requesttoken: createBookingRequest(requireRecordInPath(context)).id }),
  );
  // This doesn't look up the booking, so an unknown ID gives an empty list instead of a 404.
  control.get(
    '/appointments/:id/messages',
    'Lists the messages in the chat of a booking request, newest first.',
    (context) => context.json(chatStore.getMessages('request', context.req.param('id'))),
  );
  // The text is checked before the booking, so a request with neither a text nor a valid ID gets a
  // 400.
  control.post(
    '/appointments/:id/messages',
    'The clinic sends a `text` in the chat of a booking request.',
    async (context) => context.json(sendRequestMessage(context.req.param('id'), await requireText(context))),
  );

  // Joins the file name and the text, such as "scan.pdf: Your results". A message with neither is
  // described by its type, so an `apptinvite` becomes "an invitation to book", and an unlisted
  // type appears as it is.
  const getMessageText = ({ msg, msgtype, filename }: Message) => {
    const text = [filename, typeof msg === 'string' && msg].filter(Boolean).join(': ');
    return text || messageTypeNames[`${msgtype}`] || msgtype;
  };
  const createRowsOfLatestMessages = (messages: Message[]) => {
    // Takes the three newest messages, then reverses them so that they read from old to new.
    // `slice` makes a copy, so the caller's list keeps its order.
    const latestMessages = messages.slice(0, 3).reverse();
    return latestMessages.map((message) => {
      const senderName = message.from === chatSenders.patient ? 'Patient' : 'Clinic';
      return { text: `${senderName}: ${getMessageText(message)}`, isIndented: true };
    });
  };
  // `text` must keep this name, because `requireText` reads it from the request.
  const createWriteButton = (path: string) => ({
    label: 'Write',
    postPath: path,
    editableFields: { text: 'The doctor will see you shortly.' },
  });

  // Creates a title row with buttons, followed by the latest messages. The buttons post to the
  // endpoints above, so a renamed endpoint needs a new path here.
  const createRecordRows = ({ token, doctor, patient }: PatientRecord) => {
    const path = `/records/${token}/messages`;
    const buttons = [
      createWriteButton(path),
      { label: 'Refer', postPath: `${path}/referral` },
      { label: 'Invite to book', postPath: `${path}/invite` },
      { label: 'Add old messages', postPath: `${path}/history`, editableFields: { count: 100 } },
    ];
    const titleRow = { text: `Dr. ${doctor.name} for ${patient.firstname}`, buttons };
    return [titleRow, ...createRowsOfLatestMessages(chatStore.getMessages('record', token))];
  };
  // Lists the account's own record first, then the daughter's, then the requests to doctors who
  // don't know the patient. Each request has just a write button, because referrals, invitations
  // and history need a record.
  control.addSection('Chats with clinics', ({ account, own: ownRecord, daughters: daughterRecord }) => {
    const requestRows = appointmentStore
      .findNewPatientRequests(account)
      .flatMap(({ id, doctor }) => [
        { text: `Request at ${doctor.name}`, buttons: [createWriteButton(`/appointments/${id}/messages`)] },
        ...createRowsOfLatestMessages(chatStore.getMessages('request', id)),
      ]);
    return [...createRecordRows(ownRecord), ...createRecordRows(daughterRecord), ...requestRows];
  });

  return { sendReferral, sendInvitation, createBookingRequest, sendRequestMessage };
}
