import { installFakeClock } from '@test/clock';

import { store } from '@/core/store/store';
import type { Invite } from '@/modules/appointments/types';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';

import { updatePrefilledReason } from './form/adjustments';
import { type BookingContext, getBookingContext } from './form/bookingContext';
import { formPagesConfigurator, getFormConfiguration } from './form/configuration';
import { createEmptyItems } from './form/items';
import { createPrefilledItems } from './form/prefill';
import { birthdateValidator, createPatientData } from './patient/patientData';
import { generateBookingPayload__Account, generateBookingPayload__Token, generateReservationPayload } from './payloads';
import type { BookingItems, PatientDetails } from './types';

// In the Philippines it is 1:30 am on 1 March, but in UTC it is still 29 February.
beforeEach(() => {
  installFakeClock();
  jest.setSystemTime(Date.parse('2024-02-29T17:30:00Z'));
});

const accountNumber = '+639175550100';
const ana = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1990-05-05', gender: '0', mobilenumber: accountNumber };

function createContext(fields: Partial<BookingContext> = {}): BookingContext {
  const emptyContext = getBookingContext(store.getState(), {});
  return { ...emptyContext, account: { ...emptyContext.account, mobilenumber: accountNumber }, ...fields };
}

type ItemValues = Partial<Record<keyof BookingItems, unknown>>;

function createFormData(values: ItemValues, newPatient: PatientDetails = ana): BookingItems {
  const items = Object.entries(createEmptyItems()).map(([id, item]) => [
    id,
    id in values ? { ...item, value: values[id as keyof BookingItems] } : item,
  ]);
  const formData: BookingItems = Object.fromEntries(items);
  formData.patientProfile.formDataByID = { new: createPatientData(newPatient) };
  return formData;
}

const selectClinicOn = (selectedDate: string) => ({ selectedClinic: 7, selectedDate });

describe('the pages of the form', () => {
  const hmoPartnersObject: Record<string, PartnerRecord> = {
    acceptsLOARequests: { partnercode: 'acceptsLOARequests', requestloa: true, maxappointmentdays: 7 },
    requiresMemberID: {
      partnercode: 'requiresMemberID',
      bookingrules: { virtual: { memberid: { required: true } } },
    },
  };
  const inviteContext = { inviteData: { invitetoken: 'i', matchtype: 'existing', ignore: false } };
  const searchContext = { params: { fromSearch: true } };
  const lastLOADate = { healthCard: 'acceptsLOARequests', clinicVisit: selectClinicOn('2024-03-07') };
  const dateAfterLOARange = { healthCard: 'acceptsLOARequests', clinicVisit: selectClinicOn('2024-03-08') };
  const onlineWithMemberID = { healthCard: 'requiresMemberID', consultType: 'virtualconsult' };
  const visitWithoutMemberID = { healthCard: 'requiresMemberID', consultType: 'clinicvisit' };

  it.each<[string, ItemValues, string, Partial<BookingContext>?]>([
    ['after a doctor search', {}, 'Schedule Profile Verification Payment', searchContext],
    ['for an existing patient', { patientProfile: '1_t' }, 'Schedule Profile Payment', searchContext],
    ['for a new patient with the account’s number', { patientProfile: 'new' }, 'Schedule Profile Payment'],
    ['on the last date with LOA requests', lastLOADate, 'Schedule Profile Health Card'],
    ['on the first date without LOA requests', dateAfterLOARange, 'Schedule Profile Payment'],
    ['if the insurer requires an LOA field', onlineWithMemberID, 'Schedule Profile Health Card'],
    ['if it is only required for the other type', visitWithoutMemberID, 'Schedule Profile Payment'],
    ['for an invited existing patient', { patientProfile: '1_t' }, 'Schedule Payment', inviteContext],
  ])('%s', (...[, values, pageNames, contextFields]) => {
    const sharedData = { hmoPartnersObject, hasKnownPatients: true };
    const configuration = getFormConfiguration(createFormData(values), sharedData, createContext(contextFields));
    const pages = formPagesConfigurator(configuration);
    expect(pages.map(({ name }) => name).join(' ')).toBe(pageNames);
  });
});

describe('prefilled items', () => {
  const patientKeys = ['1_abcd', '2_abc'];
  const prefillFromInvite = (inviteFields: Partial<Invite>, mergedIntoToken?: string) => {
    const inviteData = { invitetoken: 'i', ignore: false, ...inviteFields };
    return createPrefilledItems(createContext({ patientKeys, mergedIntoToken, inviteData }), {});
  };

  it('select only the invited patient, and the date and time of the invitation', () => {
    const appointment = { clinicid: 7, appointmentdate: '2024-03-03T16:00:00Z', preferredtime: '14:30' };
    const formData = prefillFromInvite({ patienttoken: 'abc', ...appointment }) as BookingItems;
    expect(formData.patientProfile.value).toBe('2_abc');
    expect(formData.clinicVisit.extraInfo).toEqual({ preferredTime_0_7: { index: null, value: '02:30 PM' } });
    expect(generateBookingPayload__Token(formData, { invitetoken: 'i' })).toMatchObject({
      bookinginvite: 'i',
      date: '2024-03-03T16:00:00Z',
      preferredtime: '14:30',
      chiefcomplaint: 'Follow-up',
    });
    expect(prefillFromInvite({ patienttoken: 'merged' }, 'abc')?.patientProfile.value).toBe('2_abc');
    for (const unknownToken of ['ab', '', 'new']) {
      expect(prefillFromInvite({ patienttoken: unknownToken })).toBeUndefined();
    }
  });

  it.each([
    [{ consultationtype: ['online'], hospitals: [{ name: 'General' }] }, 'virtualconsult'],
    [{ consultationtype: ['online', 'physical'], hospitals: [{ name: 'General' }] }, 'clinicvisit'],
    [{ consultationtype: ['online', 'physical'] }, undefined],
  ])('contain the consultation type for the search filters %j', (filters, consultType) => {
    const items = createPrefilledItems(createContext({ params: { fromSearch: true }, filters }), {});
    expect(items?.consultType.value).toBe(consultType);
  });

  it('contain the mobile number and the reason of an earlier on-demand booking', () => {
    const bookingDetails = { ...ana, mobilenumber: '+639175550177', reasonforvisit: 'Fever' };
    const items = createPrefilledItems(createContext(), { bookingDetails });
    expect(items).toMatchObject({ mobilenumber: { value: '+639175550177' }, consultReason: { value: 'Fever' } });
  });

  it('contain the complaint from the health assistant only for a patient of the same age', () => {
    const assistantSession = { complaint: 'Chest pain', age: 33 } as BookingContext['assistantSession'];
    const formDataByID = {
      mother: createPatientData(ana),
      child: createPatientData({ ...ana, birthdate: '2018-05-05' }),
    };
    const getReasonAfterSelecting = (patientKey: string, consultReason: string) => {
      const formData = createFormData({ consultReason });
      const patientProfile = { ...formData.patientProfile, value: patientKey, formDataByID };
      return updatePrefilledReason({ ...formData, patientProfile }, { assistantSession }).consultReason.value;
    };
    expect(getReasonAfterSelecting('child', 'Chest pain')).toBe('');
    expect(getReasonAfterSelecting('child', 'Rash')).toBe('Rash');
    expect(getReasonAfterSelecting('mother', '')).toBe('Chest pain');
  });

  it.each([
    ['the same doctor', 'rvillare', 'MAAGAP'],
    ['any doctor', 'pdizon', 'GINHAWA'],
  ])('contain the health card of the last booking with %s', (_, usertag, healthCard) => {
    const lastbookingdetails = {
      cmanalo: { hmo: 'LINGAP' },
      rvillare: { hmo: 'MAAGAP' },
      bayanihn: { hmo: 'GINHAWA' },
    };
    const { Account, ...otherSlices } = store.getState();
    const details = { ...Account.details, lastbookingdetails };
    const context = getBookingContext({ ...otherSlices, Account: { ...Account, details } }, { usertag });
    expect(createPrefilledItems(context, {})?.healthCard.value).toBe(healthCard);
  });
});

describe('the request body', () => {
  const values = { patientProfile: 'new', consultReason: 'Cough', healthCard: '', mobilenumber: '+639175550199' };

  it('contains the details of a new patient who pays directly', () => {
    const formData = createFormData({ ...values, clinicVisit: selectClinicOn('2024-03-01') });
    expect(generateBookingPayload__Account(formData, 'reyes', { hasProfiles: false })).toEqual({
      referrer: 'VEZOD',
      intakesummary: '',
      intakesessionid: '',
      paymentmode: 'direct',
      clinicid: 7,
      chiefcomplaint: 'Cough',
      virtualconsult: false,
      seniorid: '',
      pwdid: '',
      appointmentdate: '03/01/2024',
      usertag: 'reyes',
      matchtype: 'new',
      firstname: 'Ana',
      middlename: '',
      lastname: 'Cruz',
      gender: 0,
      birthdate: '05/05/1990',
      mobilenumber: '+639175550199',
    });
  });

  it.each([
    ['1964-02-28', { seniorid: 'up', pwdid: '' }],
    ['1964-03-02', { seniorid: '', pwdid: 'up' }],
  ])('contains the uploaded ID of a patient born on %s in the correct field', (birthdate, idFields) => {
    const formData = createFormData(values, { birthdate });
    formData.scpwdid2 = { ...formData.scpwdid2, value: [{ uploadid: 'up' }] };
    expect(generateBookingPayload__Token(formData)).toMatchObject(idFields);
  });

  it.each([
    ['ana ', 33, 'She is sad.', 's'],
    ['Ana', 8, '', ''],
    ['Liza', 33, '', ''],
  ])(
    'contains the summary of a conversation about "%s", aged %i, only if she is the patient',
    (firstName, age, intakesummary, intakesessionid) => {
      const assistantSession = { firstName, age, sessionID: 's', intakesummary: 'She is sad.' };
      const payload = generateBookingPayload__Token(createFormData(values), { assistantSession });
      expect(payload).toMatchObject({ intakesummary, intakesessionid });
    },
  );

  it('of an on-demand consultation contains the current date in the Philippines', () => {
    const source = { invitetoken: '', assistantSession: { sessionID: 's' } };
    const payload = generateBookingPayload__Account(createFormData(values), 'reyes', { hasProfiles: true }, source);
    const campaign = { campaignid: 'c', services: [{ serviceid: 'v' }] };
    expect(generateReservationPayload(payload, { jwetoken: 'j', campaigns: [] }, campaign)).toMatchObject({
      referrer: 'VXAPPSEARCHBOT',
      bookinginvite: '',
      appointmentdate: '03/01/2024',
      birthdate: '1990-05-05',
      address: 'On-Demand',
      mobilenumber: accountNumber,
      reservationtoken: 'j',
      serviceid: 'v',
    });
  });
});

it.each([
  ['2024-03-01', {}, true, ''],
  ['2024-03-02', {}, false, 'Invalid date'],
  ['2006-03-05', { min: 18 }, false, 'Doctor only accepts new patients over 18 years old'],
  ['2011-06-01', { max: 12 }, true, 'Doctor only accepts new patients below 12 years old'],
  [undefined, { min: 0, max: 12 }, false, 'Doctor only accepts new patients aged 0 to 12 years old'],
])(
  'validates the birthdate %s with the age restriction %j',
  (birthdate, ageRestriction, valid, validatorErrorMessage) => {
    expect(birthdateValidator(birthdate, ageRestriction)).toEqual({ valid, validatorErrorMessage });
  },
);
