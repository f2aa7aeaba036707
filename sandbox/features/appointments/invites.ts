import type { Hono } from 'hono';

import type { inviteSchema } from '@/modules/appointments/schemas';

import { dayToISO } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';
import type { AppointmentServices } from './appointments.ts';

/** What an invited patient pays for the consultation: the usual fee of the clinic, a fixed fee, or nothing. */
export const inviteFeeTypes = { usualFee: 1, fixedFee: 2, free: 3 };
export const inviteStatuses = { pending: 0, booked: 1, ignored: 2, expired: 3 };

const feeTypes = { newPatient: 1, knownPatient: 2 };

const serviceCharge = 50;

/** A clinic's invitation to book a consultation, with the field names of the back end. */
export type Invite = ReturnType<typeof createInvite>;

type InviteOptions = {
  accountid: string;
  doctor: Doctor;
  clinic: Clinic;
  patient: Person;
  /** The patient's record at the doctor. New patients have none. */
  record?: PatientRecord;
  day: string;
  preferredtime?: string;
  expirydate: string;
  reasonforvisit: string;
  invitefeetype?: number;
  fee?: number;
};

function createInvite(invitetoken: string, options: InviteOptions) {
  const { accountid, doctor, clinic, patient, record, day, expirydate, reasonforvisit } = options;
  const { preferredtime = '', invitefeetype = inviteFeeTypes.usualFee, fee = 0 } = options;
  const displayfees = { fee, servicecharge: fee ? serviceCharge : 0 };
  const feetype = record ? feeTypes.knownPatient : feeTypes.newPatient;
  const feeDetails = { subtotal: fee, service_charge: displayfees.servicecharge, feetype };
  return checkResponseType<typeof inviteSchema, 'accountid'>()({
    invitetoken,
    accountid,
    status: inviteStatuses.pending,
    ignore: false,
    expirydate,
    reasonforvisit,
    invitefeetype,
    displayfees,
    fees: fee ? [feeDetails] : [],
    appointmentdate: dayToISO(day),
    preferredtime,
    virtualconsult: clinic.virtual,
    clinicid: clinic.clinicid,
    clinicname: clinic.name,
    matchtype: record ? 'existing' : 'new',
    patienttoken: record?.token ?? '',
    usertag: doctor.usertag,
    doctorname: doctor.name,
    doctorfirstname: doctor.firstname,
    doctormiddlename: doctor.middlename,
    doctorlastname: doctor.lastname,
    profile_url: doctor.profile_url,
    ...patient,
  });
}

export class InviteStore {
  private readonly invites: Invite[] = [];
  private readonly random = new SeededRandom('invites');

  add(options: InviteOptions): Invite {
    const invite = createInvite(this.random.createId(), options);
    this.invites.push(invite);
    return invite;
  }

  find(inviteToken: string): Invite | undefined {
    return this.invites.find(({ invitetoken }) => inviteToken && invitetoken === inviteToken);
  }

  /** Returns an invitation if the patient can still use it to book this doctor. */
  findUsable(inviteToken: string, doctor: Doctor | undefined, currentTime: number): Invite | undefined {
    const invite = this.find(inviteToken);
    if (!invite || invite.usertag !== doctor?.usertag) return undefined;
    const isPending = withCurrentStatus(invite, currentTime).status === inviteStatuses.pending;
    return isPending ? invite : undefined;
  }

  findByAccount({ id }: { id: string }, currentTime: number): Invite[] {
    const accountInvites = this.invites.filter(({ accountid }) => accountid === id);
    return accountInvites.map((invite) => withCurrentStatus(invite, currentTime));
  }
}

/** Returns the invitation. A pending invitation gets the status "expired" after its expiry date. */
function withCurrentStatus(invite: Invite, currentTime: number): Invite {
  const isExpired = invite.status === inviteStatuses.pending && Date.parse(invite.expirydate) < currentTime;
  return isExpired ? { ...invite, status: inviteStatuses.expired } : invite;
}

export function addInviteRoutes(api: Hono, { inviteStore, getCurrentTime, sessions }: AppointmentServices) {
  api.get('/invites', (context) => {
    const account = sessions.requireAccount(context);
    return context.json({ result: 1, invites: inviteStore.findByAccount(account, getCurrentTime()) });
  });

  api.get('/invites/invitation/:token', (context) => {
    const account = sessions.requireAccount(context);
    const invite = inviteStore.find(context.req.param('token'));
    if (invite?.accountid !== account.id) return context.json({ result: 0 });
    return context.json({ result: 1, ...withCurrentStatus(invite, getCurrentTime()) });
  });

  // Patients can forward the link of an invitation, so this endpoint works for all accounts. The path ends with the
  // doctor's usertag, which can be empty, and the invitation's token.
  api.get('/invites/bookingdetails/:rest{.+}', (context) => {
    sessions.requireAccount(context);
    const [usertag, token = ''] = context.req.param('rest').split('/');
    const invite = inviteStore.find(token);
    const isFromDoctor = !usertag || invite?.usertag === usertag;
    if (!invite || !isFromDoctor) return context.json({ result: 0 });
    return context.json({ result: 1, ...withCurrentStatus(invite, getCurrentTime()) });
  });

  api.on(['POST', 'DELETE'], '/invites/invitation/:token/ignore', (context) => {
    const account = sessions.requireAccount(context);
    const invite = inviteStore.find(context.req.param('token'));
    if (invite?.accountid !== account.id) return context.json({ result: 0 });
    invite.ignore = context.req.method === 'POST';
    return context.json({ result: 1 });
  });
}
