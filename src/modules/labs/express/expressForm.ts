import { isSeniorCitizen } from '@/core/dates/age';
import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import { uuid } from '@/core/uuid';
import type { FormData } from '@/modules/forms/fieldKit/types';
import type { NoFields } from '@/modules/forms/types';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { formatCity } from '@/modules/selectors/cities/formatCity';

import { birthdateOf, idsOf, namesOf, patientOf, prescriptionOf } from '../orderBodies';
import { type FieldNames, PatientDetailsFieldNames } from './fieldNames';
import { HPETestItemTypes, keptTests, requestItem, type TestItem, testsField } from './testItems';

export type ExpressPatient = { formID: string; formData: FormData; valid?: boolean | null };

/** A new booking: for the patient of a doctor's request, where it begins with one. */
export function firstFormData({ token, uploadid }: { token?: string; uploadid?: string } = {}): FormData {
  const { firstname = '', lastname = '', mobilenumber } = store.getState().Account.details;
  const hasRequest = Boolean(token && uploadid);
  const known = hasRequest ? patientOf(token) : undefined;
  const formData: FormData = {
    firstName: { value: known?.names.firstname },
    middleName: { value: known?.names.middlename, required: false },
    lastName: { value: known?.names.lastname },
    dateOfBirth: { value: known?.birthday, valid: known?.birthday ? true : undefined },
    sex: { value: known?.gender },
    labTestsAndRequests: testsField(hasRequest ? [requestItem({ token, uploadid })] : []),
  };
  return {
    patients: { value: [{ formID: uuid(), formData }] },
    location: {},
    dateAndTime: {},
    contactPerson: { value: `${firstname} ${lastname}`.trim() },
    mobileNumber: { value: mobilenumber },
    tnc: { value: false, required: true },
  };
}

/** What is said of the patients, to tell whether somebody has changed it. Of tests and pictures the number counts. */
export const patientsText = ({ patients }: FormData): string =>
  JSON.stringify(
    ((patients?.value ?? []) as ExpressPatient[]).map(({ formData }) =>
      Object.values(PatientDetailsFieldNames).map((name) => {
        const value = formData[name]?.value ?? '';
        return Array.isArray(value) ? value.length || '' : value;
      }),
    ),
  );

export type HPExpressOrderPayload = ReturnType<typeof expressPayloadOf>;

export function expressPayloadOf(form: FormData<keyof typeof FieldNames>) {
  const { patients, location, dateAndTime, contactPerson, mobileNumber, street, city, tnc, ...unsent } = form;
  unsent satisfies NoFields;
  const { branchName, branchCode, id, address, latitude, longitude, officeHours }: BranchRecord = location?.value ?? {};
  const visit = parseDate(
    `${dateAndTime?.value} ${dateAndTime?.extraInfo?.timeBlock?.description}`,
    'YYYY-MM-DD hh:mm A',
  );
  const entries: ExpressPatient[] = patients?.value ?? [];
  return {
    ordertype: 'hpexpress',
    partnercode: VXPartnerCodes.vxhpexpress,
    ...namesOf(contactPerson?.value),
    address: { city: formatCity(city?.value), street: street?.value ?? '', buildingname: '', roomnumber: '' },
    mobilenumber: mobileNumber?.formattedNumber,
    selectedBranch: { branchName, branchCode, branchId: id, address, lat: latitude, long: longitude, officeHours },
    timeOfAppointment: fromPhilMoment(visit).valueOf(),
    prescriptions: [],
    ids: [],
    orderData: entries.map(({ formData }) => orderedFor(formData)),
  };
}

function orderedFor(patient: FormData<keyof typeof PatientDetailsFieldNames>) {
  const { firstName, middleName, lastName, sex, dateOfBirth, scID, pwdID, labTestsAndRequests, ...unsent } = patient;
  unsent satisfies NoFields;
  const items: TestItem[] = labTestsAndRequests?.value ?? [];
  const files = items.filter((item) => item.__itemType !== HPETestItemTypes.labTest);
  const breakdownOf = (item: TestItem) =>
    item.__itemType === HPETestItemTypes.labRequest ? item.labRequestBreakdown : undefined;
  // A request that the laboratory couldn't read names no doctor.
  const referringDoctors = items
    .flatMap((item) => breakdownOf(item) ?? [])
    .filter(({ doctorid }) => doctorid)
    .filter(({ doctorid }, at, all) => all.findIndex((other) => other.doctorid === doctorid) === at)
    .map(({ doctorid, doctorname, hpdoctorcode = null }) => ({
      // Ids are sent as numbers, those that aren't as they came.
      doctorid: Number(doctorid) || doctorid,
      doctorname,
      hpdoctorcode,
    }));

  return {
    firstname: firstName?.value,
    middlename: middleName?.value || undefined,
    lastname: lastName?.value,
    gender: sex?.value,
    // The field that is hidden may still hold a picture.
    ids: idsOf((isSeniorCitizen(dateOfBirth?.value) ? scID : pwdID)?.value),
    birthdate: birthdateOf(dateOfBirth?.value),
    prescriptions: files.map((file) => {
      const tests = breakdownOf(file)?.tests;
      return { ...prescriptionOf(file), orderData: tests && keptTests(tests) };
    }),
    orderData: items.filter((item) => item.__itemType === HPETestItemTypes.labTest),
    referringDoctors,
  };
}
