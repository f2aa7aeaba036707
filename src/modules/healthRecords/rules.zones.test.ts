import { listOf } from '@/core/schemas/schema';

import { createWidgetParameters } from './analytics/widgetParameters';
import { getAge, getAgeInMonths, getBirthday } from './babies/age';
import { getBabies } from './babies/babies';
import { getStatusConfig } from './consultation/badge';
import { generateGrowthDatasets, generateGrowthDatasetsNoReference, generateLatestVitalsSet } from './growth/datasets';
import { getNoteConfig } from './growth/note';
import { getPercentileLabel } from './growth/standards';
import { getDate, getStatus } from './healthUpdate/status';
import { AgeGroupOrder, getAgeGroup } from './milestones/ageGroups';
import { GrowthMilestonesChecklist } from './milestones/checklist';
import { type DoctorDose, doctorDose, type ParentDose } from './schemas';
import { generateGroupedDataByDate, generateGroupedDataByType, generateShareText } from './vaccines/groupings';
import { getVaccineSummary } from './vaccines/summary';

// Half past midnight on 15 June in the Philippines, still the 14th in UTC and further west.
beforeEach(() => void jest.useFakeTimers({ now: Date.parse('2025-06-14T16:30:00Z') }));
afterEach(() => void jest.useRealTimers());

it.each([
  ['2025-06-15', 'N/A', 0, '_2mo'],
  ['2025-02-16', '3 months & 4 weeks', 3, '_2mo'],
  ['2025-02-15T00:00:00Z', '4 months', 4, '_4mo'],
  ['2025-02-14T16:00:00Z', '4 months', 4, '_4mo'],
  ['2024-05-29', '1 year & 2 weeks', 12, '_12mo'],
  ['2024-06-14', '1 year & 1 day', 12, '_12mo'],
  ['2019-06-16', '5 years & 11 months', 71, '_5y'],
  ['2019-06-15', '6 years', 72, undefined],
  [undefined, 'N/A', 'NULL', undefined],
])('tells the age of a child born %s', (birthdate, text, months, group) => {
  expect([getAge(birthdate), getAgeInMonths(birthdate), getAgeGroup(birthdate).ageGroup?.id]).toEqual([
    text,
    months,
    group,
  ]);
});

it('writes a birthday as the Philippine day', () => {
  expect(['2025-02-14T16:00:00Z', undefined].map(getBirthday)).toEqual(['February 15, 2025', '']);
});

it('takes the admitted children of the last five calendar years for babies', () => {
  const born = { a: '2020-01-01', b: '2019-12-31', c: undefined, d: '2025-01-01' };
  const patients = Object.entries(born).map(([token, birthdate]) => [
    token,
    { id: `1_${token}`, birthdate, gender: 0 },
  ]);
  expect(getBabies(Object.fromEntries(patients), { a: true, b: true, c: true })).toMatchObject([
    { token: 'a', gender: '0' },
  ]);
});

it('keeps the number of milestones that the server knows for each age', () => {
  const totals = AgeGroupOrder.map((group) => GrowthMilestonesChecklist[group].__total);
  expect(totals).toEqual([11, 13, 12, 13, 10, 13, 15, 13, 15, 12, 17, 15]);
});

describe('vaccines', () => {
  const dose = (id: number, name: string, doseno: number, minage: string) => ({ data: { id, name }, doseno, minage });
  const reference = [dose(1, 'HepB', 1, '0 months'), dose(1, 'HepB', 2, '2 months'), dose(2, 'DTaP', 1, '6 weeks')];
  const baby = { birthdate: '2025-03-15' };
  const rows = (groups: ReturnType<typeof generateGroupedDataByType>) =>
    [...groups.groupedData].flatMap(([title, entries]) =>
      entries.map(({ label, value }) => `${title}|${label}|${value.join('')}`),
    );

  it('fills the schedule with the doctor’s records before the parent’s marks', () => {
    const doctors = listOf(doctorDose)([
      { name: 'Combination', components: ['2', 7], date: '2025-05-01T16:00:00Z' },
      { id: 2, name: 'DTaP', date: '2025-06-01' },
      { id: 5, name: 'Rabies', date: '2025-06-02' },
    ]) as DoctorDose[];
    const parents: ParentDose[] = [
      { immunizationid: '1', doseno: '1', status: 1, dateadministered: '03-16-2025', date: '2025-04-02' },
      { immunizationid: 1, doseno: 1, status: 2, date: '2025-04-01' },
      { immunizationid: 2, doseno: 1, status: 2 },
      { immunizationid: 8, doseno: 1, status: 1 },
      // Taken back before the birthday was corrected.
      { immunizationid: 1, doseno: 2, status: 0, dateadministered: '04-15-2025' },
    ];
    expect(rows(generateGroupedDataByType(reference, doctors, parents, baby))).toEqual([
      'DTaP|Dose 1|Taken: May 2, 2025',
      'DTaP|Dose 2|Taken: Jun 1, 2025',
      'HepB|Dose 1|Taken: Mar 16, 2025',
      'HepB|Dose 2|Overdue: May 15, 2025',
      'Others|Rabies|Taken: Jun 2, 2025',
    ]);
    expect(rows(generateGroupedDataByDate(reference, doctors, parents, baby))).toEqual([
      'At Birth|HepB|Dose 1 • Taken: Mar 16, 2025',
      '6 Weeks|DTaP|Dose 1 • Taken: May 2, 2025',
      '2 Months|HepB|Dose 2 • Overdue: May 15, 2025',
      'Others|DTaP|Taken: Jun 1, 2025',
      'Others|Rabies|Taken: Jun 2, 2025',
    ]);
    expect(generateShareText(reference, [], parents, baby)).toBe('HepB\n\tDose 1: Mar 16, 2025\n\n');
  });

  // The parent's marks of 15 May by the number of the dose, the doctor's days, and what the three doses then read.
  it.each([
    ['elsewhere', { 1: '03-15-2025' }, ['2025-05-01'], 'Mar 15, May 1, Due'],
    ['elsewhere between two visits', { 2: '04-20-2025' }, ['2025-03-15', '2025-05-20'], 'Mar 15, Apr 20, May 20'],
    ['on about the day that the parent remembers', { 1: '04-18-2025' }, ['2025-05-01'], 'May 1, Overdue, Due'],
    ['after one that the parent forgot', { 1: '05-01-2025' }, ['2025-03-15', '2025-05-01'], 'Mar 15, May 1, Due'],
    ['as the second one', { 2: '05-01-2025' }, ['2025-05-01'], 'Overdue, May 1, Due'],
    ['as the second one, days before its mark', { 2: '05-15-2025' }, ['2025-05-05'], 'Overdue, May 5, Due'],
    ['weeks before the mark of the next', { 2: '05-15-2025' }, ['2025-04-20'], 'Apr 20, May 15, Due'],
    ['long before its mark', { 1: '05-15-2025', 2: '05-15-2025' }, ['2025-03-15', '2025-05-01'], 'Mar 15, May 1, Due'],
    ['soon after the mark of another', { 1: '05-15-2025' }, ['2025-05-20'], 'May 15, May 20, Due'],
    ['between two with marks', { 1: '05-15-2025', 3: '05-15-2025' }, ['2025-04-20'], 'May 15, Apr 20, May 15'],
  ])('counts each dose once: one that was given %s', (_, marked, days, read) => {
    const three = ['0 months', '6 weeks', '6 months'].map((minage, index) => dose(1, 'HepB', index + 1, minage));
    const doctors = days.map((date) => ({ id: 1, name: 'HepB', date }));
    const marks = Object.entries(marked).map(([doseno, day]) => ({ immunizationid: 1, doseno, dateadministered: day }));
    const parents: ParentDose[] = marks.map((mark) => ({ ...mark, status: 1, date: '2025-05-15' }));
    const [entries = []] = generateGroupedDataByType(three, doctors, parents, baby).groupedData.values();
    const texts = entries.flatMap(({ value }) => value);
    expect(texts.map((text) => text.replace(/Taken: |(: .+)?, 2025/g, '')).join(', ')).toBe(read);
  });

  it.each([
    ['0 months', undefined, 'Overdue', '3 Months'],
    ['0 months', '2025-05-31T15:00:00Z', 'Overdue', 'Due This Month'],
    ['0 months', '2025-05-31T16:00:00Z', 'Next Vaccine', 'Due Next Month'],
    ['2 months', undefined, 'Overdue', '1 Months'],
    ['9 weeks', undefined, 'Next Vaccine', 'Due This Month'],
    ['4 months', undefined, 'Next Vaccine', 'Due Next Month'],
    ['15 months', undefined, 'Next Vaccine', 'Due in 12 Months'],
    ['16 months', undefined, 'Next Vaccine', 'Due on Jul 2026'],
  ])('sums up a dose due at %s, last vaccinated %s', (minage, date, labelString, statusString) => {
    const immunizationData = date ? [{ id: 5, name: 'Other', date }] : [];
    const lists = { immunizationData, patientImmunizationData: [], upcomingImmunizations: [] };
    const summary = getVaccineSummary({ ...lists, reference: [dose(1, 'HepB', 1, minage)] }, baby);
    expect(summary).toMatchObject({ labelString, statusString });
  });

  it.each([
    ['Varicella', '2026-03-15', undefined, 'Overdue', '3 Months'],
    ['HepB', '2026-03-15', undefined, 'Next Vaccine', 'Due Mar 15, 2026'],
    ['5-in-1', '2026-03-15', '2025-04-15', 'Next Vaccine', 'Due Mar 15, 2026'],
    ['Varicella', '2026-03-15', '2025-06-02', 'Next Vaccine', 'Due Next Month'],
    ['Varicella', '2025-07-31', '2025-06-02', 'Next Vaccine', 'Due Jul 31, 2025'],
  ])('with HepB overdue and %s booked for %s, last vaccinated %s', (abbreviation, day, last, label, status) => {
    const combination = { id: 101, name: 'Five-in-one', abbreviation: '5-in-1', components: [1] };
    const summary = getVaccineSummary(
      {
        reference: [dose(1, 'HepB', 1, '0 months'), dose(1, 'HepB', 2, '0 months')],
        immunizationData: last ? [{ ...combination, date: last }] : [],
        patientImmunizationData: [],
        upcomingImmunizations: [{ abbreviation, scheduledate: day }],
      },
      baby,
    );
    expect(summary).toMatchObject({ labelString: label, statusString: status });
  });
});

describe('growth', () => {
  const doctors = [
    { type: 'Ht', value: 0.61, date: '2024-09-15T02:00:00Z' },
    { type: 'Ht', value: 0.62, date: '2024-09-15T02:00:00Z' },
  ];
  const parents = [
    { date: '09-15-2024', height: 0.6 },
    { date: '01-30-2025', height: 0.685, weight: 8 },
  ];

  it('charts the doctor’s first value of a day on the month’s standard, up to the end of the year of life', () => {
    const { heights } = generateGrowthDatasets(doctors, parents, '2024-06-15', '0');
    expect(heights.filter(({ value }) => value)).toMatchObject([
      { months: 3, value: 61, SD0: 61.4, isPatient: false, dateISO: '2024-09-14T16:00:00.000Z' },
      { months: 7.48, value: 68.5, isPatient: true, date: 'Jan 30, 2025' },
    ]);
    expect(heights.at(-1)?.months).toBe(24);
    expect(generateGrowthDatasets([], [], '2024-06-16').heights.at(-1)?.months).toBe(12);
  });

  it('finds the newest measurement by its day, however that is written', () => {
    expect(generateLatestVitalsSet(doctors, parents).heights.map(({ value }) => value)).toEqual([0.685, 0.61]);
    const [newest] = generateGrowthDatasetsNoReference(doctors, parents, '2024-06-15').weights;
    expect(newest).toMatchObject({ value: 8, otherValue: 68.5 });
  });

  it.each([
    ['1', '2021-01-01', 7, 'Weight may need attention.'],
    ['1', '2021-01-01', 7.1, 'Weight is within expected range.'],
    [0, '2021-01-01', 7.7, 'Weight may need attention.'],
    ['1', '2025-01-13', 30, 'Weight may need attention.'],
    ['1', '2025-01-17', 30, 'Latest Weight'],
    ['1', '2019-11-01', 3, undefined],
    ['1', '2020-01-16', 2.6, 'Weight may need attention.'],
    ['1', '2020-01-16', 2.7, 'Weight is within expected range.'],
    ['0', '2020-01-16', 3, 'Weight is within expected range.'],
    ['', '2021-01-01', 7, 'Latest Weight'],
  ])('judges the weight of gender %s on %s, %s kg', (gender, date, value, label) => {
    expect(getNoteConfig('weight', gender, '2020-01-01', { heights: [], weights: [{ value, date }] })?.label).toBe(
      label,
    );
  });

  it.each([
    ['height', '1', 0, 45.6, '3rd percentile'],
    ['height', '1', 0, 44.7, '0.01th percentile'],
    ['height', '0', 24, 87.7, '25th percentile'],
    ['weight', '1', 60, 30, '99.9th percentile'],
    ['weight', '0', 61, 20, ''],
    ['weight', '0', 0.97, 4.5, '50th percentile'],
    ['weight', '0', 0.33, 3.6, '50th percentile'],
    ['weight', '1', 0.94, 4.1, '25th percentile'],
    ['height', '1', 0.94, 53.4, '25th percentile'],
    ['height', '', 24, 87.7, ''],
  ] as const)('places a %s of gender %s at month %s, %s', (kind, gender, month, value, label) => {
    expect(getPercentileLabel(kind, gender, month, value)).toBe(label);
  });
});

it.each([
  ['draft', '2025-06-16', 'draft', 'updated'],
  ['draft', '2025-06-14', 'expired', '2025-06-14'],
  ['completed', '2025-06-14', 'completed', 'updated'],
  ['created', undefined, 'created', 'created'],
])('shows a %s questionnaire that ends %s', (status, expirydate, shown, date) => {
  const response = { responseid: 'r', status, expirydate, datecreated: 'created', dateupdated: 'updated' };
  expect([getStatus(response), getDate(response)]).toEqual([shown, date]);
});

it.each([
  [{ invitetoken: 'i', __category: 'action_required' }, 'Invitation'],
  [{ status: 'loapending', __category: 'action_required' }, 'INCOMPLETE'],
  [{ status: 'loareject', __category: 'declined' }, 'Declined'],
  [{ status: 'Queued', confirmationstatus: 0, __category: 'future' }, 'RESPONSE REQUIRED'],
  [{ status: 'NoShow', confirmationstatus: 1, __category: 'now' }, 'Skipped'],
])('badges %j', (appointment, title) => {
  expect(getStatusConfig(false, appointment as never).badgeTitle).toBe(title);
});

it('describes what the widgets show, and forgets it', () => {
  const { storeWidgetData, generateAnalyticsParams, forgetWidgetData } = createWidgetParameters();
  storeWidgetData('Baby', { token: 't', ageStringInMonths: 7 });
  storeWidgetData('Vaccines', { immunizationDueStrings: { labelString: 'Overdue', statusString: '2 Months' } });
  storeWidgetData('Prescriptions', { latestFile: { pagetype: 'labtest', received: '2025-06-12T04:30:00Z' } });
  storeWidgetData('ProfileConsultationCard', {
    appointment: { status: 'Queued', confirmationstatus: 0, date: '2025-06-17' },
  });
  expect(generateAnalyticsParams()).toEqual({
    token: 't',
    age: 'bb:7m',
    status: 'vax:Overdue__2 Months;files:labtest;growth:Empty;appt:Queued__0',
    date: 'files:-2d;appt:2d',
  });
  forgetWidgetData();
  expect(generateAnalyticsParams()).toEqual({
    age: 'bb:-1m',
    status: 'files:empty;growth:Empty;appt:none',
    date: 'appt:none',
  });
});
