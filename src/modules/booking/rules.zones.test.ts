import { installFakeClock } from '@test/clock';

import { store } from '@/core/store/store';
import type { Invite } from '@/modules/appointments/types';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';

import { withFittingReason } from './form/adjustments';
import { formPagesConfigurator, getFormConfiguration } from './form/configuration';
import { emptyItems } from './form/items';
import { type Known, knownOf } from './form/known';
import { prefilledItems } from './form/prefill';
import { birthdateValidator, createPatientData } from './patient/patientData';
import { generateBookingPayload__Account, generateBookingPayload__Token, generateReservationPayload } from './payloads';
import type { BookingItems, PatientSource } from './types';

// Half past one at night on 1 March in the Philippines, while UTC still has 29 February.
beforeEach(() => {
  installFakeClock();
  jest.setSystemTime(Date.parse('2024-02-29T17:30:00Z'));
});

const ownNumber = '+639175550100';
const ana = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1990-05-05', gender: '0', mobilenumber: ownNumber };

function known(more: Partial<Known> = {}): Known {
  const nothing = knownOf(store.getState(), {});
  return { ...nothing, account: { ...nothing.account, mobilenumber: ownNumber }, ...more };
}

function answers(values: Partial<Record<keyof BookingItems, unknown>>, patient: PatientSource = ana): BookingItems {
  const items = Object.entries(emptyItems()).map(([id, item]) => [
    id,
    id in values ? { ...item, value: values[id as keyof BookingItems] } : item,
  ]);
  const data: BookingItems = Object.fromEntries(items);
  data.patientProfile.formDataByID = { new: createPatientData(patient) };
  return data;
}

const on = (selectedDate: string) => ({ selectedClinic: 7, selectedDate });

describe('the pages', () => {
  const hmoPartnersObject: Record<string, PartnerRecord> = {
    asks: { partnercode: 'asks', requestloa: true, maxappointmentdays: 7 },
    strict: { partnercode: 'strict', bookingrules: { virtual: { memberid: { required: true } } } },
  };
  const invited = { inviteData: { invitetoken: 'i', matchtype: 'existing', ignore: false } };

  it.each<[string, Parameters<typeof answers>[0], string, Partial<Known>?]>([
    ['from the search', {}, 'Schedule Profile Verification Payment', { params: { fromSearch: true } }],
    ['a known patient', { patientProfile: '1_t' }, 'Schedule Profile Payment', { params: { fromSearch: true } }],
    ['a new one with the account’s number', { patientProfile: 'new' }, 'Schedule Profile Payment'],
    ['the last day to ask on', { healthCard: 'asks', clinicVisit: on('2024-03-07') }, 'Schedule Profile Health Card'],
    ['the day after', { healthCard: 'asks', clinicVisit: on('2024-03-08') }, 'Schedule Profile Payment'],
    ['a rule that holds', { healthCard: 'strict', consultType: 'virtualconsult' }, 'Schedule Profile Health Card'],
    ['one that doesn’t', { healthCard: 'strict', consultType: 'clinicvisit' }, 'Schedule Profile Payment'],
    ['a known patient who is invited', { patientProfile: '1_t' }, 'Schedule Payment', invited],
  ])('%s', (...[, values, names, more]) => {
    const shared = { hmoPartnersObject, hasKnownPatients: true };
    const pages = formPagesConfigurator(getFormConfiguration(answers(values), shared, known(more)));
    expect(pages.map(({ name }) => name).join(' ')).toBe(names);
  });
});

describe('what is filled in beforehand', () => {
  const profileKeys = ['1_abcd', '2_abc'];
  const invitation = (fields: Partial<Invite>, heirToken?: string) =>
    prefilledItems(known({ profileKeys, heirToken, inviteData: { invitetoken: 'i', ignore: false, ...fields } }), {});

  it('books the invited patient and no other, at the invitation’s time', () => {
    const when = { clinicid: 7, appointmentdate: '2024-03-03T16:00:00Z', preferredtime: '14:30' };
    const data = invitation({ patienttoken: 'abc', ...when }) as BookingItems;
    expect(data.patientProfile.value).toBe('2_abc');
    expect(data.clinicVisit.extraInfo).toEqual({ preferredTime_0_7: { index: null, value: '02:30 PM' } });
    expect(generateBookingPayload__Token(data, { invitetoken: 'i' })).toMatchObject({
      bookinginvite: 'i',
      date: '2024-03-03T16:00:00Z',
      preferredtime: '14:30',
      chiefcomplaint: 'Follow-up',
    });
    expect(invitation({ patienttoken: 'merged' }, 'abc')?.patientProfile.value).toBe('2_abc');
    for (const patienttoken of ['ab', '', 'new']) expect(invitation({ patienttoken })).toBeUndefined();
  });

  it.each([
    [{ consultationtype: ['online'], hospitals: [{ name: 'General' }] }, 'virtualconsult'],
    [{ consultationtype: ['online', 'physical'], hospitals: [{ name: 'General' }] }, 'clinicvisit'],
    [{ consultationtype: ['online', 'physical'] }, undefined],
  ])('takes the type from the search %j', (filters, type) => {
    expect(prefilledItems(known({ params: { fromSearch: true }, filters }), {})?.consultType.value).toBe(type);
  });

  it('takes a relative’s own number along to the next doctor who can be consulted now', () => {
    const bookingDetails = { ...ana, mobilenumber: '+639175550177', reasonforvisit: 'Fever' };
    const items = prefilledItems(known(), { bookingDetails });
    expect(items).toMatchObject({ mobilenumber: { value: '+639175550177' }, consultReason: { value: 'Fever' } });
  });

  it('gives what the assistant heard of the mother as no reason to see her child', () => {
    const session = { complaint: 'Chest pain', age: 33 } as Known['session'];
    const formDataByID = {
      mother: createPatientData(ana),
      child: createPatientData({ ...ana, birthdate: '2018-05-05' }),
    };
    const reasonFor = (value: string, consultReason: string) => {
      const data = answers({ consultReason });
      const patientProfile = { ...data.patientProfile, value, formDataByID };
      return withFittingReason({ ...data, patientProfile }, { session }).consultReason.value;
    };
    expect(reasonFor('child', 'Chest pain')).toBe('');
    expect(reasonFor('child', 'Rash')).toBe('Rash');
    expect(reasonFor('mother', '')).toBe('Chest pain');
  });

  it.each([
    ['rvillare', 'MAAGAP'],
    ['pdizon', 'GINHAWA'],
  ])('takes the health card used last with %s, or else at all', (usertag, card) => {
    const lastbookingdetails = {
      cmanalo: { hmo: 'LINGAP' },
      rvillare: { hmo: 'MAAGAP' },
      bayanihn: { hmo: 'GINHAWA' },
    };
    const { Account, ...state } = store.getState();
    const details = { ...Account.details, lastbookingdetails };
    const found = knownOf({ ...state, Account: { ...Account, details } }, { usertag });
    expect(prefilledItems(found, {})?.healthCard.value).toBe(card);
  });
});

describe('the requests', () => {
  const values = { patientProfile: 'new', consultReason: 'Cough', healthCard: '', mobilenumber: '+639175550199' };

  it('of a new patient who pays directly', () => {
    const data = answers({ ...values, clinicVisit: on('2024-03-01') });
    expect(generateBookingPayload__Account(data, 'reyes', { hasProfiles: false })).toEqual({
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
  ])('send the ID of somebody born on %s as what it is', (birthdate, ids) => {
    const data = answers(values, { birthdate });
    data.scpwdid2 = { ...data.scpwdid2, value: [{ uploadid: 'up' }] };
    expect(generateBookingPayload__Token(data)).toMatchObject(ids);
  });

  it.each([
    ['ana ', 33, 'She is sad.', 's'],
    ['Ana', 8, '', ''],
    ['Liza', 33, '', ''],
  ])('tell what the assistant heard about "%s", %i, only if it is she', (firstName, age, intakesummary, sessionid) => {
    const session = { firstName, age, sessionID: 's', intakesummary: 'She is sad.' };
    const request = generateBookingPayload__Token(answers(values), { session });
    expect(request).toMatchObject({ intakesummary, intakesessionid: sessionid });
  });

  it('reserve for the Philippine day', () => {
    const origin = { invitetoken: '', session: { sessionID: 's' } };
    const booking = generateBookingPayload__Account(answers(values), 'reyes', { hasProfiles: true }, origin);
    const campaign = { campaignid: 'c', services: [{ serviceid: 'v' }] };
    expect(generateReservationPayload(booking, { jwetoken: 'j', campaigns: [] }, campaign)).toMatchObject({
      referrer: 'VXAPPSEARCHBOT',
      bookinginvite: '',
      appointmentdate: '03/01/2024',
      birthdate: '1990-05-05',
      address: 'On-Demand',
      mobilenumber: ownNumber,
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
])('a new patient born on %s, with the ages %j', (birthdate, ages, valid, validatorErrorMessage) => {
  expect(birthdateValidator(birthdate, ages)).toEqual({ valid, validatorErrorMessage });
});
