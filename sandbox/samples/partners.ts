import { insurers } from './insurers.ts';

type Hours = { dow: number; starttime: string; endtime: string };

const everyDay = [0, 1, 2, 3, 4, 5, 6];

/** 0 is Sunday. */
const hours = (days: number[], starttime: string, endtime: string): Hours[] =>
  days.map((dow) => ({ dow, starttime, endtime }));

const delivery = (promo_type: 'sameday' | 'callhours', open: Hours[]) => ({
  service_type: 'delivery',
  promo_type,
  hours: open,
});

const partner = (partnercode: string, partnertype: string, name: string, service_types: string[]) => ({
  partnercode,
  partnertype,
  name,
  profile_url: '',
  service_types,
  service_hours: [] as ReturnType<typeof delivery>[],
  blockeddates: [] as string[],
  termsurl: '',
});

const ownHours = [
  delivery('sameday', hours(everyDay, '08:00', '15:00')),
  delivery('callhours', hours(everyDay, '08:00', '20:00')),
];

const memberRules = {
  memberid: { required: true, label: 'Member ID' },
  loacode: { required: false, label: 'LOA No.' },
  loafileid: { required: false, label: 'LOA' },
  companyname: { required: false, label: 'Company Name' },
};

const healthCard = (partnercode: string, name: string, hmoid: number, requestloa: boolean) => ({
  ...partner(partnercode, 'hmo', name, []),
  hmoid,
  requestloa,
  verifyloa: true,
  maxappointmentdays: 7,
  loaresponseduration: '2 hours',
  contactnumbers: ['(02) 8555 0120'],
  bookingrules: { onsite: memberRules, virtual: memberRules },
});

/** Pharmacies, laboratories and insurers. */
export const partners = [
  { ...partner('didazedizu', 'medicine', 'Tessaline Pharmacy', ['delivery']), service_hours: ownHours },
  { ...partner('didazedizu2', 'medicine', 'Tessaline Pharmacy', ['delivery']), service_hours: ownHours },
  partner('devudor', 'medicine', 'Devudor', ['delivery', 'pickup']),
  partner('medex_live', 'medicine', 'Med Express', ['delivery']),
  partner('variro', 'diagnostics', 'Ve-Vuvuziziz', ['laboratory']),
  partner('vxhomeservicelabs', 'diagnostics', 'Tessaline Home Service', ['laboratory']),
  partner('vxhpexpress', 'hpexpress', 'Ve-Vuvuziziz', ['laboratory']),
  ...insurers.map(({ code, name, hmoid, requestloa }) => healthCard(code, name, hmoid, requestloa)),
];

const branch = (id: number, branchName: string, address: string, province: string) => ({
  id,
  branchName,
  branchCode: `B${String(id).padStart(3, '0')}`,
  address,
  area: province,
  region: 'National Capital Region (NCR)',
  province,
  officeHours: 'Monday to Saturday | 7:00 AM - 4:00 PM\nSunday | 7:00 AM - 12:00 NN',
});

export const pharmacyBranches = [
  {
    ...branch(1, 'Devudor Katipunan', '318 Katipunan Avenue, Quezon City', 'Quezon City'),
    mobilenumbers: ['0917 555 0131'],
  },
  {
    ...branch(2, 'Devudor Legazpi Village', '101 Legazpi Street, Makati City', 'City Of Makati'),
    mobilenumbers: ['0917 555 0132'],
  },
];

/** Monday first. */
const laboratoryHours = [...Array(6).fill({ start: '07:00', end: '16:00' }), { start: '07:00', end: '12:00' }];

export const laboratoryBranches = [
  {
    ...branch(11, 'Timog', '46 Timog Avenue, Quezon City', 'Quezon City'),
    cellphone: '0917 555 0141 / 0917 555 0142',
    telNumber: '(02) 8555 0143',
    latitude: 14.6345,
    longitude: 121.0368,
    schedule: laboratoryHours,
  },
  {
    ...branch(12, 'Ayala', '6750 Ayala Avenue, Makati City', 'City Of Makati'),
    cellphone: '0917 555 0144',
    telNumber: '(02) 8555 0145',
    latitude: 14.5519,
    longitude: 121.0244,
    schedule: laboratoryHours,
  },
];
