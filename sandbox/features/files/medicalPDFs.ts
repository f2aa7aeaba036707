/*
 * Draws one-page medical documents for sample patients. The file name picks a function from
 * `contentByFilename`, and the patient's age picks the texts it receives. `createMedicalPDF` adds
 * the letterhead and the patient's details first, lets that function continue on the same page,
 * then jumps to fixed positions for the signature and the disclaimer. The order of calls matters,
 * because a `PDFPage` keeps a running offset and each addition starts from where the last one
 * ended.
 */
import type { Doctor } from '../../samples/doctor.ts';
import type { Person } from '../records/RecordStore.ts';
import { PDFPage } from './PDFPage.ts';

type Patient = Pick<Person, 'firstname' | 'lastname'> & Partial<Person>;

/** The people in a medical document. If there is no doctor, a laboratory signs the document. */
export type DoctorAndPatient = { patient: Patient; doctor?: Doctor };

const boldText = { font: 'bold' } as const;
const headingText = { font: 'title', size: 13, color: 'blue' } as const;
const smallText = { size: 8.5 } as const;

/**
 * A missing or empty middle name is dropped before joining, so no double space remains: "Ana",
 * "Cruz", "Reyes" gives "Ana C. Reyes", and without the middle name "Ana Reyes".
 */
function formatName({ firstname, middlename, lastname }: Patient | Doctor) {
  const middleInitial = middlename && `${middlename[0]}.`;
  return [firstname, middleInitial, lastname].filter(Boolean).join(' ');
}

const textsForAdults = {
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

/**
 * Needs the same keys as `textsForAdults`, because the content functions read either object
 * without knowing which one they got.
 */
const textsForChildren = {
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

type MedicalTexts = typeof textsForAdults | typeof textsForChildren;

/** Whether the patient is a child. The medical documents of children contain `textsForChildren`. */
export const isChild = ({ birthdate = '' }: Patient) => new Date().getFullYear() - Number.parseInt(birthdate, 10) < 12;

/**
 * The values are strings, so "0.40" keeps its last zero. The remark in "labResult.pdf" is fixed
 * text, so a changed result must stay within its range.
 */
const bloodCount = [
  ['Hemoglobin', '132', 'g/L', '120 - 160'],
  ['Hematocrit', '0.40', 'L/L', '0.36 - 0.46'],
  ['Red blood cells', '4.5', 'million/µL', '4.0 - 5.4'],
  ['White blood cells', '7.2', 'thousand/µL', '4.5 - 11.0'],
  ['Neutrophils', '58', '%', '40 - 70'],
  ['Lymphocytes', '33', '%', '20 - 45'],
  ['Platelets', '268', 'thousand/µL', '150 - 400'],
] as const;

type AddContent = (page: PDFPage, patientName: string, texts: MedicalTexts) => void;

/**
 * Functions that add the main content of a document, between the patient's details and the signature. The keys are file
 * names.
 */
const contentByFilename: Record<string, AddContent> = {
  'prescription.pdf'(page, _patientName, { medicines, followUp }) {
    // The large sign "Rx" has a wide margin above it, so move the sign up.
    page.addSpace(-14).addLine('Rx', { font: 'signature', size: 32, color: 'blue' }).addSpace(14);
    // At the default size of 10 a line takes 15 points, so each medicine takes 15 + 15 + 8 = 38
    // points.
    for (const [name, quantity, dosage] of medicines) {
      page.addLine({ 18: name, 340: quantity }, boldText);
      page.addLine({ 30: `Sig.: Take ${dosage}.` }).addSpace();
    }
    page.addLine(followUp);
  },
  'labRequest.pdf'(page, _patientName, { tests, diagnosis, preparation }) {
    page.addLine('LABORATORY REQUEST', headingText).addSpace();
    for (const test of tests) page.addLine({ 0: '×', 14: test });
    page.addSpace().addLine('Diagnosis', boldText).addLine(diagnosis);
    page.addSpace().addLine('Preparation', boldText).addLine(preparation);
  },
  'labResult.pdf'(page) {
    page.addLine('COMPLETE BLOOD COUNT', headingText).addSpace();
    page.addLine({ 0: 'Test', 130: 'Result', 195: 'Unit', 285: 'Reference' }, boldText).addRule();
    // The distances repeat those of the header line above; change both together to keep the
    // columns aligned.
    for (const [test, result, unit, range] of bloodCount)
      page.addLine({ 0: test, 130: result, 195: unit, 285: range }).addSpace(3);
    page.addSpace().addLine('Remarks: All values are within the reference range.');
  },
  'certificate.pdf'(page, patientName, { illness }) {
    page.addLine('MEDICAL CERTIFICATE', headingText).addSpace();
    page.addLine('To whom it may concern:').addSpace();
    // `addLine` doesn't wrap, so the sentence is split by hand, with the name, whose length
    // varies, at the end of its line.
    page.addLine(`This is to certify that ${patientName}`);
    page.addLine('was seen and examined at this clinic for cough and fever.');
    page.addSpace().addLine('Diagnosis', boldText).addLine(illness);
    page.addSpace().addLine('Recommendation', boldText);
    page.addLine('Rest at home for three days, and until 24 hours without fever.');
  },
  'referral.pdf'(page, patientName) {
    page.addLine('REFERRAL LETTER', headingText).addSpace();
    page.addLine('Dear Dr. Tolentino,').addSpace();
    page.addLine(`May I refer ${patientName},`);
    page.addLine('who has had palpitations when climbing stairs for a month.').addSpace();
    page.addLine('Please make a cardiac evaluation and advise on further tests.').addSpace();
    page.addLine('With thanks,');
  },
};

/** Returns the texts at the top of a medical document, and the name of the person or clinic that signs it. */
function getLetterhead(doctorOrClinic?: Doctor) {
  if (!doctorOrClinic)
    return {
      heading: 'Clinical Laboratory',
      details: ['46 Timog Avenue, Quezon City'],
      signerName: 'Lorna B. Aquino, RMT',
    };
  const { provider: isClinic, name, title, clinics, mainspecialty } = doctorOrClinic;
  const displayedName = isClinic ? name : `${formatName(doctorOrClinic)}, ${title}`;
  const [clinic] = clinics;
  // Only the first clinic is printed. With an empty list, the specialty stands alone under the
  // heading.
  const clinicDetails = clinic ? [clinic.name, clinic.address] : [];
  return { heading: displayedName, details: [mainspecialty, ...clinicDetails], signerName: displayedName };
}

/**
 * `Object.hasOwn` ignores inherited keys such as "toString". `FileStore.addSample` relies on this
 * check to accept a name without a file in the folder "samples".
 */
export const isMedicalPDF = (filename: string) => Object.hasOwn(contentByFilename, filename);

/** Creates a medical document such as "prescription.pdf". Returns undefined for any other file name. */
export function createMedicalPDF(
  filename: string,
  { patient, doctor }: DoctorAndPatient,
): Uint8Array<ArrayBuffer> | undefined {
  const addContent = contentByFilename[filename];
  if (!addContent) return undefined;
  const { heading, details, signerName } = getLetterhead(doctor);
  const { address, birthdate, gender } = patient;
  const patientName = formatName(patient);
  // The offset starts at the margin of 30, so the heading lands 30 - 10 + 15 * 1.5 = 42.5 points
  // from the top.
  const page = new PDFPage().addSpace(-10).addLine(heading, { ...headingText, size: 15 });
  for (const detail of details) page.addLine(detail, smallText);
  page.addRule({ thickness: 2 }).addSpace(4);

  page.addLine(`Patient: ${patientName}`);
  if (birthdate) page.addLine(`${gender ? 'Female' : 'Male'}, born ${birthdate}`, smallText);
  if (address) page.addLine(address, smallText);
  page.addRule().addSpace();
  // `isChild` compares calendar years only: in 2026, a birth year of 2015 gives 11 and the
  // children's texts, while 2014 gives 12 and the adults'. Without a birthdate the age is NaN, the
  // comparison is false, and the adults' texts are used.
  addContent(page, patientName, isChild(patient) ? textsForChildren : textsForAdults);

  const signatureLeft = 180;
  // Sets an absolute position, so the signature stays in place however short the content is;
  // content that reached this far down would overlap it. The rule lands 100 - 8 = 92 points above
  // the bottom and runs from 210 to 390, the right margin.
  page.moveToBottom(100).addRule({ left: signatureLeft });
  page.addLine({ [signatureLeft]: signerName }, { ...smallText, ...boldText });
  page.addLine({ [signatureLeft]: 'Lic. No. 0000000' }, smallText);
  const disclaimer = 'A sample for trying the app. Not valid for any medical purpose.';
  // The line moves down 7 * 1.5 = 10.5 points, to 25.5 above the bottom. The signature lines end
  // at 66.5, so the two don't touch.
  page.moveToBottom(36).addLine(disclaimer, { size: 7, color: 'gray' });
  return page.toBytes();
}
