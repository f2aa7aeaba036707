import { collapseSpaces, namesCombinerArgs } from '@/core/text';
import type { NoFields } from '@/modules/forms/types';
import { SpecificTestID__OtherLabTests } from '@/modules/orderDetails/prices/providers';
import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { formatCity } from '@/modules/selectors/cities/formatCity';

import type { TimeBlockChoice } from '../modifiers/timeBlocks';
import { birthdateOf, idsOf, type LabOrderPatient, midnightOf, namesOf, prescriptionOf } from '../orderBodies';
import type { HomeServiceItems } from './pages';
import { claimsDiscount, type PatientItems } from './patients/fields';

type Catalog = Record<string, LabCatalogItem>;

/** Stands for the tests of one lab request. The back end reads both spellings of the VAT field. */
const OtherLabTestsEntry = {
  testId: SpecificTestID__OtherLabTests,
  name: 'Other Lab Tests',
  unitPrice: 0,
  provider: VXPartnerCodes.vxhomeservicelabs,
  remarks: '',
  vatable: true,
  package: null,
  VATable: false,
  PWDDiscountable: false,
  seniorDiscountable: false,
};

const patientsIn = (data: HomeServiceItems) => data.patients?.value ?? [];

export function getContactPersonFromFirstPatient(data: HomeServiceItems) {
  const first = patientsIn(data)[0]?.data;
  // The contact person's field tidies what it is filled with, too.
  const firstname = collapseSpaces(first?.firstname?.value ?? '');
  const lastname = collapseSpaces(first?.lastname?.value ?? '');
  return { firstPatientNameParts: { firstname, lastname }, finalValue: namesCombinerArgs(firstname, lastname) };
}

export type HomeServiceOrderPayload = ReturnType<typeof bookingPayloadOf>;

export function bookingPayloadOf(data: HomeServiceItems, catalog: Catalog) {
  const { contactperson, mobilenumber, street, city, buildingname, preferredDate, ...others } = data;
  const { patients, servicetype, tnc, ...unsent } = others;
  unsent satisfies NoFields;
  const { firstPatientNameParts, finalValue } = getContactPersonFromFirstPatient(data);
  const { timeBlock }: TimeBlockChoice = preferredDate?.extraInfo ?? {};
  return {
    ...(contactperson?.value === finalValue ? firstPatientNameParts : namesOf(contactperson?.value)),
    address: {
      city: formatCity(city?.value),
      street: street?.value ?? '',
      buildingname: buildingname?.value ?? '',
      roomnumber: '',
    },
    mobilenumber: mobilenumber?.formattedNumber,
    partnercode: VXPartnerCodes.vxhomeservicelabs,
    timeOfAppointment: midnightOf(preferredDate?.value ?? '').valueOf(),
    timeslotid: timeBlock?.id,
    timeslotdesc: timeBlock?.description,
    prescriptions: [],
    ids: [],
    orderData: patientsIn(data).map((patient) => orderedFor(patient.data, catalog)),
  };
}

function orderedFor(data: PatientItems, catalog: Catalog): LabOrderPatient<LabCatalogItem | typeof OtherLabTestsEntry> {
  const { testid, labrequests, firstname, lastname, gender, birthdate, isPWD, id, ...unsent } = data;
  unsent satisfies NoFields;
  const testIDs = testid?.value ?? [];
  const requests = labrequests?.value ?? [];
  return {
    firstname: firstname?.value ?? undefined,
    lastname: lastname?.value ?? undefined,
    gender: gender?.value ?? undefined,
    // A picture stays in its field when that is hidden again.
    ids: claimsDiscount(data) ? idsOf(id?.value) : [],
    birthdate: birthdateOf(birthdate?.value),
    prescriptions: requests.map(prescriptionOf),
    orderData: [...testIDs.flatMap((id) => catalog[id] ?? []), ...requests.map(() => OtherLabTestsEntry)],
  };
}
