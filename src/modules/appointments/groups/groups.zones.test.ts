import { store } from '@/core/store/store';

import type { Appointment, Invite } from '../types';
import { appointmentClassifier } from './appointmentClassifier';
import { appointmentsMapperV2, type KnownAppointments } from './appointmentsMapperV2';
import { filterAppointments } from './filterAppointments';
import { shouldCallRedirectBackToAppointment } from './insurerDirect';
import { oldAppointmentCancelStatusCompat } from './oldAppointmentCancelStatusCompat';
import { requirementsDocumentsExtractor } from './requirementsDocumentsExtractor';
import { sortByNearestDate } from './sorting';

const minute = 60_000;
/** 23:50 on May 1 in Manila. */
const now = Date.parse('2031-05-01T15:50:00.000Z');
beforeEach(() => jest.spyOn(Date, 'now').mockReturnValue(now));
afterEach(() => jest.restoreAllMocks());

const may1 = '2031-04-30T16:00:00.000Z';
const may2 = '2031-05-01T16:00:00.000Z';
const letter = { hmo: 'card', memberid: '1', loacode: 'A1', loafileurl: 'letter.jpg' };

it.each<[string, Appointment, Parameters<typeof appointmentClassifier>[1], number, string | undefined]>([
  ['queued for today', { status: 'Queued', date: may1 }, 'future', 0, 'now'],
  ['queued for tomorrow', { status: 'Queued', date: may2 }, 'now', 0, 'future'],
  ['queued for what is today by the server', { status: 'Queued', date: may2 }, 'now', 15 * minute, 'now'],
  ['moved away from today', { status: 'Queued', date: may1, movedTo: 'new' }, 'now', 0, 'combined'],
  ['queued for no readable day', { status: 'Queued', date: 'soon' }, 'future', 0, 'now'],
  ['over, today', { status: 'Complete' }, 'now', 0, 'now'],
  ['over, among the later ones', { status: 'Skip' }, 'future', 0, 'future'],
  ['to be paid', { status: 'payment' }, 'pending', 0, 'action_required'],
  ['online, with the whole letter', { status: 'Pending', virtual: true, ...letter }, 'pending', 0, 'pending'],
  [
    'online, without',
    { status: 'Pending', virtualconsult: true, ...letter, loacode: 'na' },
    'pending',
    0,
    'action_required',
  ],
  ['at the clinic, without', { status: 'loapending', hmo: 'card' }, 'pending', 0, 'pending'],
  ['refused by the insurer', { status: 'loareject' }, 'denied', 0, 'declined'],
  ['not to be seen', { status: 'voided' }, 'now', 0, undefined],
  ['without a status', {}, 'now', 0, undefined],
])('groups what is %s', (_, record, kind, delta, group) => {
  expect(appointmentClassifier(record, kind, delta)).toBe(group);
});

const silent = 'Booking cancelled automatically because doctor did not respond.';
const reworded = 'Booking cancelled automatically due to no response from the provider.';

it.each<[Appointment, Appointment]>([
  [{ status: 'reject', reason: 'Patient Cancelled: I am well' }, { status: 'cancelled' }],
  [
    { status: 'Denied', reason: silent },
    { status: 'autocancelled', reason: '' },
  ],
  [
    { status: 'cancelled', reason: silent },
    { status: 'cancelled', reason: reworded },
  ],
  [
    { status: 'Denied', reason: 'Closed' },
    { status: 'Denied', reason: 'Closed' },
  ],
])('reads the older form of a cancellation: %j', (given, expected) => {
  expect(oldAppointmentCancelStatusCompat(given)).toMatchObject(expected);
});

it('counts the documents that a clinic wants', () => {
  const id = { doctype: 'id', required: false, submitted: false };
  const documents = [id, { ...id, required: true, submitted: true }];
  expect(requirementsDocumentsExtractor({ rrid: 'r1', documents })).toEqual({
    id: 2,
    required: 1,
    submitted: 1,
    length: 2,
  });
  expect(requirementsDocumentsExtractor({ documents })).toEqual({});
});

it('leaves out what the patient doesn’t want to see', () => {
  const combined: Appointment[] = [{ token: 'A', status: 'Queued' }, { token: 'A', status: 'Pending' }, { token: 'B' }];
  expect(filterAppointments({ combined })).toBe(combined);
  expect(filterAppointments({ combined }, ['B'], ['Pending'])).toEqual([combined[0]]);
});

it('puts what was refused, cancelled or moved after the rest, the latest first', () => {
  const queued = { status: 'Queued' } as const;
  const records: Appointment[] = [
    { status: 'reject', date: may1 },
    { ...queued, date: 'soon' },
    { status: 'Cancel', date: may2 },
    { ...queued, date: may2 },
    { ...queued, date: may1 },
    { ...queued, date: '2031-05-02T16:00:00.000Z', movedTo: 'new' },
  ];
  expect([...records].sort(sortByNearestDate)).toEqual([4, 3, 1, 5, 2, 0].map((index) => records[index]));
});

describe('all that is known', () => {
  const { DoctorPatientsList, EventsList, Invites } = store.getState();
  const entry = (doctor: string) => ({ patient: 'p', doctor, lastUpdated: '' });
  const doctor = (id: string, status?: string) => {
    return { id, status, name: id, displayname: `Dr. ${id}`, clinics: [], patients: {} };
  };
  const group = (known: Partial<KnownAppointments>) =>
    appointmentsMapperV2({
      records: [{ token: 'A' }, { token: 'B' }, { token: 'C' }],
      DoctorPatientsList: {
        ...DoctorPatientsList,
        data: { A: entry('Cruz'), B: entry('Gone') },
        doctors: { Cruz: doctor('Cruz'), Gone: doctor('Gone', 'deleted') },
        merged: { A: 'then' },
      },
      EventsList,
      Invites,
      ...known,
    });
  const ids = (records: { requestid?: string }[]) => records.map(({ requestid }) => requestid);

  it('comes soonest first, refusals latest first, and once, without doctors who left and records whose details are missing', () => {
    const visit = (requestid: string, starttime?: string): Appointment => ({
      requestid,
      starttime,
      date: may2,
      status: 'Queued',
    });
    const future = {
      A: [
        visit('late', '2031-05-02T03:00:00Z'),
        visit('early', '2031-05-02T01:00:00Z'),
        visit('no hour'),
        visit('moved'),
      ],
      B: [visit('left')],
      C: [visit('unknown')],
    };
    // The lists of open requests are older than that of accepted ones.
    const pending = { A: ['late', 'asked'].map((requestid) => ({ requestid, status: 'Pending' as const })) };
    const newRequests: Appointment[] = [{ requesttoken: 'early', status: 'Pending' }];
    const refusal = (responsedate: string): Appointment => ({
      requestid: responsedate,
      status: 'Denied',
      responsedate,
    });
    const denied = { A: [refusal(may1), refusal(may2)] };
    const moveRequests = { A: [{ visit: { requestid: 'moved' }, request: visit('late') }] };
    const groups = group({ EventsList: { ...EventsList, future, pending, newRequests, denied, moveRequests } });
    expect(ids(groups.future)).toEqual(['no hour', 'early', 'late']);
    expect(ids(groups.combined)).toEqual(['no hour', 'early', 'late', 'asked', 'moved']);
    expect(ids(groups.declined)).toEqual([may2, may1]);
    expect(groups.pending[0]).toMatchObject({
      token: 'A',
      displayname: 'Dr. Cruz',
      merged: 'then',
      _eventType: 'pending',
    });
  });

  it.each<[Appointment['status'], Appointment['status'], object]>([
    ['Queued', 'Queued', { morning: 'now', evening: 'future' }],
    ['Complete', 'Queued', { morning: 'now', evening: 'future' }],
    ['Complete', 'Serving', { morning: 'future', evening: 'now' }],
    ['Complete', 'Complete', { morning: 'future', evening: 'now' }],
    ['Complete', 'Cancel', { morning: 'now' }],
  ])('has the visits of a day for today’s: %s in the morning, and %s where one was moved to the evening', (...row) => {
    const [status, later, shown] = row;
    const morning: Appointment = { requestid: 'morning', status, date: may1, starttime: '2031-05-01T01:00:00Z' };
    const evening: Appointment = { ...morning, requestid: 'evening', status: later, starttime: '2031-05-01T10:00:00Z' };
    const moveRequests = { A: [{ visit: { requestid: 'old' }, request: evening }] };
    const groups = group({ EventsList: { ...EventsList, now: { A: morning }, moveRequests } });
    expect(Object.fromEntries(groups.now.map((visit) => [visit.requestid, visit._eventType]))).toEqual(shown);
  });

  it('has a new patient’s requests, less those to an insurer’s own queue', () => {
    const newRequests: Appointment[] = [
      { requestid: 'asked', status: 'Pending', hmo: 'other' },
      { requestid: 'refused', status: 'reject' },
      { requestid: 'card', status: 'Pending', hmo: 'zirarira' },
      { requestid: 'queue', status: 'Pending', usertag: 'zirarira-test' },
    ];
    const { pending, declined } = group({ EventsList: { ...EventsList, newRequests } });
    expect(ids([...pending, ...declined])).toEqual(['asked', 'refused']);
    expect(declined[0]).toMatchObject({ _eventType: 'newRequests', _computedEventType: 'denied' });
    expect([undefined, 'cruz', 'zirarira-test'].map(shouldCallRedirectBackToAppointment)).toEqual([false, false, true]);
  });

  it('has the invitations that can still be answered', () => {
    const invite = (invitetoken: string, more: Partial<Invite> = {}): Invite => ({
      invitetoken,
      ignore: false,
      expirydate: may2,
      doctorfirstname: 'Ana',
      doctorlastname: 'Cruz ',
      patienttoken: 'A',
      ...more,
    });
    const invites = [
      invite('open'),
      invite('used'),
      invite('sooner', { expirydate: may1 }),
      invite('aside', { ignore: true, status: 2 }),
      invite('expired', { status: 3 }),
    ];
    const voided: Appointment = { status: 'voided', bookinginvite: 'used' };
    const { action_required, ignored } = group({
      EventsList: { ...EventsList, denied: { A: [voided] } },
      Invites: {
        invitesList: invites.map(({ invitetoken }) => invitetoken),
        inviteData: Object.fromEntries(invites.map((each) => [each.invitetoken, each])),
      },
    });
    expect(action_required.map(({ invitetoken }) => invitetoken)).toEqual(['sooner', 'open']);
    expect(action_required[0]).toMatchObject({ token: 'A', doctorname: 'Ana Cruz', status: '__invitetoken' });
    expect(ignored).toMatchObject([{ invitetoken: 'aside' }]);
  });
});
