import { signInParent } from '@test/parent';
import { sandbox } from '@test/sandbox';

import { getPhilippineToday } from '@/core/clock';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { selectBaby } from './babies/selection';
import { apiDayFormat } from './constants';
import { getProfileMilestonesByMonth, postProfileMilestonesByMonth } from './milestones/service';
import { BabyBookService } from './service';

const getBabyBookState = () => store.getState().BabyBook;

it('merges the pages of the consultation list and single consultations, starting with the latest', async () => {
  const { token } = (await signInParent()).girl;
  await BabyBookService.getPastConsultations({ token, offset: 20, limit: 10 });
  await BabyBookService.getConsultationDetails({ token, pqeid: `visit-${token}-24` });
  expect(await BabyBookService.getConsultationDetails({ token, pqeid: 'none' })).toBeUndefined();
  const expectedIds = [24, 4, 3, 2, 1, 0].map((visitNumber) => `visit-${token}-${visitNumber}`);
  expect(getBabyBookState().pastConsultationsPQEList[token]).toEqual(expectedIds);
});

it('ignores the doses of a deselected child, and finds a saved dose after a lost response', async () => {
  const { girl, boy } = await signInParent();
  const dose = { immunizationid: 8, doseno: 2, type: 'booster', status: 2, dateadministered: '01-01-2020' } as const;
  const requestsForGirl = [
    BabyBookService.getUpcomingImmunizations(girl),
    BabyBookService.setPatientImmunization({ token: girl.token, ...dose }),
  ];
  selectBaby(boy.id);
  await Promise.all(requestsForGirl);
  expect(getBabyBookState()).toMatchObject({ upcomingImmunizations: [], patientImmunizationData: [] });

  await BabyBookService.setPatientImmunization({ token: boy.token, ...dose });
  await sandbox.addFault({ path: '/api/babybook/patient/immunization', method: 'POST', status: 'lost' });
  await BabyBookService.setPatientImmunization({ token: boy.token, ...dose, status: 0 });
  expect(getBabyBookState().patientImmunizationData).toMatchObject([{ immunizationid: 8, status: 0 }]);
});

it('stores a parent’s measurements like the back end, even if the response is lost', async () => {
  const { token } = (await signInParent()).boy;
  const path = '/api/babybook/patient/growthdata';
  await sandbox.post(`/babybook/${token}/clear`);
  await BabyBookService.getPatientGrowthData(token);
  const getStoredValues = () =>
    getBabyBookState().patientGrowthData[token]?.map(({ height, weight }) => [height, weight]);
  const today = getPhilippineToday();
  const firstDay = today.subtract(2, 'day').format(apiDayFormat);
  const secondDay = today.subtract(1, 'day').format(apiDayFormat);

  await BabyBookService.setPatientGrowthData({ token, date: firstDay, height: 0.6 });
  await BabyBookService.setPatientGrowthData({ token, date: firstDay, weight: 7 });
  expect(getStoredValues()).toEqual([[0.6, 7]]);
  await sandbox.addFault({ path, method: 'POST', status: 'lost' });
  await BabyBookService.setPatientGrowthData({ token, date: secondDay, originaldate: firstDay, weight: 7 });
  expect(getStoredValues()).toEqual([[undefined, 7]]);

  await sandbox.addFault({ path, method: 'POST', status: 500 });
  const failedEdit = BabyBookService.setPatientGrowthData({
    token,
    date: secondDay,
    originaldate: secondDay,
    height: 0.6,
  });
  await expect(failedEdit).rejects.toMatchObject({ status: 500 });
  await sandbox.addFault({ path, method: 'DELETE', status: 'lost' });
  await BabyBookService.deletePatientGrowthData({ token, date: secondDay });
  expect(getStoredValues()).toEqual([]);
});

it('keeps milestones that the other parent has changed, and saves nothing if those can’t be fetched', async () => {
  const { token } = (await signInParent()).girl;
  const path = '/api/babybook/milestones/24';
  const countAchieved = () =>
    Object.values(store.getState().GrowthMilestones[token] ?? {}).filter(({ value }) => value).length;
  await getProfileMilestonesByMonth(24, token);
  const initialCount = countAchieved();
  const changesOfOtherParent = { _24moco2: 1, _24moco3: 1 };
  await _post('/babybook/milestones/24', undefined, { token, milestones: changesOfOtherParent });

  await sandbox.addFault({ path, method: 'GET', status: 403 });
  await expect(postProfileMilestonesByMonth(24, token, { _24momp3: 1 })).rejects.toBeDefined();
  expect(countAchieved()).toBe(initialCount);
  await sandbox.addFault({ path, method: 'POST', status: 'lost' });
  await postProfileMilestonesByMonth(24, token, { _24momp3: 1 });
  expect(countAchieved()).toBe(initialCount + 3);
  const invalidValue = 5;
  await expect(postProfileMilestonesByMonth(24, token, { _24mose1: invalidValue })).rejects.toBeDefined();
  expect(countAchieved()).toBe(initialCount + 3);
});

it('fails for rejected feedback, for a child of another account, and for an id that is a path', async () => {
  const otherAccount = await sandbox.createAccount({ babies: true });
  const otherToken = otherAccount.records.babies[0]?.token ?? '';
  const { token } = (await signInParent()).girl;
  const outcomes = await Promise.allSettled([
    BabyBookService.submitBabyBookFeedback({ token, rating: 4, mentionedToDoctor: 'yes' }),
    BabyBookService.submitBabyBookFeedback({ token, rating: 4 }),
    BabyBookService.getGrowthMeasurementsData(otherToken),
    BabyBookService.getHealthUpdateFormByID('..'),
  ]);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'rejected', 'rejected']);
});
