import { dayMs, minuteMs } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { doctorID, patientID } from '../calls/signalling.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { chatSenders, chatStoreFeature } from './chatStore.ts';
import { clinicChatFeature } from './clinicChat.ts';

type SampleMessage = { minutesAgo: number; from: keyof typeof chatSenders; text: string };

const ownMessages: SampleMessage[] = [
  {
    minutesAgo: 310,
    from: 'patient',
    text: 'Good morning! Can I take the new tablets together with my vitamins?',
  },
  { minutesAgo: 295, from: 'clinic', text: 'Good morning po. Yes, Doc says that is fine.' },
  {
    minutesAgo: 294,
    from: 'clinic',
    text: 'Please take them after breakfast, and note your blood pressure every evening.',
  },
  { minutesAgo: 290, from: 'patient', text: 'Noted, thank you!' },
];

const messagesAboutDaughter: SampleMessage[] = [
  { minutesAgo: 2900, from: 'patient', text: 'Hello, do we need to bring Sofia’s vaccination card?' },
  { minutesAgo: 2870, from: 'clinic', text: 'Yes please. Kindly come 15 minutes early too.' },
];

const callMessages = [
  { userid: doctorID, msg: 'Can you hear me well?' },
  { userid: patientID, msg: 'Yes, Doc. My last reading was 140 over 90.' },
  { userid: doctorID, msg: 'Thank you. Let us check again in a month.' },
];

export function messageSampleFeature(sandbox: Sandbox) {
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const { sendRequestMessage, createBookingRequest, sendInvitation, sendReferral } =
    sandbox.getFeature(clinicChatFeature);
  const { family, forEachFamily } = sandbox.getFeature(samplePatientFeature);
  const getPastTime = (msAgo: number) => sandbox.clock.now() - msAgo;

  const addMessages = (recordToken: string, sampleMessages: SampleMessage[]) => {
    for (const { minutesAgo, from, text } of sampleMessages) {
      const fields = { msgtype: 'message', from: chatSenders[from], msg: text, token: recordToken };
      chatStore.add('record', recordToken, fields, getPastTime(minutesAgo * minuteMs));
    }
  };
  forEachFamily(({ own: ownRecord, daughters: daughterRecord }) => {
    const { token } = ownRecord;
    addMessages(token, ownMessages);
    addMessages(daughterRecord.token, messagesAboutDaughter);
    sendReferral(ownRecord, getPastTime(8 * dayMs));
    const channelid = `past${token}`;
    for (const [index, message] of callMessages.entries()) {
      const fields = { token, channelid, msgtype: 'text', ...message };
      const minutesIntoCall = index + 1;
      chatStore.add('session', channelid, fields, getPastTime(30 * dayMs - minutesIntoCall * minuteMs));
    }
  });

  // Add these messages only for people who try the app, not for the accounts of automatic tests.
  sendInvitation(family.own, getPastTime(2 * dayMs));
  const questionText = 'Thank you for your request. Is this your first check-up this year?';
  const bookingRequest = createBookingRequest(family.own);
  const justNow = getPastTime(1);
  sendRequestMessage(bookingRequest.id, questionText, justNow);
}
