import { isSeniorCitizen } from '@/core/dates/age';
import { parseDate } from '@/core/dates/instants';
import { convertPhilippineTimeToUTC } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import { uuid } from '@/core/uuid';
import type { FieldStates } from '@/modules/forms/fieldKit/types';
import type { NoFields } from '@/modules/forms/types';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { formatCity } from '@/modules/selectors/cities/formatCity';

import { createLabRequestPayload, formatBirthdate, getRecordPatient, getUploadIDs, splitName } from '../orderFields';
import { type FieldNames, PatientDetailsFieldNames } from './fieldNames';
import {
  createLabRequestItem,
  createTestsField,
  excludeRemovedTests,
  HPETestItemTypes,
  type TestItem,
} from './testItems';

/** Each patient of a booking has a separate form. `valid` is null while the validation is pending. */
export type ExpressPatient = { formID: string; formData: FieldStates; valid?: boolean | null };

/** Identifies a doctor's lab request. `token` identifies the patient's record at this doctor. */
export type LabRequestIDs = { token?: string; uploadid?: string };

/** Creates the fields of a new booking. For a doctor's lab request, the patient's data is already filled in. */
export function createInitialFormData(labRequestIDs: LabRequestIDs = {}): FieldStates {
  const { firstname = '', lastname = '', mobilenumber } = store.getState().Account.details;
  const patientForm = createPatientForm(labRequestIDs);
  return {
    patients: { value: [{ formID: uuid(), formData: patientForm }] },
    location: {},
    dateAndTime: {},
    contactPerson: { value: `${firstname} ${lastname}`.trim() },
    mobileNumber: { value: mobilenumber },
    // The consent to the terms and conditions.
    tnc: { value: false, required: true },
  };
}

function createPatientForm({ token, uploadid }: LabRequestIDs): FieldStates {
  const hasLabRequest = Boolean(token && uploadid);
  const patient = hasLabRequest ? getRecordPatient(token) : undefined;
  return {
    firstName: { value: patient?.names.firstname },
    middleName: { value: patient?.names.middlename, required: false },
    lastName: { value: patient?.names.lastname },
    // The date field doesn't validate its initial value, so set `valid` here.
    dateOfBirth: { value: patient?.birthday, valid: patient?.birthday ? true : undefined },
    sex: { value: patient?.gender },
    labTestsAndRequests: createTestsField(hasLabRequest ? [createLabRequestItem({ token, uploadid })] : []),
  };
}

/** Converts the patients' values to text. If the text differs from an earlier one, a value has changed. */
export function serializePatients({ patients }: FieldStates): string {
  const expressPatients: ExpressPatient[] = patients?.value ?? [];
  const valuesByPatient = expressPatients.map(({ formData }) =>
    Object.values(PatientDetailsFieldNames).map((fieldName) => getComparableValue(formData[fieldName]?.value)),
  );
  return JSON.stringify(valuesByPatient);
}

function getComparableValue(value: unknown) {
  if (!Array.isArray(value)) return value ?? '';
  // Of a list, only compare the number of items. An empty list counts as no value.
  return value.length || '';
}

export type HPExpressOrderPayload = ReturnType<typeof createExpressPayload>;

export function createExpressPayload(form: FieldStates<keyof typeof FieldNames>) {
  const {
    patients,
    location,
    dateAndTime,
    contactPerson,
    mobileNumber,
    street,
    city,
    // The consent isn't part of the order.
    tnc: consentToTerms,
    ...unlistedFields
  } = form;
  // Causes a type error if a new field of the form isn't listed above, so that nobody forgets to send it.
  unlistedFields satisfies NoFields;
  const branch: BranchRecord = location?.value ?? {};
  const startTimeText = dateAndTime?.extraInfo?.timeBlock?.description;
  const appointmentTime = parseDate(`${dateAndTime?.value} ${startTimeText}`, 'YYYY-MM-DD hh:mm A');
  const expressPatients: ExpressPatient[] = patients?.value ?? [];
  return {
    ordertype: 'hpexpress',
    partnercode: VXPartnerCodes.vxhpexpress,
    ...splitName(contactPerson?.value),
    address: { city: formatCity(city?.value), street: street?.value ?? '', buildingname: '', roomnumber: '' },
    mobilenumber: mobileNumber?.formattedNumber,
    selectedBranch: {
      branchName: branch.branchName,
      branchCode: branch.branchCode,
      branchId: branch.id,
      address: branch.address,
      lat: branch.latitude,
      long: branch.longitude,
      officeHours: branch.officeHours,
    },
    timeOfAppointment: convertPhilippineTimeToUTC(appointmentTime).valueOf(),
    prescriptions: [],
    ids: [],
    orderData: expressPatients.map(({ formData }) => createPatientOrder(formData)),
  };
}

function createPatientOrder(patientForm: FieldStates<keyof typeof PatientDetailsFieldNames>) {
  const { firstName, middleName, lastName, sex, dateOfBirth, scID, pwdID, labTestsAndRequests, ...unlistedFields } =
    patientForm;
  // Causes a type error if a new field of the form isn't listed above, so that nobody forgets to send it.
  unlistedFields satisfies NoFields;
  const testsAndRequests: TestItem[] = labTestsAndRequests?.value ?? [];
  const selectedTests = testsAndRequests.filter((item) => item.__itemType === HPETestItemTypes.labTest);
  const labRequests = testsAndRequests.filter((item) => item.__itemType !== HPETestItemTypes.labTest);
  // The form shows `scID` to senior citizens, and `pwdID` to others. Ignore pictures in the hidden field.
  const discountIDField = isSeniorCitizen(dateOfBirth?.value) ? scID : pwdID;
  const discountIDPictures = discountIDField?.value;
  return {
    firstname: firstName?.value,
    middlename: middleName?.value || undefined,
    lastname: lastName?.value,
    gender: sex?.value,
    ids: getUploadIDs(discountIDPictures),
    birthdate: formatBirthdate(dateOfBirth?.value),
    prescriptions: labRequests.map(createLabRequestPayloadWithTests),
    orderData: selectedTests,
    referringDoctors: getReferringDoctors(testsAndRequests),
  };
}

function createLabRequestPayloadWithTests(labRequest: Exclude<TestItem, { __itemType: 'labTest' }>) {
  const requestedTests = getBreakdown(labRequest)?.tests;
  return { ...createLabRequestPayload(labRequest), orderData: requestedTests && excludeRemovedTests(requestedTests) };
}

/** Returns the tests and the doctor that the laboratory has found in a lab request. */
const getBreakdown = (item: TestItem) =>
  item.__itemType === HPETestItemTypes.labRequest ? item.labRequestBreakdown : undefined;

/** Returns the doctors who are named in the patient's lab requests, without duplicates. */
function getReferringDoctors(items: TestItem[]) {
  const doctors = items
    .flatMap((item) => getBreakdown(item) ?? [])
    .map(({ doctorid, doctorname, hpdoctorcode = null }) => ({ doctorid, doctorname, hpdoctorcode }))
    .filter(({ doctorid }) => doctorid);
  const doctorIDs = doctors.map(({ doctorid }) => doctorid);
  const uniqueDoctors = doctors.filter(({ doctorid }, index) => doctorIDs.indexOf(doctorid) === index);
  // The app parses ids as text, but an order must contain numeric ids as numbers.
  return uniqueDoctors.map((doctor) => ({ ...doctor, doctorid: Number(doctor.doctorid) || doctor.doctorid }));
}
