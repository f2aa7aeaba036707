import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { sandbox } from '@test/sandbox';

import type { Consultation } from './types';

export const samples: RouteSamples = {
  'Flow__Appointments/ConsultationDetails': ({ records: { own } }) => ({
    usertag: own.usertag,
    data: { token: own.token, status: 'Queued', virtualconsult: true, date: '2031-05-01T16:00:00.000Z' },
  }),
  'Flow__Appointments/BookingInvite': ({ accountid, records }) =>
    sandbox.post<{ invitetoken: string }>(`/accounts/${accountid}/invites/${records.own.token}`, { pesos: 600 }),
  'Flow__Appointments/ConsultationEventTypeNow': ({ records }) => ({ token: records.own.token }),
  'Flow__Appointments/Requirements': () => ({
    requirements: {
      rrid: 'r',
      documents: [{ doctype: 'form', name: 'Health form', required: true, submitted: false }],
    },
    _requirementsInfo: { length: 1, submitted: 0 },
  }),
  'Flow__Calls/Sessions': ({ records }) => ({ token: records.own.token }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__Appointments/ConsultationDetails': {
    // Pass only the ID. Otherwise, the screen could show the consultation without a response.
    async params({ accountid }) {
      const { newPatient } = await sandbox.post<{ newPatient: Consultation }>('/sample-consultations', { accountid });
      return { data: { requesttoken: newPatient.requesttoken } };
    },
  },
  // The button depends on the account's list of invitations, which this screen doesn't fetch.
  'Flow__Appointments/BookingInvite': { temporaryTexts: /^Ignore Invitation$/ },
};
