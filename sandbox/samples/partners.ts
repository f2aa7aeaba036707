/*
 * Builds the records of pharmacies, laboratories and insurers, and the lists of pharmacy and
 * laboratory branches. Partners start from the common fields of `createPartner`, and spreads then
 * replace or add what differs; the insurers come from `insurers.ts`. Branches grow from
 * `createBranch` in the same way. Later fields win in a spread, so overrides must stay below it.
 * Some partners share one array of hours, so a change in place would reach them all.
 */
import { insurers } from './insurers.ts';

/** The opening hours on a weekday. 0 is Sunday. */
type DayHours = { dow: number; starttime: string; endtime: string };

/**
 * Starts with Sunday, unlike the list of the same name in `doctors.ts`.
 */
const everyDay = [0, 1, 2, 3, 4, 5, 6];

/**
 * Gives one entry for each weekday, all with the same times. Days with other times need a second
 * call, whose result is spread into the same list.
 */
const createHours = (weekdays: number[], starttime: string, endtime: string): DayHours[] =>
  weekdays.map((weekday) => ({ dow: weekday, starttime, endtime }));

/** Orders within the "sameday" hours arrive today. The "callhours" are the partner's opening hours. */
const createDeliveryHours = (promo_type: 'sameday' | 'callhours', hours: DayHours[]) => ({
  service_type: 'delivery',
  promo_type,
  hours,
});

/**
 * The hours and blocked dates start empty, and the casts give them an element type that a bare
 * `[]` wouldn't have. Insurers keep both empty.
 */
const createPartner = (partnercode: string, partnertype: string, name: string, service_types: string[]) => ({
  partnercode,
  partnertype,
  name,
  profile_url: '',
  service_types,
  service_hours: [] as { service_type: string; promo_type: string; hours: DayHours[] }[],
  blockeddates: [] as string[],
  termsurl: '',
});

/**
 * An order at 16:00 is within the opening hours but too late for delivery on the same day.
 */
const pharmacyHours = [
  createDeliveryHours('sameday', createHours(everyDay, '08:00', '15:00')),
  createDeliveryHours('callhours', createHours(everyDay, '08:00', '20:00')),
];

/**
 * The same-day hours have no entries for the weekend, so an order on Saturday at 10:00 is accepted
 * but doesn't arrive that day.
 */
const storeHours = [
  createDeliveryHours('sameday', createHours([1, 2, 3, 4, 5], '09:00', '14:00')),
  createDeliveryHours('callhours', [
    ...createHours([1, 2, 3, 4, 5], '08:00', '21:00'),
    ...createHours([0, 6], '09:00', '18:00'),
  ]),
];

/**
 * Both kinds of hours are equal, so there is no time at which the laboratory is open but too late
 * for the same day. Sunday has its own call because it ends at noon.
 */
const homeServiceHours = ['sameday', 'callhours'].map((promo_type) => ({
  service_type: 'laboratory',
  promo_type,
  hours: [...createHours([1, 2, 3, 4, 5, 6], '07:00', '16:00'), ...createHours([0], '07:00', '12:00')],
}));

/**
 * Only the member ID is required. Insurers use this one object for visits and for online
 * consultations, so a change affects both.
 */
const healthCardFieldRules = {
  memberid: { required: true, label: 'Member ID' },
  loacode: { required: false, label: 'LOA No.' },
  loafileid: { required: false, label: 'LOA' },
  companyname: { required: false, label: 'Company Name' },
};

/** With `canRequestLOA`, patients can request the insurer's letter of authorisation (LOA) in the app. */
const createInsurer = (partnercode: string, name: string, hmoid: number, canRequestLOA: boolean) => ({
  ...createPartner(partnercode, 'hmo', name, []),
  hmoid,
  requestloa: canRequestLOA,
  verifyloa: true,
  /** An LOA can be requested at most this many days before the appointment. */
  maxappointmentdays: 7,
  /** The insurer responds to a request for an LOA within this number of hours. */
  loaresponseduration: '2',
  contactnumbers: ['(02) 8555 0120'],
  bookingrules: { onsite: healthCardFieldRules, virtual: healthCardFieldRules },
});

/** Pharmacies, laboratories and insurers. */
export const partners = [
  { ...createPartner('didazedizu', 'medicine', 'Tessaline Pharmacy', ['delivery']), service_hours: pharmacyHours },
  { ...createPartner('didazedizu2', 'medicine', 'Tessaline Pharmacy', ['delivery']), service_hours: pharmacyHours },
  { ...createPartner('devudor', 'medicine', 'Devudor', ['delivery', 'pickup']), service_hours: storeHours },
  { ...createPartner('medex_live', 'medicine', 'Med Express', ['delivery']), service_hours: storeHours },
  { ...createPartner('variro', 'diagnostics', 'Ve-Vuvuziziz', ['laboratory']), service_hours: homeServiceHours },
  {
    ...createPartner('vxhomeservicelabs', 'diagnostics', 'Tessaline Home Service', ['laboratory']),
    service_hours: homeServiceHours,
  },
  { ...createPartner('vxhpexpress', 'hpexpress', 'Ve-Vuvuziziz', ['laboratory']), service_hours: homeServiceHours },
  ...insurers.map(({ code, name, hmoid, requestloa }) => createInsurer(code, name, hmoid, requestloa)),
];

/** Creates a branch in the National Capital Region. This region has no provinces, so `province` contains the city. */
const createBranch = (id: number, branchName: string, address: string, city: string) => ({
  id,
  branchName,
  branchCode: `B${String(id).padStart(3, '0')}`,
  address,
  area: city,
  city,
  region: 'National Capital Region (NCR)',
  province: city,
  officeHours: 'Monday to Saturday | 7:00 AM - 4:00 PM\nSunday | 7:00 AM - 12:00 NN',
});

/**
 * These branches list their mobile numbers in an array, while the laboratory branches have a
 * single text in `cellphone`.
 */
export const pharmacyBranches = [
  {
    ...createBranch(1, 'Katipunan', '318 Katipunan Avenue, Quezon City', 'Quezon City'),
    mobilenumbers: ['0917 555 0131'],
  },
  {
    ...createBranch(2, 'Legazpi Village', '101 Legazpi Street, Makati City', 'City Of Makati'),
    mobilenumbers: ['0917 555 0132'],
  },
];

/** The opening hours by weekday. The first day is Monday. */
const laboratoryHours = [...Array(6).fill({ start: '7:00 AM', end: '4:00 PM' }), { start: '7:00 AM', end: '12:00 PM' }];

/**
 * The text in `officeHours` and the days in `schedule` must agree: the text drops its Sunday line,
 * and `slice` drops the seventh day, Sunday. The phone numbers end in the id plus 50 or 60, so
 * branch 13 gets 0163 and 0173. Ids above 39 would make the second one too long.
 */
const createBranchClosedOnSundays = (
  id: number,
  name: string,
  address: string,
  province: string,
  latitude: number,
  longitude: number,
) => ({
  ...createBranch(id, name, address, province),
  officeHours: 'Monday to Saturday | 7:00 AM - 4:00 PM',
  cellphone: `0917 555 01${id + 50}`,
  telNumber: `(02) 8555 01${id + 60}`,
  latitude,
  longitude,
  schedule: laboratoryHours.slice(0, 6),
});

/**
 * The helper uses `province` as the city as well, and sets the capital's region. Branches
 * elsewhere therefore override `region` and `city` after the spread: Antipolo passes "Rizal" as
 * its province and then names its city.
 */
export const laboratoryBranches = [
  {
    ...createBranch(11, 'Timog', '46 Timog Avenue, Quezon City', 'Quezon City'),
    cellphone: '0917 555 0141 / 0917 555 0142',
    telNumber: '(02) 8555 0143',
    latitude: 14.6345,
    longitude: 121.0368,
    schedule: laboratoryHours,
  },
  {
    ...createBranch(12, 'Ayala', '6750 Ayala Avenue, Makati City', 'City Of Makati'),
    cellphone: '0917 555 0144',
    telNumber: '(02) 8555 0145',
    latitude: 14.5519,
    longitude: 121.0244,
    schedule: laboratoryHours,
  },
  createBranchClosedOnSundays(13, 'Kapitolyo', '27 East Capitol Drive, Pasig City', 'City Of Pasig', 14.5712, 121.0603),
  createBranchClosedOnSundays(14, 'Taft', '1520 Taft Avenue, Manila', 'City Of Manila', 14.5747, 120.9887),
  createBranchClosedOnSundays(
    15,
    'Alabang',
    '8 Commerce Avenue, Muntinlupa City',
    'City Of Muntinlupa',
    14.4225,
    121.0312,
  ),
  {
    ...createBranchClosedOnSundays(16, 'Antipolo', '92 Sumulong Highway, Antipolo City', 'Rizal', 14.5995, 121.1713),
    region: 'Region IV-A (CALABARZON)',
    city: 'City Of Antipolo',
  },
  {
    ...createBranchClosedOnSundays(17, 'Fuente', '55 Osmeña Boulevard, Cebu City', 'Cebu', 10.3103, 123.8932),
    region: 'Region VII (Central Visayas)',
    city: 'City Of Cebu',
    // Some branches only have opening hours as a text, in `officeHours`.
    schedule: undefined,
  },
];
