import type { LabResult, ReceivedFile } from '../schemas';
import { getTitle, getTitleHeader } from '../titles';
import { createGroupedReceivedFiles } from './createGroupedReceivedFiles';
import type { TokenData } from './fileCards';

const known = {
  data: { a: { patient: 'p_a', doctor: 'd' }, b: { patient: 'p_b', doctor: 'd' } },
  doctors: { d: { displayname: 'Dr. Reyes' } },
  patients: { p_a: { displayname: 'Ana' }, p_b: { displayname: 'Ben' } },
} as unknown as TokenData;

const file = (uploadid: string, pagetype: string, day: number, more: Partial<ReceivedFile> = {}) => ({
  uploadid,
  pagetype,
  received: `2024-05-0${day}T08:00:00.000Z`,
  ...more,
});
const result = (sourcelab: string, day: number, more: Partial<LabResult> = {}) => ({
  uploadid: sourcelab,
  sourcelab,
  resulttype: [],
  datereceived: `2024-05-0${day}T08:00:00.000Z`,
  patient: { firstname: 'Cora', lastname: '' },
  ...more,
});

const yesterday = new Date(Date.now() - 86_400_000).toISOString();
const coupons = [
  { couponid: 'fresh', status: 'issued', issuedate: yesterday },
  { couponid: 'lapsed', status: 'issued', issuedate: '2024-01-01T00:00:00Z' },
  { couponid: 'used', status: 'redeemed' },
];

const group = createGroupedReceivedFiles(
  [{ token: 'a' }, { token: 'b' }, { token: 'unknown' }],
  {
    a: { all: [file('rx', 'prescription', 2, { coupons }), file('request', 'labpage', 6)] },
    b: { all: [file('certificate', 'medicalcertificate', 4)] },
    unknown: { all: [file('lost', 'prescription', 9)] },
  },
  known,
  [
    result('variro', 5, { token: 'b' }),
    result('amplify', 3, { resulttype: [{ name: 'Swab' }] }),
    result('elsewhere', 8),
  ],
  [
    { msgid: 'm', uploadid: 'm', token: 'a', dateshared: '2024-05-01T08:00:00.000Z' },
    { msgid: 'n', uploadid: 'n', token: 'unknown' },
  ],
);
const ids = (files: { uploadid?: string }[]) => files.map(({ uploadid }) => uploadid);

it('groups what came in, the newest first', () => {
  const groups = group();
  expect(ids(groups.files)).toEqual(['elsewhere', 'request', 'variro', 'certificate', 'amplify', 'rx', 'm']);
  expect(ids(groups.labTests)).toEqual(['elsewhere', 'request', 'variro', 'amplify']);
  expect(ids(groups.prescriptions)).toEqual(['certificate', 'rx']);
  expect(ids(groups.educ)).toEqual(['m']);

  const [, , fromLab, certificate, swab, prescription] = groups.files;
  expect(certificate).toMatchObject({ title: 'Medical Certificate from Dr. Reyes', patientName: 'Ben' });
  expect(fromLab).toMatchObject({ title: 'Lab Test Results', doctorName: 'Dr. Reyes', patientName: 'Ben' });
  expect(swab).toMatchObject({ title: 'Swab', patientName: 'Cora' });
  expect(prescription?.coupons).toEqual([coupons[0]]);
});

it('leaves out what a filter refuses, group by group', () => {
  const groups = group({
    files: ({ pagetype }) => pagetype === 'prescription',
    labrequests: () => false,
    prescriptions: () => null,
    allowDisableButton: (found) => found.length > 0,
  });
  expect(ids(groups.files)).toEqual(['rx', 'm']);
  expect(ids(groups.labTests)).toEqual(['elsewhere', 'variro', 'amplify']);
  expect(groups.prescriptions.map(({ viewDisabled }) => viewDisabled)).toEqual([false, true]);
});

it.each([
  [{ pagetype: 'prescription', msg: 'Rx - a - b - c' }, 'Rx'],
  [{ pagetype: 'prescription', msg: 'Rx - a - b' }, 'Prescription'],
  [{ pagetype: 'prescription', msg: ' - a - b - c' }, 'Prescription'],
  [{ pagetype: 'customform', customform: 'School Form', msg: 'Rx - a - b - c' }, 'School Form'],
  [{ pagetype: 'customform' }, 'Form'],
  [{ pagetype: '__labresults', msg: 'Rx - a - b - c' }, 'Lab Test Results'],
  [{ pagetype: 'new' }, 'File'],
])('calls %j "%s"', (given, header) => {
  expect(getTitleHeader(given)).toBe(header);
  expect(getTitle(header)).toBe(`${header} from `);
});
