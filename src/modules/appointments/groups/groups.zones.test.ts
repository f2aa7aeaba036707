import { store } from '@/core/store/store';

import type { Appointment, Invite } from '../types';
import { appointmentClassifier } from './appointmentClassifier';
import { appointmentsMapperV2, type GroupingInput } from './appointmentsMapperV2';
import { filterAppointments } from './filterAppointments';
import { shouldCallRedirectBackToAppointment } from './insurerDirect';
import { oldAppointmentCancelStatusCompat } from './oldAppointmentCancelStatusCompat';
import { requirementsDocumentsExtractor } from './requirementsDocumentsExtractor';
import { sortByNearestDate } from './sorting';

const oneMinute = 60_000;
/** 23:50 on May 1 in Manila. */
const currentTime = Date.parse('2031-05-01T15:50:00.000Z');
beforeEach(() => jest.spyOn(Date, 'now').mockReturnValue(currentTime));
afterEach(() => jest.restoreAllMocks());

const may1 = '2031-04-30T16:00:00.000Z';
const may2 = '2031-05-01T16:00:00.000Z';
const loa = { hmo: 'card', memberid: '1', loacode: 'A1', loafileurl: 'letter.jpg' };

it.each<[string, Appointment, Parameters<typeof appointmentClassifier>[1], number, string | undefined]>([
  ['queued for today', { status: 'Queued', date: may1 }, 'future', 0, 'now'],
  ['queued for tomorrow', { status: 'Queued', date: may2 }, 'now', 0, 'future'],
  ['queued for today by the server time', { status: 'Queued', date: may2 }, 'now', 15 * oneMinute, 'now'],
  ['moved away from today', { status: 'Queued', date: may1, movedTo: 'new' }, 'now', 0, 'combined'],
  ['queued for an invalid date', { status: 'Queued', date: 'soon' }, 'future', 0, 'now'],
  ['completed, in the list of today', { status: 'Complete' }, 'now', 0, 'now'],
  ['skipped, in the list of upcoming appointments', { status: 'Skip' }, 'future', 0, 'future'],
  ['waiting for payment', { status: 'payment' }, 'pending', 0, 'action_required'],
  ['online, with a complete LOA', { status: 'Pending', virtual: true, ...loa }, 'pending', 0, 'pending'],
  [
    'online, with an incomplete LOA',
    { status: 'Pending', virtualconsult: true, ...loa, loacode: 'na' },
    'pending',
    0,
    'action_required',
  ],
  ['at the clinic, without an LOA', { status: 'loapending', hmo: 'card' }, 'pending', 0, 'pending'],
  ['declined by the insurer', { status: 'loareject' }, 'denied', 0, 'declined'],
  ['voided', { status: 'voided' }, 'now', 0, undefined],
  ['without a status', {}, 'now', 0, undefined],
])('returns the group of an appointment: %s', (_, appointment, listName, serverClockOffset, expectedGroup) => {
  expect(appointmentClassifier(appointment, listName, serverClockOffset)).toBe(expectedGroup);
});

const noResponseReason = 'Booking cancelled automatically because doctor did not respond.';
const newNoResponseReason = 'Booking cancelled automatically due to no response from the provider.';

it.each<[Appointment, Appointment]>([
  [{ status: 'reject', reason: 'Patient Cancelled: I am well' }, { status: 'cancelled' }],
  [
    { status: 'Denied', reason: noResponseReason },
    { status: 'autocancelled', reason: '' },
  ],
  [
    { status: 'cancelled', reason: noResponseReason },
    { status: 'cancelled', reason: newNoResponseReason },
  ],
  [
    { status: 'Denied', reason: 'Closed' },
    { status: 'Denied', reason: 'Closed' },
  ],
])('converts the old format of a cancellation: %j', (appointment, expectedFields) => {
  expect(oldAppointmentCancelStatusCompat(appointment)).toMatchObject(expectedFields);
});

it('counts the documents that the clinic requests', () => {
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

it('excludes appointments by patient record and status', () => {
  const combined: Appointment[] = [{ token: 'A', status: 'Queued' }, { token: 'A', status: 'Pending' }, { token: 'B' }];
  expect(filterAppointments({ combined })).toBe(combined);
  expect(filterAppointments({ combined }, ['B'], ['Pending'])).toEqual([combined[0]]);
});

it('sorts cancelled and moved appointments last, latest first', () => {
  const queued = { status: 'Queued' } as const;
  const appointments: Appointment[] = [
    { status: 'reject', date: may1 },
    { ...queued, date: 'soon' },
    { status: 'Cancel', date: may2 },
    { ...queued, date: may2 },
    { ...queued, date: may1 },
    { ...queued, date: '2031-05-02T16:00:00.000Z', movedTo: 'new' },
  ];
  const expectedOrder = [4, 3, 1, 5, 2, 0].map((index) => appointments[index]);
  expect([...appointments].sort(sortByNearestDate)).toEqual(expectedOrder);
});

describe('appointmentsMapperV2', () => {
  const { DoctorPatientsList, EventsList, Invites } = store.getState();
  const createPatientRecord = (doctor: string) => ({ patient: 'p', doctor, lastUpdated: '' });
  const createDoctor = (id: string, status?: string) => {
    return { id, status, name: id, displayname: `Dr. ${id}`, clinics: [], patients: {} };
  };
  const groupAppointments = (state: Partial<GroupingInput>) =>
    appointmentsMapperV2({
      patientRecords: [{ token: 'A' }, { token: 'B' }, { token: 'C' }],
      DoctorPatientsList: {
        ...DoctorPatientsList,
        data: { A: createPatientRecord('Cruz'), B: createPatientRecord('Deleted') },
        doctors: { Cruz: createDoctor('Cruz'), Deleted: createDoctor('Deleted', 'deleted') },
        merged: { A: 'then' },
      },
      EventsList,
      Invites,
      ...state,
    });
  const getIds = (appointments: Appointment[]) => appointments.map(({ requestid }) => requestid);

  it('sorts and deduplicates appointments, without deleted doctors and unknown patient records', () => {
    const createAppointment = (requestid: string, starttime?: string): Appointment => ({
      requestid,
      starttime,
      date: may2,
      status: 'Queued',
    });
    const future = {
      A: [
        createAppointment('late', '2031-05-02T03:00:00Z'),
        createAppointment('early', '2031-05-02T01:00:00Z'),
        createAppointment('no time'),
        createAppointment('moved'),
      ],
      B: [createAppointment('deleted doctor')],
      C: [createAppointment('unknown record')],
    };
    // These lists are outdated: the requests 'late' and 'early' were accepted in the meantime.
    const pending = { A: ['late', 'requested'].map((requestid) => ({ requestid, status: 'Pending' as const })) };
    const newRequests: Appointment[] = [{ requesttoken: 'early', status: 'Pending' }];
    const createDeclined = (responsedate: string): Appointment => ({
      requestid: responsedate,
      status: 'Denied',
      responsedate,
    });
    const denied = { A: [createDeclined(may1), createDeclined(may2)] };
    const moveRequests = { A: [{ visit: { requestid: 'moved' }, request: createAppointment('late') }] };
    const groups = groupAppointments({
      EventsList: { ...EventsList, future, pending, newRequests, denied, moveRequests },
    });
    expect(getIds(groups.future)).toEqual(['no time', 'early', 'late']);
    expect(getIds(groups.combined)).toEqual(['no time', 'early', 'late', 'requested', 'moved']);
    expect(getIds(groups.declined)).toEqual([may2, may1]);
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
  ])('chooses one of two appointments today as `now`: %s in the morning, %s in the evening', (...testCase) => {
    const [morningStatus, eveningStatus, expected] = testCase;
    const morning: Appointment = {
      requestid: 'morning',
      status: morningStatus,
      date: may1,
      starttime: '2031-05-01T01:00:00Z',
    };
    const evening: Appointment = {
      ...morning,
      requestid: 'evening',
      status: eveningStatus,
      starttime: '2031-05-01T10:00:00Z',
    };
    const moveRequests = { A: [{ visit: { requestid: 'old' }, request: evening }] };
    const groups = groupAppointments({ EventsList: { ...EventsList, now: { A: morning }, moveRequests } });
    expect(Object.fromEntries(groups.now.map(({ requestid, _eventType }) => [requestid, _eventType]))).toEqual(
      expected,
    );
  });

  it('includes the requests of new patients, except those to an insurer’s own doctors', () => {
    const newRequests: Appointment[] = [
      { requestid: 'pending', status: 'Pending', hmo: 'other' },
      { requestid: 'declined', status: 'reject' },
      { requestid: 'card', status: 'Pending', hmo: 'zirarira' },
      { requestid: 'queue', status: 'Pending', usertag: 'zirarira-test' },
    ];
    const { pending, declined } = groupAppointments({ EventsList: { ...EventsList, newRequests } });
    expect(getIds([...pending, ...declined])).toEqual(['pending', 'declined']);
    expect(declined[0]).toMatchObject({ _eventType: 'newRequests', _computedEventType: 'denied' });
    expect([undefined, 'cruz', 'zirarira-test'].map(shouldCallRedirectBackToAppointment)).toEqual([false, false, true]);
  });

  it('includes the invitations that are still open', () => {
    const createInvite = (invitetoken: string, fields: Partial<Invite> = {}): Invite => ({
      invitetoken,
      ignore: false,
      expirydate: may2,
      doctorfirstname: 'Ana',
      doctorlastname: 'Cruz ',
      patienttoken: 'A',
      ...fields,
    });
    const invites = [
      createInvite('open'),
      createInvite('used'),
      createInvite('sooner', { expirydate: may1 }),
      createInvite('ignored', { ignore: true, status: 2 }),
      createInvite('expired', { status: 3 }),
    ];
    const voided: Appointment = { status: 'voided', bookinginvite: 'used' };
    const { action_required, ignored } = groupAppointments({
      EventsList: { ...EventsList, denied: { A: [voided] } },
      Invites: {
        invitesList: invites.map(({ invitetoken }) => invitetoken),
        inviteData: Object.fromEntries(invites.map((invite) => [invite.invitetoken, invite])),
      },
    });
    expect(action_required.map(({ invitetoken }) => invitetoken)).toEqual(['sooner', 'open']);
    expect(action_required[0]).toMatchObject({ token: 'A', doctorname: 'Ana Cruz', status: '__invitetoken' });
    expect(ignored).toMatchObject([{ invitetoken: 'ignored' }]);
  });
});
