import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { Journey } from '../journey.ts';
import { basicSteps } from '../steps/basics.ts';
import { handOver } from '../steps/handOver.ts';
import { sleepUntil, until, watchFor } from '../steps/waiting.ts';

type Questions = { responseid: string; pqeid: string };

/** A mother answers the doctor's questions, brings her boy, finds the visit in his baby book and signs out. */
export async function travel(journey: Journey) {
  const { page, start, control, picture } = journey;
  const { press, choose, fill, shown, sees, openTab } = basicSteps(page);
  const has = (name: RegExp) => page.getByRole('button', { name }).waitFor();
  await control.post('/flags', allFeaturesOn);
  const account = await control.newAccount({ babies: true });
  const token = account.records.babies[1]?.token ?? '';
  const book = `/babybook/${token}`;
  const [questions] = await control.get<[Questions]>(`${book}/questionnaires`);
  const appointment = `/appointments/${questions.pqeid}`;
  await page.clock.install();
  await start(account);

  await press(/introduce you to Gabriel/);
  await press('Skip');
  await has(/^Vaccines Overdue/);
  await press(/Action needed before your visit/);
  await press('Answer');
  await choose('Regular check-up');
  await press('Next');
  await page.getByRole('checkbox', { name: 'Breast milk' }).click();
  await choose('Not yet');
  for (const next of [/How often .* poop/, /screen time/, /have allergies/, /any medications/, /other concerns/]) {
    await press('Next');
    await page.getByRole('heading', { name: next }).waitFor();
  }
  await fill(/other concerns/, 'He drools on his left side.');
  await press('Submit');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await has(/^View Summary/);
  await picture('1-answered');
  await press('Close');
  await press('Back');
  await has(/^Gabriel's Baby Book/);
  await shown('Action Needed').waitFor({ state: 'hidden' });

  await openTab('Account');
  const { starttime } = await control.post<{ starttime: string }>(appointment, { ahead: 1 });
  await sleepUntil(journey, Date.parse(starttime));
  await openTab('Doctors');
  await press('Consultations');
  await press(/Dalisay.*Today at 10:00 am/s);
  await sees('There is 1 person ahead of you');
  await picture('2-queue');
  await press('Close');

  await control.post(`${book}/measurements`, { height: 0.667, weight: 7.9 });
  await control.post(`${book}/doses`, { vaccine: 'PCV' });
  await control.post(`/records/${token}/files`, { kind: 'prescription' });
  await control.post(appointment, { status: 'Complete' });
  await watchFor(journey, 45_000, page.getByRole('button', { name: /^Completed.*Dalisay/s }));
  await control.post(`${book}/notify`);
  await until('the summary is told of', async () =>
    JSON.stringify(await control.get('/push')).includes('visitsummary'),
  );
  await control.post('/push/press');
  await has(/^Height 66.7 cm Weight 7.9 kg/);
  await has(/^Vaccines Next Vaccine/);
  await has(/summary is ready/);
  await picture('3-dashboard');

  await press(/summary is ready/);
  await has(/^Height 66.70 cm/);
  await sees(/Pneumococcal/);
  await sees(/Prescription/);
  await picture('4-summary');
  await press(/^Questions from/);
  await press('Next');
  await page.getByRole('checkbox', { name: 'Breast milk', checked: true }).waitFor();
  await picture('5-answers');
  await page.getByRole('button', { name: 'Back' }).first().click();
  await press(/^Weight 7.90 kg/);
  await has(/^7.9 kg.*Recorded by the doctor/s);
  await picture('6-growth');
  await press('Back');
  await press('Back');
  await press(/^Vaccines/);
  await has(/^(PCV|Pneumococcal.*) Dose 2 • Taken/);
  await picture('7-vaccines');
  await press('Back');
  await press('Back');

  await handOver(journey, 'Liza', ['Gabriel', 'Reyes', account.accountid, token, questions.responseid]);
}
