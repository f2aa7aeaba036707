import type { Doctor } from '../../samples/doctor.ts';
import type { Person } from '../records/RecordBook.ts';
import { Sheet } from './Sheet.ts';

type Patient = Pick<Person, 'firstname' | 'lastname'> & Partial<Person>;

/** Without a doctor the paper is a laboratory's. */
export type People = { patient: Patient; doctor?: Doctor };

const bold = { font: 'bold' } as const;
const heading = { font: 'title', size: 13, ink: 'blue' } as const;
const small = { size: 8.5 } as const;

const nameOf = ({ firstname, middlename, lastname }: Patient | Doctor) =>
  [firstname, middlename && `${middlename[0]}.`, lastname].filter(Boolean).join(' ');

/** What the papers of an adult and of a child say. */
const adult = {
  medicines: [
    ['1. Losartan 50 mg tablet', '#30', '1 tablet once a day, in the morning'],
    ['2. Amlodipine 5 mg tablet', '#30', '1 tablet once a day, at bedtime'],
    ['3. Metformin 500 mg tablet', '#60', '1 tablet twice a day, after meals'],
  ],
  followUp: 'Follow-up in 4 weeks. Please bring your blood pressure log.',
  tests: ['Complete Blood Count', 'Fasting Blood Sugar', 'HbA1c', 'Lipid Profile', 'Creatinine', 'Urinalysis'],
  diagnosis: 'Hypertension, stage 1; type 2 diabetes',
  preparation: 'No food for 10 to 12 hours before the blood is drawn. Water is allowed.',
  illness: 'Acute upper respiratory tract infection',
} as const;

const child = {
  medicines: [
    ['1. Ferrous sulfate drops', '#1', '0.6 mL once a day, between meals'],
    ['2. Ascorbic acid syrup', '#1', '2.5 mL once a day'],
  ],
  followUp: 'Follow-up in 4 weeks.',
  tests: ['Complete Blood Count', 'Ferritin'],
  diagnosis: 'Mild iron deficiency',
  preparation: 'None. Please bring a drink and a favorite toy.',
  illness: 'Common cold',
} as const;

/** Whether their papers are a child's. */
export const isChild = ({ birthdate = '' }: Pick<Patient, 'birthdate'>) =>
  new Date().getFullYear() - Number.parseInt(birthdate, 10) < 12;

const wordsFor = (patient: Patient) => (isChild(patient) ? child : adult);

const counts = [
  ['Hemoglobin', '132', 'g/L', '120 - 160'],
  ['Hematocrit', '0.40', 'L/L', '0.36 - 0.46'],
  ['Red blood cells', '4.5', 'million/µL', '4.0 - 5.4'],
  ['White blood cells', '7.2', 'thousand/µL', '4.5 - 11.0'],
  ['Neutrophils', '58', '%', '40 - 70'],
  ['Lymphocytes', '33', '%', '20 - 45'],
  ['Platelets', '268', 'thousand/µL', '150 - 400'],
] as const;

/** What stands between the patient's details and the signature. */
const bodies: Record<string, (sheet: Sheet, patient: string, words: typeof adult | typeof child) => unknown> = {
  'prescription.pdf'(sheet, _, { medicines, followUp }) {
    sheet.gap(-14).line('Rx', { font: 'sign', size: 32, ink: 'blue' }).gap(14);
    for (const [name, amount, when] of medicines) {
      sheet.line({ 18: name, 340: amount }, bold);
      sheet.line({ 30: `Sig.: Take ${when}.` }).gap();
    }
    sheet.line(followUp);
  },
  'labRequest.pdf'(sheet, _, { tests, diagnosis, preparation }) {
    sheet.line('LABORATORY REQUEST', heading).gap();
    for (const test of tests) sheet.line({ 0: '×', 14: test });
    sheet.gap().line('Diagnosis', bold).line(diagnosis);
    sheet.gap().line('Preparation', bold).line(preparation);
  },
  'labResult.pdf'(sheet) {
    sheet.line('COMPLETE BLOOD COUNT', heading).gap();
    sheet.line({ 0: 'Test', 130: 'Result', 195: 'Unit', 285: 'Reference' }, bold).rule();
    for (const [test, result, unit, range] of counts)
      sheet.line({ 0: test, 130: result, 195: unit, 285: range }).gap(3);
    sheet.gap().line('Remarks: All values are within the reference range.');
  },
  'certificate.pdf'(sheet, patient, { illness }) {
    sheet.line('MEDICAL CERTIFICATE', heading).gap().line('To whom it may concern:').gap();
    sheet.line(`This is to certify that ${patient}`).line('was seen and examined at this clinic for cough and fever.');
    sheet.gap().line('Diagnosis', bold).line(illness);
    sheet.gap().line('Recommendation', bold).line('Rest at home for three days, and until 24 hours without fever.');
  },
  'referral.pdf'(sheet, patient) {
    sheet.line('REFERRAL LETTER', heading).gap().line('Dear Dr. Tolentino,').gap();
    sheet.line(`May I refer ${patient},`).line('who has had palpitations when climbing stairs for a month.').gap();
    sheet.line('Please make a cardiac evaluation and advise on further tests.').gap().line('With thanks,');
  },
};

function letterheadOf(doctor?: Doctor) {
  if (!doctor)
    return { name: 'Clinical Laboratory', lines: ['46 Timog Avenue, Quezon City'], signer: 'Lorna B. Aquino, RMT' };
  const name = doctor.provider ? doctor.name : `${nameOf(doctor)}, ${doctor.title}`;
  const [clinic] = doctor.clinics;
  return { name, lines: [doctor.mainspecialty, ...(clinic ? [clinic.name, clinic.address] : [])], signer: name };
}

export const isPaper = (filename: string) => Object.hasOwn(bodies, filename);

/** A medical paper such as "prescription.pdf", made out to these people. Undefined for any other name. */
export function paperFor(filename: string, { patient, doctor }: People): Uint8Array<ArrayBuffer> | undefined {
  const body = bodies[filename];
  if (!body) return;
  const { name, lines, signer } = letterheadOf(doctor);
  const { address, birthdate, gender } = patient;
  const sheet = new Sheet().gap(-10).line(name, { ...heading, size: 15 });
  for (const line of lines) sheet.line(line, small);
  sheet.rule(2).gap(4);

  sheet.line(`Patient: ${nameOf(patient)}`);
  if (birthdate) sheet.line(`${gender ? 'Female' : 'Male'}, born ${birthdate}`, small);
  if (address) sheet.line(address, small);
  body(sheet.rule().gap(), nameOf(patient), wordsFor(patient));

  sheet.foot(100).rule(0.5, 180);
  sheet.line({ 180: signer }, { ...small, ...bold }).line({ 180: 'Lic. No. 0000000' }, small);
  return sheet
    .foot(36)
    .line('A sample for trying the app. Not valid for any medical purpose.', { size: 7, ink: 'gray' }).pdf;
}
