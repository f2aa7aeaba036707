import { collapseSpaces, namesCombinerArgs } from '@/core/text';
import type { NoFields } from '@/modules/forms/types';
import { SpecificTestID__OtherLabTests } from '@/modules/orderDetails/prices/providers';
import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { formatCity } from '@/modules/selectors/cities/formatCity';

import type { TimeBlockResult } from '../modifiers/timeBlocks';
import {
  createLabRequestPayload,
  formatBirthdate,
  getPhilippineMidnight,
  getUploadIDs,
  type LabOrderPatient,
  splitName,
} from '../orderFields';
import type { HomeServiceItems } from './pages';
import { canGetDiscount, type PatientItems } from './patients/fields';

type Catalog = Record<string, LabCatalogItem>;

/** The order contains this entry for each lab request. */
const labRequestEntry = {
  testId: SpecificTestID__OtherLabTests,
  name: 'Other Lab Tests',
  unitPrice: 0,
  provider: VXPartnerCodes.vxhomeservicelabs,
  remarks: '',
  // `vatable` and `VATable` are two different fields, and the back end needs both.
  vatable: true,
  package: null,
  VATable: false,
  PWDDiscountable: false,
  seniorDiscountable: false,
};

const getPatients = (items: HomeServiceItems) => items.patients?.value ?? [];

/** Returns the name of the first patient, who is the contact person by default. `finalValue` is the full name. */
export function getContactPersonFromFirstPatient(items: HomeServiceItems) {
  const firstPatient = getPatients(items)[0]?.data;
  // The contact person's field collapses spaces. Do the same here, so that `getContactNames` can compare both names.
  const firstname = collapseSpaces(firstPatient?.firstname?.value ?? '');
  const lastname = collapseSpaces(firstPatient?.lastname?.value ?? '');
  return { firstPatientNameParts: { firstname, lastname }, finalValue: namesCombinerArgs(firstname, lastname) };
}

function getContactNames(items: HomeServiceItems) {
  const fullName = items.contactperson?.value;
  const { firstPatientNameParts, finalValue: firstPatientName } = getContactPersonFromFirstPatient(items);
  return fullName === firstPatientName ? firstPatientNameParts : splitName(fullName);
}

export type HomeServiceOrderPayload = ReturnType<typeof createBookingPayload>;

export function createBookingPayload(items: HomeServiceItems, catalog: Catalog) {
  const {
    mobilenumber,
    street,
    city,
    buildingname,
    preferredDate,
    // `getContactNames(items)` and `getPatients(items)` add these two items to the order.
    contactperson,
    patients,
    // These two items aren't part of the order.
    servicetype,
    tnc: consentToTerms,
    ...unlistedItems
  } = items;
  // Causes a type error if a new item of the form isn't listed above, so that nobody forgets to send it.
  unlistedItems satisfies NoFields;

  const { timeBlock }: TimeBlockResult = preferredDate?.extraInfo ?? {};
  return {
    ...getContactNames(items),
    address: {
      city: formatCity(city?.value),
      street: street?.value ?? '',
      buildingname: buildingname?.value ?? '',
      roomnumber: '',
    },
    mobilenumber: mobilenumber?.formattedNumber,
    partnercode: VXPartnerCodes.vxhomeservicelabs,
    timeOfAppointment: getPhilippineMidnight(preferredDate?.value ?? '').valueOf(),
    timeslotid: timeBlock?.id,
    timeslotdesc: timeBlock?.description,
    prescriptions: [],
    ids: [],
    orderData: getPatients(items).map((patient) => createPatientOrder(patient.data, catalog)),
  };
}

type PatientOrder = LabOrderPatient<LabCatalogItem | typeof labRequestEntry>;

function createPatientOrder(patientItems: PatientItems, catalog: Catalog): PatientOrder {
  const {
    testid: testIDsItem,
    labrequests,
    firstname,
    lastname,
    gender,
    birthdate,
    isPWD,
    id: discountIDPictures,
    ...unlistedItems
  } = patientItems;
  // Causes a type error if a new item of the form isn't listed above, so that nobody forgets to send it.
  unlistedItems satisfies NoFields;
  const testIDs = testIDsItem?.value ?? [];
  const selectedTests = testIDs.flatMap((testID) => catalog[testID] ?? []);
  const labRequests = labrequests?.value ?? [];
  // The app doesn't know the tests in a lab request. So the order contains one entry without a price for each lab
  // request.
  const labRequestEntries = labRequests.map(() => labRequestEntry);
  return {
    firstname: firstname?.value ?? undefined,
    lastname: lastname?.value ?? undefined,
    gender: gender?.value ?? undefined,
    // If the patient can't get a discount, the form hides the field for the discount ID. Ignore pictures in that field.
    ids: canGetDiscount(patientItems) ? getUploadIDs(discountIDPictures?.value) : [],
    birthdate: formatBirthdate(birthdate?.value),
    prescriptions: labRequests.map(createLabRequestPayload),
    orderData: [...selectedTests, ...labRequestEntries],
  };
}
