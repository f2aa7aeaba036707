import { listOf } from '@/core/schemas/schema';

import { createBabyBookAnalytics } from './analytics/widgetParameters';
import { getAge, getAgeInMonths, getBirthday } from './babies/age';
import { getBabies } from './babies/babies';
import { getStatusConfig } from './consultation/statusBadges';
import { generateGrowthDatasets, generateGrowthDatasetsNoReference, generateLatestVitalsSet } from './growth/datasets';
import { getNoteConfig } from './growth/note';
import { getPercentileLabel } from './growth/standards';
import { getDate, getStatus } from './healthUpdate/status';
import { AgeGroupOrder, getAgeGroup } from './milestones/ageGroups';
import { GrowthMilestonesChecklist } from './milestones/checklist';
import { type DoctorDose, doctorDoseSchema, type ParentEnteredDose } from './schemas';
import { generateGroupedDataByDate, generateGroupedDataByType, generateShareText } from './vaccines/groupings';
import { getVaccineSummary } from './vaccines/summary';

// In the Philippines, the current time is June 15, 12:30 AM. In UTC and further west, the date is still June 14.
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
])('calculates the age and the age group of a child born on %s', (birthdate, ageText, ageInMonths, ageGroupID) => {
  const { ageGroup } = getAgeGroup(birthdate);
  expect([getAge(birthdate), getAgeInMonths(birthdate), ageGroup?.id]).toEqual([ageText, ageInMonths, ageGroupID]);
});

it('formats a birthday as the day in the Philippines', () => {
  expect(['2025-02-14T16:00:00Z', undefined].map(getBirthday)).toEqual(['February 15, 2025', '']);
});

it('returns only children with a baby book who were born in the last five calendar years', () => {
  const birthdatesByToken = { a: '2020-01-01', b: '2019-12-31', c: undefined, d: '2025-01-01' };
  const patientEntries = Object.entries(birthdatesByToken).map(([token, birthdate]) => [
    token,
    { id: `1_${token}`, birthdate, gender: 0 },
  ]);
  const whitelistedTokens = { a: true, b: true, c: true } as const;
  expect(getBabies(Object.fromEntries(patientEntries), whitelistedTokens)).toMatchObject([{ token: 'a', gender: '0' }]);
});

it('has the same number of milestones for each age as the back end', () => {
  const totals = AgeGroupOrder.map((ageGroupID) => GrowthMilestonesChecklist[ageGroupID].__total);
  expect(totals).toEqual([11, 13, 12, 13, 10, 13, 15, 13, 15, 12, 17, 15]);
});

describe('vaccines', () => {
  const createReferenceDose = (id: number, name: string, doseno: number, minage: string) => ({
    data: { id, name },
    doseno,
    minage,
  });
  const reference = [
    createReferenceDose(1, 'HepB', 1, '0 months'),
    createReferenceDose(1, 'HepB', 2, '2 months'),
    createReferenceDose(2, 'DTaP', 1, '6 weeks'),
  ];
  const baby = { birthdate: '2025-03-15' };
  const formatRows = ({ groupedData }: ReturnType<typeof generateGroupedDataByType>) =>
    [...groupedData].flatMap(([title, entries]) =>
      entries.map(({ label, value }) => `${title}|${label}|${value.join('')}`),
    );

  it('adds the doses of the doctor and the parents to the schedule, and prefers those of the doctor', () => {
    const doctorDoses = listOf(doctorDoseSchema)([
      { name: 'Combination', components: ['2', 7], date: '2025-05-01T16:00:00Z' },
      { id: 2, name: 'DTaP', date: '2025-06-01' },
      { id: 5, name: 'Rabies', date: '2025-06-02' },
    ]) as DoctorDose[];
    const parentDoses: ParentEnteredDose[] = [
      { immunizationid: '1', doseno: '1', status: 1, dateadministered: '03-16-2025', date: '2025-04-02' },
      { immunizationid: 1, doseno: 1, status: 2, date: '2025-04-01' },
      { immunizationid: 2, doseno: 1, status: 2 },
      { immunizationid: 8, doseno: 1, status: 1 },
      // The parents have marked this dose as not taken. `dateadministered` is an old due date, from before the clinic
      // corrected the baby's birthday.
      { immunizationid: 1, doseno: 2, status: 0, dateadministered: '04-15-2025' },
    ];
    expect(formatRows(generateGroupedDataByType(reference, doctorDoses, parentDoses, baby))).toEqual([
      'DTaP|Dose 1|Taken: May 2, 2025',
      'DTaP|Dose 2|Taken: Jun 1, 2025',
      'HepB|Dose 1|Taken: Mar 16, 2025',
      'HepB|Dose 2|Overdue: May 15, 2025',
      'Others|Rabies|Taken: Jun 2, 2025',
    ]);
    expect(formatRows(generateGroupedDataByDate(reference, doctorDoses, parentDoses, baby))).toEqual([
      'At Birth|HepB|Dose 1 • Taken: Mar 16, 2025',
      '6 Weeks|DTaP|Dose 1 • Taken: May 2, 2025',
      '2 Months|HepB|Dose 2 • Overdue: May 15, 2025',
      'Others|DTaP|Taken: Jun 1, 2025',
      'Others|Rabies|Taken: Jun 2, 2025',
    ]);
    expect(generateShareText(reference, [], parentDoses, baby)).toBe('HepB\n\tDose 1: Mar 16, 2025\n\n');
  });

  // The schedule has three doses. On May 15, the parents have marked some of them as taken: `parentDays` contains the
  // dates that they remember, by dose number. `doctorDays` are the days on which the doctor gave the vaccine.
  it.each<[description: string, parentDays: Record<number, string>, doctorDays: string[], expectedStatuses: string]>([
    ['by another doctor', { 1: '03-15-2025' }, ['2025-05-01'], 'Mar 15, May 1, Due'],
    [
      'by another doctor between two appointments',
      { 2: '04-20-2025' },
      ['2025-03-15', '2025-05-20'],
      'Mar 15, Apr 20, May 20',
    ],
    ['close to the day that the parents remember', { 1: '04-18-2025' }, ['2025-05-01'], 'May 1, Overdue, Due'],
    [
      'after a dose that the parents have forgotten',
      { 1: '05-01-2025' },
      ['2025-03-15', '2025-05-01'],
      'Mar 15, May 1, Due',
    ],
    ['as the second dose', { 2: '05-01-2025' }, ['2025-05-01'], 'Overdue, May 1, Due'],
    [
      'as the second dose, some days before the day that the parents remember',
      { 2: '05-15-2025' },
      ['2025-05-05'],
      'Overdue, May 5, Due',
    ],
    ['weeks before the parents’ date of the next dose', { 2: '05-15-2025' }, ['2025-04-20'], 'Apr 20, May 15, Due'],
    [
      'long before the day that the parents remember',
      { 1: '05-15-2025', 2: '05-15-2025' },
      ['2025-03-15', '2025-05-01'],
      'Mar 15, May 1, Due',
    ],
    ['soon after the parents’ date of another dose', { 1: '05-15-2025' }, ['2025-05-20'], 'May 15, May 20, Due'],
    [
      'between two doses that the parents have marked',
      { 1: '05-15-2025', 3: '05-15-2025' },
      ['2025-04-20'],
      'May 15, Apr 20, May 15',
    ],
  ])('counts a dose only once if it was given %s', (_, parentDays, doctorDays, expectedStatuses) => {
    const threeDoses = ['0 months', '6 weeks', '6 months'].map((minage, index) =>
      createReferenceDose(1, 'HepB', index + 1, minage),
    );
    const doctorDoses = doctorDays.map((date) => ({ id: 1, name: 'HepB', date }));
    const parentDoses = Object.entries(parentDays).map(
      ([doseno, dateadministered]): ParentEnteredDose => ({
        immunizationid: 1,
        doseno,
        dateadministered,
        status: 1,
        date: '2025-05-15',
      }),
    );
    const { groupedData } = generateGroupedDataByType(threeDoses, doctorDoses, parentDoses, baby);
    const [entries = []] = groupedData.values();
    const statusTexts = entries.flatMap(({ value }) => value);
    const shortStatuses = statusTexts.map((text) => text.replace(/Taken: |(: .+)?, 2025/g, ''));
    expect(shortStatuses.join(', ')).toBe(expectedStatuses);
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
  ])(
    'summarizes a dose that is due at the age of %s after a last vaccination on %s',
    (minage, lastVaccinationDate, labelString, statusString) => {
      const doseLists = {
        reference: [createReferenceDose(1, 'HepB', 1, minage)],
        immunizationData: lastVaccinationDate ? [{ id: 5, name: 'Other', date: lastVaccinationDate }] : [],
        patientImmunizationData: [],
        upcomingImmunizations: [],
      };
      expect(getVaccineSummary(doseLists, baby)).toMatchObject({ labelString, statusString });
    },
  );

  it.each([
    ['Varicella', '2026-03-15', undefined, 'Overdue', '3 Months'],
    ['HepB', '2026-03-15', undefined, 'Next Vaccine', 'Due Mar 15, 2026'],
    ['5-in-1', '2026-03-15', '2025-04-15', 'Next Vaccine', 'Due Mar 15, 2026'],
    ['Varicella', '2026-03-15', '2025-06-02', 'Next Vaccine', 'Due Next Month'],
    ['Varicella', '2025-07-31', '2025-06-02', 'Next Vaccine', 'Due Jul 31, 2025'],
  ])(
    'summarizes an overdue HepB dose while %s is booked for %s, after a last vaccination on %s',
    (abbreviation, scheduledate, lastVaccinationDate, labelString, statusString) => {
      const combinedVaccine = { id: 101, name: 'Five-in-one', abbreviation: '5-in-1', components: [1] };
      const doseLists = {
        reference: [createReferenceDose(1, 'HepB', 1, '0 months'), createReferenceDose(1, 'HepB', 2, '0 months')],
        immunizationData: lastVaccinationDate ? [{ ...combinedVaccine, date: lastVaccinationDate }] : [],
        patientImmunizationData: [],
        upcomingImmunizations: [{ abbreviation, scheduledate }],
      };
      expect(getVaccineSummary(doseLists, baby)).toMatchObject({ labelString, statusString });
    },
  );
});

describe('growth', () => {
  const doctorMeasurements = [
    { type: 'Ht', value: 0.61, date: '2024-09-15T02:00:00Z' },
    { type: 'Ht', value: 0.62, date: '2024-09-15T02:00:00Z' },
  ];
  const parentMeasurements = [
    { date: '09-15-2024', height: 0.6 },
    { date: '01-30-2025', height: 0.685, weight: 8 },
  ];

  it('creates a chart up to the end of the year of life, with the doctor’s first value of each day', () => {
    const { heights } = generateGrowthDatasets(doctorMeasurements, parentMeasurements, '2024-06-15', '0');
    expect(heights.filter(({ value }) => value)).toMatchObject([
      { months: 3, value: 61, SD0: 61.4, isPatient: false, dateISO: '2024-09-14T16:00:00.000Z' },
      { months: 7.48, value: 68.5, isPatient: true, date: 'Jan 30, 2025' },
    ]);
    expect(heights.at(-1)?.months).toBe(24);
    expect(generateGrowthDatasets([], [], '2024-06-16').heights.at(-1)?.months).toBe(12);
  });

  it('finds the latest measurement even if the dates have different formats', () => {
    const { heights } = generateLatestVitalsSet(doctorMeasurements, parentMeasurements);
    expect(heights.map(({ value }) => value)).toEqual([0.685, 0.61]);
    const { weights } = generateGrowthDatasetsNoReference(doctorMeasurements, parentMeasurements, '2024-06-15');
    expect(weights[0]).toMatchObject({ value: 8, otherValue: 68.5 });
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
  ])('assesses the weight of a child with gender %s on %s: %s kg', (gender, date, value, expectedLabel) => {
    const latestVitals = { heights: [], weights: [{ value, date }] };
    expect(getNoteConfig('weight', gender, '2020-01-01', latestVitals)?.label).toBe(expectedLabel);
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
  ] as const)(
    'finds the percentile for the %s of a child with gender %s at the age of %s months: %s',
    (chartType, gender, ageInMonths, value, expectedLabel) => {
      expect(getPercentileLabel(chartType, gender, ageInMonths, value)).toBe(expectedLabel);
    },
  );
});

it.each([
  ['draft', '2025-06-16', 'draft', 'updated'],
  ['draft', '2025-06-14', 'expired', '2025-06-14'],
  ['completed', '2025-06-14', 'completed', 'updated'],
  ['created', undefined, 'created', 'created'],
])(
  'returns the status and date of a %s questionnaire that expires on %s',
  (status, expirydate, expectedStatus, expectedDate) => {
    const response = { responseid: 'r', status, expirydate, datecreated: 'created', dateupdated: 'updated' };
    expect([getStatus(response), getDate(response)]).toEqual([expectedStatus, expectedDate]);
  },
);

it.each([
  [{ invitetoken: 'i', __category: 'action_required' }, 'Invitation'],
  [{ status: 'loapending', __category: 'action_required' }, 'INCOMPLETE'],
  [{ status: 'loareject', __category: 'declined' }, 'Declined'],
  [{ status: 'Queued', confirmationstatus: 0, __category: 'future' }, 'RESPONSE REQUIRED'],
  [{ status: 'NoShow', confirmationstatus: 1, __category: 'now' }, 'Skipped'],
])('returns the badge of the appointment %j', (appointment, expectedTitle) => {
  expect(getStatusConfig(false, appointment as never).badgeTitle).toBe(expectedTitle);
});

it('creates analytics parameters from the data of the widgets until that is cleared', () => {
  const { storeWidgetData, generateAnalyticsParams, clearStoredData } = createBabyBookAnalytics();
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
  clearStoredData();
  expect(generateAnalyticsParams()).toEqual({
    age: 'bb:-1m',
    status: 'files:empty;growth:Empty;appt:none',
    date: 'appt:none',
  });
});
