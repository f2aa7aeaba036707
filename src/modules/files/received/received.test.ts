/*
 * Checks how received files, laboratory results and shared materials are merged into groups of
 * cards, and how their titles are chosen. Each dated item has its own day in May 2024, so the
 * expected order follows from the day numbers alone. The first two tests call `groupFiles` on the
 * same input, without and with filters, and compare upload IDs. The last one checks the title
 * helpers separately.
 */
import type { LabResult, ReceivedFile } from '../schemas';
import { getTitle, getTitleHeader } from '../titles';
import { createGroupedReceivedFiles } from './createGroupedReceivedFiles';
import type { DoctorsAndPatients } from './fileCards';

/**
 * The cast through `unknown` lets the fixture leave out fields that the full type requires. Both
 * tokens share a doctor but not a patient, so a mixed-up patient lookup shows in `patientName`.
 */
const doctorsAndPatients = {
  data: { a: { patient: 'p_a', doctor: 'd' }, b: { patient: 'p_b', doctor: 'd' } },
  doctors: { d: { displayname: 'Dr. Reyes' } },
  patients: { p_a: { displayname: 'Ana' }, p_b: { displayname: 'Ben' } },
} as unknown as DoctorsAndPatients;

/**
 * `day` must be a single digit, because the template puts a 0 before it: 6 gives `2024-05-06`, but
 * 10 would give the invalid `2024-05-010`.
 */
const createFile = (uploadid: string, pagetype: string, day: number, otherFields: Partial<ReceivedFile> = {}) => ({
  uploadid,
  pagetype,
  received: `2024-05-0${day}T08:00:00.000Z`,
  ...otherFields,
});
const createLabResult = (sourcelab: string, day: number, otherFields: Partial<LabResult> = {}) => ({
  uploadid: sourcelab,
  sourcelab,
  resulttype: [],
  datereceived: `2024-05-0${day}T08:00:00.000Z`,
  patient: { firstname: 'Cora', lastname: '' },
  ...otherFields,
});

/**
 * One day (86,400,000 ms) before the run, so that this coupon counts as unexpired whenever the
 * test runs.
 */
const yesterday = new Date(Date.now() - 86_400_000).toISOString();
const coupons = [
  { couponid: 'valid', status: 'issued', issuedate: yesterday },
  { couponid: 'expired', status: 'issued', issuedate: '2024-01-01T00:00:00Z' },
  { couponid: 'used', status: 'redeemed' },
];

const groupFiles = createGroupedReceivedFiles(
  [{ token: 'a' }, { token: 'b' }, { token: 'unknown' }],
  {
    a: { all: [createFile('rx', 'prescription', 2, { coupons }), createFile('request', 'labpage', 6)] },
    b: { all: [createFile('certificate', 'medicalcertificate', 4)] },
    unknown: { all: [createFile('lost', 'prescription', 9)] },
  },
  doctorsAndPatients,
  [
    createLabResult('variro', 5, { token: 'b' }),
    createLabResult('amplify', 3, { resulttype: [{ name: 'Swab' }] }),
    createLabResult('elsewhere', 8),
  ],
  [
    { msgid: 'm', uploadid: 'm', token: 'a', dateshared: '2024-05-01T08:00:00.000Z' },
    { msgid: 'n', uploadid: 'n', token: 'unknown' },
  ],
);
const getIds = (files: { uploadid?: string }[]) => files.map(({ uploadid }) => uploadid);

it('groups the received files and sorts the newest ones to the start', () => {
  const groups = groupFiles();
  // Newest first by day: 8, 6, 5, 4, 3, 2, 1. The file `lost` from day 9 and the material `n` are
  // left out; both belong to the token `unknown`, which has no entry in `doctorsAndPatients`.
  expect(getIds(groups.files)).toEqual(['elsewhere', 'request', 'variro', 'certificate', 'amplify', 'rx', 'm']);
  expect(getIds(groups.labTests)).toEqual(['elsewhere', 'request', 'variro', 'amplify']);
  expect(getIds(groups.prescriptions)).toEqual(['certificate', 'rx']);
  expect(getIds(groups.educ)).toEqual(['m']);

  const [, , labResult, certificate, homeServiceResult, prescription] = groups.files;
  expect(certificate).toMatchObject({ title: 'Medical Certificate from Dr. Reyes', patientName: 'Ben' });
  expect(labResult).toMatchObject({ title: 'Lab Test Results', doctorName: 'Dr. Reyes', patientName: 'Ben' });
  expect(homeServiceResult).toMatchObject({ title: 'Swab', patientName: 'Cora' });
  expect(prescription?.coupons).toEqual([coupons[0]]);
});

it('excludes files only from the groups whose filter returns false', () => {
  const groups = groupFiles({
    files: ({ pagetype }) => pagetype === 'prescription',
    labrequests: () => false,
    // `null` is not `false`, so both prescriptions stay in the group.
    prescriptions: () => null,
    allowDisableButton: (fileCoupons) => fileCoupons.length > 0,
  });
  expect(getIds(groups.files)).toEqual(['rx', 'm']);
  expect(getIds(groups.labTests)).toEqual(['elsewhere', 'variro', 'amplify']);
  // The order is `certificate`, then `rx`. Only `rx` has coupons, so only its button is disabled.
  expect(groups.prescriptions.map(({ viewDisabled }) => viewDisabled)).toEqual([false, true]);
});

// In these cases a prescription takes the first part of `msg` if there are four parts. Three parts
// or a blank first part give the default title.
it.each([
  [{ pagetype: 'prescription', msg: 'Rx - a - b - c' }, 'Rx'],
  [{ pagetype: 'prescription', msg: 'Rx - a - b' }, 'Prescription'],
  [{ pagetype: 'prescription', msg: ' - a - b - c' }, 'Prescription'],
  [{ pagetype: 'customform', customform: 'School Form', msg: 'Rx - a - b - c' }, 'School Form'],
  [{ pagetype: 'customform' }, 'Form'],
  [{ pagetype: '__labresults', msg: 'Rx - a - b - c' }, 'Lab Test Results'],
  [{ pagetype: 'new' }, 'File'],
])('gives the file %j the title "%s"', (file, titleHeader) => {
  expect(getTitleHeader(file)).toBe(titleHeader);
  // Without a doctor, the title still ends with `from` and a space.
  expect(getTitle(titleHeader)).toBe(`${titleHeader} from `);
});
