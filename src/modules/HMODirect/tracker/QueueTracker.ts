import { ObservableValue } from '@/core/contextStore';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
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

/** A booking request that waits in an insurer's queue until a doctor calls the patient. */
export type QueueRequest = Pick<Appointment, 'firstname' | 'middlename' | 'lastname' | 'usertag'> & {
  /** The last response with the request's status. */
  pqeData?: QueueStatus & { __lastUpdated?: string };
  /** Whether the patient has tried to cancel the request, even if the attempt failed. */
  isCancelRequested?: boolean;
  /** An ended request isn't tracked again, even if an outdated response contains it. */
  hasEnded?: boolean;
};

export type TrackerState = {
  /** The token of the patient's current booking request at each insurer. The key is the insurer's partner code. */
  focusedRequestToken: Record<string, string | null | undefined>;
  /** The patient's booking requests at all insurers, by request token. */
  rtDetails: Record<string, QueueRequest | undefined>;
};

type RequestKey = { partnerCode: string; requestToken: string };

const maxStatusAgeSeconds = 4;
const demoPatientsAhead = 5;

/** The waiting screen closes after the cancellation, so `fallbackToRoot` keeps the message visible. */
const showCancelledMessage = () => showSuccess('You have successfully cancelled the booking', { fallbackToRoot: true });

export function isTakenByDoctor(queueRequest?: QueueRequest): boolean {
  const status = queueRequest?.pqeData?.status;
  return Boolean(status) && status !== 'Pending';
}

/** Checks whether a call is the one that the patient is waiting for in the queue. */
export function isCallForRequest(
  queueRequest: QueueRequest | undefined,
  callToken: string,
  storeState: RootState,
): boolean {
  const { data: recordsByToken, doctors, patients } = storeState.DoctorPatientsList;
  const { doctor: doctorId = '', patient: patientKey = '' } = recordsByToken[callToken] ?? {};
  const isSameDoctor = !!queueRequest?.usertag && queueRequest.usertag === doctors[doctorId]?.usertag;
  if (!isSameDoctor) return false;
  if (isTakenByDoctor(queueRequest)) return true;
  // The call can start before the status of the request changes. So check whether both are for the same patient.
  return isSamePerson(patients[patientKey] ?? {}, queueRequest);
}

export const isCancelled = (queueRequest?: QueueRequest) =>
  Boolean(queueRequest?.isCancelRequested) && !isTakenByDoctor(queueRequest);

const isMember = (partnerCode = '') => Boolean(store.getState().HMODirect.memberships[partnerCode]?.length);

/** Holds the patient's booking requests at all insurers. */
export class QueueTracker {
  readonly state = new ObservableValue<TrackerState>({ focusedRequestToken: {}, rtDetails: {} });
  private readonly runningChecks = new Map<string, Promise<void>>();

  setCurrentRequest(partnerCode: string, requestToken: string | null): void {
    const { value: state } = this.state;
    this.state.set({ ...state, focusedRequestToken: { ...state.focusedRequestToken, [partnerCode]: requestToken } });
  }

  clearCurrentRequest(partnerCode: string): void {
    this.setCurrentRequest(partnerCode, null);
  }

  endRequest({ partnerCode, requestToken }: RequestKey): void {
    this.updateRequest(requestToken, { hasEnded: true });
    const isCurrent = this.state.value.focusedRequestToken[partnerCode] === requestToken;
    if (isCurrent) this.clearCurrentRequest(partnerCode);
  }

  async cancelRequest(requestKey: RequestKey): Promise<void> {
    const { requestToken } = requestKey;
    this.updateRequest(requestToken, { isCancelRequested: true });
    const fetchWasRemoved = async () => {
      const status = await getHMOBookingStatus(requestToken);
      return this.wasRemovedFromQueue(requestToken, status);
    };
    const cancellation = checkOutcomeOnFailure<unknown>(cancelHMOBooking(requestToken), fetchWasRemoved, {
      checkAfter: 'any failure',
    });
    const hasSucceeded = await cancellation.then(
      () => true,
      () => false,
    );
    // A status check during the cancellation can find that the request has ended, and then shows its own message.
    if (this.getRequest(requestToken)?.hasEnded) return;
    if (!hasSucceeded) return showError('Unable to cancel the booking');
    this.endRequest(requestKey);
    showCancelledMessage();
  }

  trackPendingRequests(bookingRequests: Appointment[]): void {
    this.endDemosOfMembers();
    for (const bookingRequest of bookingRequests) {
      const { hmo: partnerCode = '', status, firstname, middlename, lastname, usertag } = bookingRequest;
      const requestToken = getRequestId(bookingRequest);
      const isPending = status === 'Pending';
      if (!requestToken || !isPending || !isMember(partnerCode)) continue;
      if (this.getRequest(requestToken)?.hasEnded) continue;
      this.updateRequest(requestToken, { firstname, middlename, lastname, usertag });
      const hasCurrentRequest = Boolean(this.state.value.focusedRequestToken[partnerCode]);
      if (!hasCurrentRequest) this.setCurrentRequest(partnerCode, requestToken);
    }
  }

  reset(): void {
    this.runningChecks.clear();
    this.state.set({ focusedRequestToken: {}, rtDetails: {} });
  }

  /**
   * Reuses a running check, because a new check would abort it. On a slow connection, repeated checks would then never
   * finish.
   */
  checkStatus(requestKey: RequestKey): Promise<void> {
    const { requestToken } = requestKey;
    const runningCheck = this.runningChecks.get(requestToken);
    if (runningCheck) return runningCheck;
    const newCheck = this.updateStatus(requestKey).finally(() => this.runningChecks.delete(requestToken));
    this.runningChecks.set(requestToken, newCheck);
    return newCheck;
  }

  private async updateStatus(requestKey: RequestKey): Promise<void> {
    const { partnerCode, requestToken } = requestKey;
    const isDemo = requestToken.startsWith(demoPrefix);
    if (isDemo) return this.updateRequest(requestToken, { pqeData: { numpatients: demoPatientsAhead } });
    const lastUpdated = this.getRequest(requestToken)?.pqeData?.__lastUpdated;
    const isDue = utc_isOverXSeconds(lastUpdated, maxStatusAgeSeconds);
    if (!isDue || !isMember(partnerCode)) return;

    const status = await getHMOBookingStatus(requestToken);
    this.saveStatus(requestKey, status);
  }

  private saveStatus(requestKey: RequestKey, status: QueueStatus): void {
    const { requestToken } = requestKey;
    const pqeData = { ...status, __lastUpdated: new Date().toISOString() };
    const previousRequest = this.getRequest(requestToken);
    const wasTaken = isTakenByDoctor(previousRequest);
    const wasRemoved = this.wasRemovedFromQueue(requestToken, status);
    this.updateRequest(requestToken, { pqeData });

    // When a doctor takes a request, the back end creates a patient record. Fetch this record, because the app needs it
    // to receive the doctor's call.
    const isTaken = isTakenByDoctor({ pqeData });
    if (isTaken !== wasTaken) void pollForNewRecord();

    const wasRemovedBeforeTaken = wasRemoved && !wasTaken;
    if (wasRemovedBeforeTaken && !previousRequest?.hasEnded) {
      if (previousRequest?.isCancelRequested) showCancelledMessage();
      else showError('Your request ended before a doctor could take it.');
    }
    if (wasRemoved || isFinalStatus(status.status)) {
      this.endRequest(requestKey);
      return;
    }
    // Fetch the account's booking requests, because they contain the patient's name.
    void getAppointmentRequests().catch(() => {});
  }

  /** At the first check, a new request can still be missing in the queue. If it is missing later, it was removed. */
  private wasRemovedFromQueue(requestToken: string, { result }: QueueStatus): boolean {
    const isMissing = result === -1;
    const hasPreviousStatus = Boolean(this.getRequest(requestToken)?.pqeData);
    return isMissing && hasPreviousStatus;
  }

  /** Insured patients can join the real queue, so they don't need the demo. */
  private endDemosOfMembers(): void {
    for (const [partnerCode, requestToken] of Object.entries(this.state.value.focusedRequestToken)) {
      const isDemo = requestToken?.startsWith(demoPrefix);
      if (isDemo && isMember(partnerCode)) this.clearCurrentRequest(partnerCode);
    }
  }

  private getRequest(requestToken: string): QueueRequest | undefined {
    return this.state.value.rtDetails[requestToken];
  }

  private updateRequest(requestToken: string, changes: QueueRequest): void {
    const { value: state } = this.state;
    const queueRequest = { ...state.rtDetails[requestToken], ...changes };
    this.state.set({ ...state, rtDetails: { ...state.rtDetails, [requestToken]: queueRequest } });
  }
}
