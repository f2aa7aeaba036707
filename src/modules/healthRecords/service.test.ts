import { control } from '@test/control';
import { signInParent } from '@test/parent';

import { getPhilippineToday } from '@/core/clock';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { selectBaby } from './babies/selection';
import { getProfileMilestonesByMonth, postProfileMilestonesByMonth } from './milestones/service';
import { BabyBookService } from './service';

const book = () => store.getState().BabyBook;

it('merges pages and single visits, the newest first', async () => {
  const { token } = (await signInParent()).girl;
  await BabyBookService.getPastConsultations({ token, offset: 20, limit: 10 });
  await BabyBookService.getConsultationDetails({ token, pqeid: `visit-${token}-24` });
  expect(await BabyBookService.getConsultationDetails({ token, pqeid: 'none' })).toBeUndefined();
  expect(book().pastConsultationsPQEList[token]).toEqual([24, 4, 3, 2, 1, 0].map((age) => `visit-${token}-${age}`));
});

it('never stores one child’s doses as the other’s, and finds a mark whose answer was lost', async () => {
  const { girl, boy } = await signInParent();
  const mark = { immunizationid: 8, doseno: 2, type: 'booster', status: 2, dateadministered: '01-01-2020' } as const;
  const late = [
    BabyBookService.getUpcomingImmunizations(girl),
    BabyBookService.setPatientImmunization({ token: girl.token, ...mark }),
  ];
  selectBaby(boy.id);
  await Promise.all(late);
  expect(book()).toMatchObject({ upcomingImmunizations: [], patientImmunizationData: [] });

  await BabyBookService.setPatientImmunization({ token: boy.token, ...mark });
  await control.fault({ path: '/api/babybook/patient/immunization', method: 'POST', status: 'lost' });
  await BabyBookService.setPatientImmunization({ token: boy.token, ...mark, status: 0 });
  expect(book().patientImmunizationData).toMatchObject([{ immunizationid: 8, status: 0 }]);
});

it('keeps a parent’s entries as they were saved, also when no answer came', async () => {
  const { token } = (await signInParent()).boy;
  const path = '/api/babybook/patient/growthdata';
  await control.post(`/babybook/${token}/clear`);
  await BabyBookService.getPatientGrowthData(token);
  const stored = () => book().patientGrowthData[token]?.map(({ height, weight }) => [height, weight]);
  const [date, later] = [0, 1].map((days) =>
    getPhilippineToday()
      .subtract(2 - days, 'day')
      .format('MM-DD-YYYY'),
  );
  if (!date || !later) throw new Error('There are two days.');

  await BabyBookService.setPatientGrowthData({ token, date, height: 0.6 });
  await BabyBookService.setPatientGrowthData({ token, date, weight: 7 });
  expect(stored()).toEqual([[0.6, 7]]);
  await control.fault({ path, method: 'POST', status: 'lost' });
  await BabyBookService.setPatientGrowthData({ token, date: later, originaldate: date, weight: 7 });
  expect(stored()).toEqual([[undefined, 7]]);

  await control.fault({ path, method: 'POST', status: 500 });
  const cleared = BabyBookService.setPatientGrowthData({ token, date: later, originaldate: later, height: 0.6 });
  await expect(cleared).rejects.toMatchObject({ status: 500 });
  await control.fault({ path, method: 'DELETE', status: 'lost' });
  await BabyBookService.deletePatientGrowthData({ token, date: later });
  expect(stored()).toEqual([]);
});

it('saves a tick beside those that the other parent has made meanwhile, and nothing where they are not known', async () => {
  const { token } = (await signInParent()).girl;
  const path = '/api/babybook/milestones/24';
  const achieved = () =>
    Object.entries(store.getState().GrowthMilestones[token] ?? {}).filter(([, { value }]) => value);
  await getProfileMilestonesByMonth(24, token);
  const before = achieved().length;
  await _post('/babybook/milestones/24', undefined, { token, milestones: { _24moco2: 1, _24moco3: 1 } });

  await control.fault({ path, method: 'GET', status: 403 });
  await expect(postProfileMilestonesByMonth(24, token, { _24momp3: 1 })).rejects.toBeDefined();
  expect(achieved()).toHaveLength(before);
  await control.fault({ path, method: 'POST', status: 'lost' });
  await postProfileMilestonesByMonth(24, token, { _24momp3: 1 });
  expect(achieved()).toHaveLength(before + 3);
  await expect(postProfileMilestonesByMonth(24, token, { _24mose1: 5 })).rejects.toBeDefined();
  expect(achieved()).toHaveLength(before + 3);
});

it('fails for refused feedback, another family’s child and an id that is a path', async () => {
  const stranger = (await control.newAccount({ babies: true })).records.babies[0]?.token ?? '';
  const { token } = (await signInParent()).girl;
  const outcomes = await Promise.allSettled([
    BabyBookService.submitBabyBookFeedback({ token, rating: 4, mentionedToDoctor: 'yes' }),
    BabyBookService.submitBabyBookFeedback({ token, rating: 4 }),
    BabyBookService.getGrowthMeasurementsData(stranger),
    BabyBookService.getHealthUpdateFormByID('..'),
  ]);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'rejected', 'rejected']);
});
