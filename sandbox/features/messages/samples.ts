import type { Sandbox } from '../../sandbox.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { conversations } from './conversations.ts';
import { secretary } from './secretary.ts';

const [minute, day] = [60_000, 86_400_000];

type Line = [minutesAgo: number, from: 'patient' | 'clinic', text: string];

const ownChat: Line[] = [
  [310, 'patient', 'Good morning! Can I take the new tablets together with my vitamins?'],
  [295, 'clinic', 'Good morning po. Yes, Doc says that is fine.'],
  [294, 'clinic', 'Please take them after breakfast, and note your blood pressure every evening.'],
  [290, 'patient', 'Noted, thank you!'],
];

const daughtersChat: Line[] = [
  [2900, 'patient', 'Hello, do we need to bring Sofia’s vaccination card?'],
  [2870, 'clinic', 'Yes please. Kindly come 15 minutes early too.'],
];

/** What was written during the online consultation of a month ago. */
const duringCall = [
  ['100', 'Can you hear me well?'],
  ['200', 'Yes, Doc. My last reading was 140 over 90.'],
  ['100', 'Thank you. Let us check again in a month.'],
];

/** What the sample families and their clinics have written. */
export function messageSamples(sandbox: Sandbox) {
  const chats = sandbox.use(conversations);
  const clinic = sandbox.use(secretary);
  const { family, fill } = sandbox.use(samplePatients);
  const ago = (milliseconds: number) => sandbox.clock.now() - milliseconds;

  const talk = (token: string, lines: Line[]) => {
    for (const [minutes, who, msg] of lines)
      chats.add(
        'record',
        token,
        { msgtype: 'message', from: who === 'clinic' ? 1 : 0, msg, token },
        ago(minutes * minute),
      );
  };
  fill(({ own, daughters }) => {
    talk(own.token, ownChat);
    talk(daughters.token, daughtersChat);
    clinic.refer(own, ago(8 * day));
    const call = { token: own.token, channelid: `past${own.token}`, msgtype: 'text' };
    for (const [place, [userid, msg]] of duringCall.entries())
      chats.add('session', call.channelid, { ...call, userid, msg }, ago(30 * day - (place + 1) * minute));
  });

  // These come with an invitation and a request of their own, which an account made for a test starts without.
  clinic.invite(family.own, ago(2 * day));
  const question = 'Thank you for your request. Is this your first check-up this year?';
  clinic.answerRequest(clinic.request(family.own).id, question, ago(1));
}
