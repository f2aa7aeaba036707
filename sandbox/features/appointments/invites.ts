import type { Hono } from 'hono';

import type { inviteSchema as inviteShape } from '@/modules/appointments/schemas';

import { toInstant } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sessions } from '../accounts/Sessions.ts';
import type { PatientRecord, Person } from '../records/RecordBook.ts';

/** Who sets the price: the clinic's own table, the invitation, or nobody. */
export const inviteFees = { clinic: 1, fixed: 2, free: 3 };
export const inviteStatus = { pending: 0, booked: 1, ignored: 2, expired: 3 };

export type Invite = ReturnType<typeof makeInvite>;

type InviteFacts = {
  accountid: string;
  doctor: Doctor;
  clinic: Clinic;
  patient: Person;
  /** The patient's record at the doctor; none for a new patient. */
  record?: PatientRecord;
  day: string;
  preferredtime?: string;
  expirydate: string;
  reasonforvisit: string;
  invitefeetype?: number;
  fee?: number;
};

function makeInvite(invitetoken: string, { doctor, clinic, patient, record, day, ...facts }: InviteFacts) {
  const {
    accountid,
    preferredtime = '',
    expirydate,
    reasonforvisit,
    invitefeetype = inviteFees.clinic,
    fee = 0,
  } = facts;
  const displayfees = { fee, servicecharge: fee ? 50 : 0 };
  return withKnownFields<typeof inviteShape, 'accountid'>()({
    invitetoken,
    accountid,
    status: inviteStatus.pending,
    ignore: false,
    expirydate,
    reasonforvisit,
    invitefeetype,
    displayfees,
    fees: fee ? [{ subtotal: fee, service_charge: displayfees.servicecharge, feetype: record ? 2 : 1 }] : [],
    appointmentdate: toInstant(day),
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

export class InviteBook {
  private readonly invites: Invite[] = [];
  private readonly random = new SeededRandom('invites');

  add(facts: InviteFacts): Invite {
    const invite = makeInvite(this.random.id(), facts);
    this.invites.push(invite);
    return invite;
  }

  find(token: string): Invite | undefined {
    return this.invites.find(({ invitetoken }) => token && invitetoken === token);
  }

  /** The invitation if it still holds for this doctor. */
  open(token: string, doctor: Doctor | undefined, now: number): Invite | undefined {
    const invite = this.find(token);
    const isOpen = invite && current(invite, now).status === inviteStatus.pending;
    return isOpen && invite.usertag === doctor?.usertag ? invite : undefined;
  }

  /** Those of an account, each with its status of this moment. */
  of({ id }: { id: string }, now: number): Invite[] {
    return this.invites.filter(({ accountid }) => accountid === id).map((invite) => current(invite, now));
  }
}

const current = (invite: Invite, now: number): Invite =>
  invite.status === inviteStatus.pending && Date.parse(invite.expirydate) < now
    ? { ...invite, status: inviteStatus.expired }
    : invite;

/** Doctors' invitations to book. */
export function inviteRoutes(api: Hono, book: InviteBook, sessions: Sessions, now: () => number) {
  api.get('/invites', (call) => call.json({ result: 1, invites: book.of(sessions.require(call), now()) }));

  api.get('/invites/invitation/:token', (call) => {
    const { id } = sessions.require(call);
    const invite = book.find(call.req.param('token'));
    return call.json(invite?.accountid === id ? { result: 1, ...current(invite, now()) } : { result: 0 });
  });

  // An invitation can be handed on as a link; whoever has it sees what it offers.
  // The doctor's tag may be empty.
  api.get('/invites/bookingdetails/:rest{.+}', (call) => {
    sessions.require(call);
    const [tag, token = ''] = call.req.param('rest').split('/');
    const invite = book.find(token);
    const fits = !tag || invite?.usertag === tag;
    return call.json(invite && fits ? { result: 1, ...current(invite, now()) } : { result: 0 });
  });

  api.on(['POST', 'DELETE'], '/invites/invitation/:token/ignore', (call) => {
    const { id } = sessions.require(call);
    const invite = book.find(call.req.param('token'));
    if (invite?.accountid !== id) return call.json({ result: 0 });
    invite.ignore = call.req.method === 'POST';
    return call.json({ result: 1 });
  });
}
