import { ObservableValue } from '@/core/contextStore';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { pollForNewRecord } from '@/modules/accounts/details';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { isFinalStatus } from '@/modules/appointments/groups/stages';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import type { Appointment } from '@/modules/appointments/types';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';

import { demoPrefix } from '../constants';
import type { QueueStatus } from '../schemas';
import { cancelHMOBooking, getHMOBookingStatus } from '../service';

export type RequestRecord = Pick<Appointment, 'firstname' | 'middlename' | 'lastname' | 'usertag'> & {
  pqeData?: QueueStatus & { __lastUpdated?: string };
  /** The patient has asked to cancel it. Its end then counts as that, even where the answer to it was lost. */
  isUnwanted?: boolean;
  /** Whatever an older list says of it, it is never followed again. */
  hasEnded?: boolean;
};

export type Tracked = {
  /** The request that is followed, by partner code. */
  focusedRequestToken: Record<string, string | null | undefined>;
  rtDetails: Record<string, RequestRecord | undefined>;
};

type Request = { partnerCode: string; requestToken: string };

const freshSeconds = 4;

/** Its screen closes with the request. */
const tellCancelled = () => showSuccess('You have successfully cancelled the booking', { fallbackToRoot: true });

export const isTaken = (record?: RequestRecord) =>
  Boolean(record?.pqeData?.status) && record?.pqeData?.status !== 'Pending';

/** Whether a call is the one that the request waits for. The doctor may ring before the queue tells that it was taken. */
export const isCallFor =
  (record?: RequestRecord) =>
  (token: string, { DoctorPatientsList: { data, doctors, patients } }: RootState): boolean => {
    const { doctor = '', patient = '' } = data[token] ?? {};
    const isWithDoctor = !!record?.usertag && record.usertag === doctors[doctor]?.usertag;
    return isWithDoctor && (isTaken(record) || isSamePerson(patients[patient] ?? {}, record));
  };

export const wasCancelled = (record?: RequestRecord) => Boolean(record?.isUnwanted) && !isTaken(record);

const isMemberOf = (partnerCode = '') => Boolean(store.getState().HMODirect.memberships[partnerCode]?.length);

/** Knows, for each insurer, the one request that the patient waits on. The screens that show it ask for the checks. */
export class Tracker {
  readonly state = new ObservableValue<Tracked>({ focusedRequestToken: {}, rtDetails: {} });
  private readonly checks = new Map<string, Promise<void>>();

  focus(partnerCode: string, requestToken: string | null): void {
    const { value } = this.state;
    this.state.set({ ...value, focusedRequestToken: { ...value.focusedRequestToken, [partnerCode]: requestToken } });
  }

  end({ partnerCode, requestToken }: Request): void {
    this.note(requestToken, { hasEnded: true });
    if (this.state.value.focusedRequestToken[partnerCode] === requestToken) this.focus(partnerCode, null);
  }

  async cancel(request: Request): Promise<void> {
    const { requestToken } = request;
    this.note(requestToken, { isUnwanted: true });
    const isGone = async () => this.isGone(requestToken, await getHMOBookingStatus(requestToken));
    const cancelled = verifyOnFailure<unknown>(cancelHMOBooking(requestToken), isGone, 'any failure');
    const isCancelled = await cancelled.then(Boolean, () => false);
    if (this.recordOf(requestToken)?.hasEnded) return;
    if (!isCancelled) return showError('Unable to cancel the booking');
    this.end(request);
    tellCancelled();
  }

  /** Takes up the account's waiting requests: of each insurer the first, unless one is followed already. */
  adopt(requests: Appointment[]): void {
    // Who has become a member has no use for a place in the demo.
    for (const [partnerCode, token] of Object.entries(this.state.value.focusedRequestToken))
      if (token?.startsWith(demoPrefix) && isMemberOf(partnerCode)) this.focus(partnerCode, null);
    for (const request of requests) {
      const { hmo = '', status, firstname, middlename, lastname, usertag } = request;
      const token = getRequestId(request);
      if (!token || status !== 'Pending' || !isMemberOf(hmo) || this.recordOf(token)?.hasEnded) continue;
      this.note(token, { firstname, middlename, lastname, usertag });
      if (!this.state.value.focusedRequestToken[hmo]) this.focus(hmo, token);
    }
  }

  forget(): void {
    this.checks.clear();
    this.state.set({ focusedRequestToken: {}, rtDetails: {} });
  }

  /** A check joins one that is under way. On a slow line each would else take the last one's place, and none ever end. */
  check(request: Request): Promise<void> {
    const { requestToken } = request;
    const check = this.checks.get(requestToken) ?? this.ask(request).finally(() => this.checks.delete(requestToken));
    this.checks.set(requestToken, check);
    return check;
  }

  /** How the request stands, unless that has just been answered. */
  private async ask(request: Request): Promise<void> {
    const { partnerCode, requestToken } = request;
    if (requestToken.startsWith(demoPrefix)) return this.note(requestToken, { pqeData: { numpatients: 5 } });
    const isDue = utc_isOverXSeconds(this.recordOf(requestToken)?.pqeData?.__lastUpdated, freshSeconds);
    if (!isDue || !isMemberOf(partnerCode)) return;

    const reply = await getHMOBookingStatus(requestToken);
    const pqeData = { ...reply, __lastUpdated: new Date().toISOString() };
    const before = this.recordOf(requestToken);
    const wasTaken = isTaken(before);
    const isGone = this.isGone(requestToken, reply);
    this.note(requestToken, { pqeData });
    // A doctor who takes a request makes a patient record for it.
    if (isTaken({ pqeData }) !== wasTaken) void pollForNewRecord();
    if (isGone && !wasTaken && !before?.hasEnded) {
      if (before?.isUnwanted) tellCancelled();
      else showError('Your request ended before a doctor could take it.');
    }
    if (isGone || isFinalStatus(reply.status)) this.end(request);
    else void getAppointmentRequests().catch(() => {});
  }

  /** The queue may not know a new place at the first look. */
  private isGone(requestToken: string, { result }: QueueStatus): boolean {
    return result === -1 && Boolean(this.recordOf(requestToken)?.pqeData);
  }

  private recordOf(token: string) {
    return this.state.value.rtDetails[token];
  }

  private note(token: string, change: RequestRecord) {
    const { value } = this.state;
    this.state.set({ ...value, rtDetails: { ...value.rtDetails, [token]: { ...value.rtDetails[token], ...change } } });
  }
}
