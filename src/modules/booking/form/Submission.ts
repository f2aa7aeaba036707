/*
 * Sends the filled-in booking form and reacts to the answer. `submitFormProc` decides whether a
 * fee check comes first, and `submit` chooses between completing an existing request, reserving a
 * session, verifying the LOA and booking directly. The form's data and loading flags live in the
 * controller's state, which the getters reread on each access, so code after an `await` sees the
 * current form. Booked results lead away from the form with the loading state still on, while
 * errors and insurer responses reset it with `idleState`. The insurer's modal hands control back
 * through `handleLOAResponseModalResult`, which relies on the response type stored before the
 * modal opened.
 */
import { Keyboard } from 'react-native';

import { logCrash } from '@/core/logging/logging';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { openAppointments } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryOnOutage, retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import {
  bookAppointmentByAccount,
  bookAppointmentByToken,
  checkBookingFeesByAccount,
  checkBookingFeesByToken,
} from '@/modules/appointments/booking';
import { submitLOAData, verifyLOA } from '@/modules/appointments/bookingRequestInfo';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { getAllInvites } from '@/modules/appointments/invites';
import {
  BookAppointmentResults,
  BookAppointmentResults__HMO,
  CheckFeesResults,
  LOAResponseTypes,
  LOAVerifyResults,
} from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { HealthCardOptions, PageIDs } from '../constants';
import { isOnline } from '../formData';
import { getSelectedLOAOption, markRejectedField } from '../loa/loaData';
import { type BookingPayload, generateLOAPayload, generateLOAVerificationPayload } from '../payloads';
import { type InsurerResponseParams, paramActionSource, ScreenNames } from '../routeNames';
import { closeSubForm } from '../subForms';
import type { BookingHost } from '../types';
import type { BookingContext } from './bookingContext';
import { createBookingRequest, getPatientToken, getSubmittedData } from './bookingRequest';
import { createOnDemandReservation, sendReservation } from './reservation';

const { SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS, PATIENT_MATCH__ERROR, FAILED, ARCHIVED, HMO__PENDING } =
  BookAppointmentResults;
/**
 * PAYMENT_REQUIRED counts as booked too, so it leads away from the form like SUCCESS. The type
 * `unknown[]` lets `includes` accept a result that may be undefined.
 */
const bookedResults: unknown[] = [SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS];
const insurerResults: unknown[] = Object.values(BookAppointmentResults__HMO);

/** How long to retry fetching the fees or verifying the letter of authorisation (LOA). */
const checkTimeoutMs = 10_000;
/** The HTTP status for a request timeout. Used if there was no response at all. */
const TIMEOUT_STATUS = 408;

/**
 * Reset both flags together. This class turns on only `showLoading` itself, but has to clear
 * `submitting` as well whenever the user stays on the form.
 */
const idleState = { showLoading: false, submitting: false };

/**
 * The empty `catch` lets callers use `void` without causing an unhandled rejection. A failed
 * refresh must not disturb the booking.
 */
const refreshInvites = () => retryOnOutage(getAllInvites).catch(() => {});
const showPersistentSuccess = (message: string) => showSuccess(message, { fallbackToRoot: true });

/**
 * Submits the form. Depending on the form, this books an appointment, reserves an on-demand session, or completes the
 * letter of authorisation (LOA) of an existing booking request.
 */
export class Submission {
  private readonly controller: BookingHost;
  /**
   * A function instead of a value, so that each submission uses the context of that moment and not
   * the one from construction.
   */
  private readonly getContext: () => BookingContext;
  /**
   * A field instead of controller state, because it takes effect immediately. A second press
   * before the next render already sees it.
   */
  private isCheckingFees = false;
  /**
   * Set by `showLOAResponse` and read after the modal returns, to tell a failed verification from
   * the response to a booking.
   */
  private lastLOAResponseType?: InsurerResponseParams['type'];

  constructor(controller: BookingHost, getContext: () => BookingContext) {
    this.controller = controller;
    this.getContext = getContext;
  }

  /** Submits the form. For an invitation, checks first whether the patient has to pay a fee. */
  submitFormProc() {
    // A health card booking skips the fee check, even if it comes from an invitation.
    const { inviteData, formConfiguration } = this.sharedData;
    if (inviteData && !formConfiguration.isHMOBooking) void this.checkFees();
    else this.controller.submitForm();
  }

  /** Sends the request. `__forceLOASubmit` skips the verification of the letter of authorisation (LOA). */
  submit({ __forceLOASubmit = false }) {
    this.showLoading();
    const { canRequestLOA, canVerifyLOA, wantsOnDemandSession } = this.sharedData.formConfiguration;
    // Keep this check first. The booking request already exists here, so the paths below would
    // create a second one.
    if (this.sharedData.consultationDetails) return this.submitDeferredLOA();
    if (wantsOnDemandSession) return this.reserveOnDemandSession();
    const hasLOA = getSelectedLOAOption(this.formData, this.sharedData) === HealthCardOptions.hasLOA;
    // Without `__forceLOASubmit`, a patient who chooses to book after a failed verification would
    // be sent through the same verification again.
    const shouldVerifyLOA = canRequestLOA && canVerifyLOA && hasLOA && !__forceLOASubmit;
    return shouldVerifyLOA ? this.verifyLOAAndBook() : this.book();
  }

  /** Handles the button that the patient has pressed in the modal with the insurer's response. */
  handleLOAResponseModalResult() {
    const { route, navigation } = this.controller.props;
    const { __source, requestID } = route.params;
    // Clear the params once they are read, so that an old modal result isn't handled a second
    // time.
    navigation.setParams({ __source: undefined, requestID: undefined });
    if (__source === paramActionSource.redirect) {
      this.openBookingDetails({ requestid: requestID });
    } else if (this.lastLOAResponseType === LOAResponseTypes.loaverification) {
      this.controller.submitForm({ __forceLOASubmit: true });
    } else {
      // The insurer hasn't issued a letter of authorisation (LOA), so select another way to get it.
      const otherOption = isOnline(this.formData) ? HealthCardOptions.hasLOA : HealthCardOptions.processInPerson;
      // `setValue` returns a setter for the field. If the form or the field isn't there, nothing
      // is selected.
      const selectOption = this.controller._formRef.current?.setValue('data', 'request_Loa');
      selectOption?.(otherOption);
    }
  }

  private get sharedData() {
    return this.controller.state.sharedData;
  }

  /**
   * Goes through `getSubmittedData`, so a health card or LOA that no longer applies is already
   * blank in whatever is sent or checked here.
   */
  private get formData() {
    return getSubmittedData(this.controller.state);
  }

  /**
   * Undefined for a new patient. `openBookingDetails` then falls back to the booking's own token.
   */
  private get patientToken() {
    return getPatientToken(this.formData);
  }

  /**
   * Asks for the fees with the same body that `book` would send. Without fees it submits at once.
   * With fees it moves to the result page, where the patient continues.
   */
  private async checkFees() {
    if (this.isCheckingFees) return;
    const { controller } = this;
    const request = this.createRequest({ crashReasonWithoutPatient: 'cbBailProfile' });
    if (!request) return;
    const { body, patientRecord } = request;
    // Remember the step, because the user can move to another one while the request is running.
    const initialStep = controller.state.currentStep;
    this.showLoading();
    this.isCheckingFees = true;
    const fetchFees = () =>
      patientRecord ? checkBookingFeesByToken(body, patientRecord) : checkBookingFeesByAccount(body);
    // A timeout and a failed request both become `undefined`, so the flag below is reset in either
    // case.
    const response = await retryWithTimeout(fetchFees, checkTimeoutMs).catch(() => undefined);
    this.isCheckingFees = false;

    // If the step has changed, drop the answer. Otherwise it would submit the form or switch pages
    // while the user is doing something else.
    const hasLeftPage = controller.state.currentStep !== initialStep;
    if (hasLeftPage) return controller.setState(idleState);
    if (!response) return this.showErrorSnackbar();
    if (response.result === CheckFeesResults.doesNotRequireFees) return controller.submitForm();
    if (response.result === CheckFeesResults.requiresFees) {
      const { data } = controller.state;
      const consultationDetails = { ...data.consultationDetails, value: response };
      // Store the fees before moving on, because the result page contains the
      // `consultationDetails` field. The loading state ends here, since the user stays in the
      // form.
      controller.setState({ ...idleState, data: { ...data, consultationDetails } });
      // Opens the result page, which shows the fees.
      return controller.onPressDefaults.primary();
    }
    logCrash('form_booking_checkfeesfail')(response, this.getCrashData());
    this.showErrorSnackbar();
    void refreshInvites();
  }

  /**
   * Sends the booking and sorts the result in a fixed order: booked, answered by the insurer, then
   * failed. An existing patient books with their record, a new one with the account.
   */
  private async book() {
    const request = this.createRequest({ crashReasonWithoutPatient: 'bailProfile' });
    if (!request) return;
    const { body, patientRecord } = request;
    const booking = patientRecord ? bookAppointmentByToken(body, patientRecord) : bookAppointmentByAccount(body);
    const response = await booking.catch(() => undefined);
    // Runs before the checks below, so the invitations are refreshed even if the booking failed or
    // the form has been closed.
    if (this.sharedData.inviteData) void refreshInvites();
    if (!this.controller._mounted) return;
    if (!response) return this.showErrorSnackbar();

    const { result, requestid, loacode } = response;
    if (bookedResults.includes(result)) {
      // A health card booking is complete only with member ID, LOA code and file. For example, a
      // body with `hmo` and `memberid` but an empty `loacode` gives true and leads to the
      // appointments list. Without `hmo`, nothing is missing and the booking's details open.
      const isLOAMissing = body.hmo && !(body.memberid && body.loacode && body.loafileid);
      if (!isLOAMissing) {
        // The response comes last, so its values win over those that were sent.
        return this.openBookingDetails({ ...body, ...response }, { isInvite: Boolean(this.sharedData.inviteData) });
      }
      showPersistentSuccess('Your request has been successfully submitted!');
      return this.navigateWhenFocused(() => openAppointments(requestid));
    }
    if (result && insurerResults.includes(result)) {
      // Only a pending request passes on its ID and LOA code to the modal.
      const pendingRequestFields = result === HMO__PENDING ? { requestID: requestid, loacode } : {};
      return this.showLOAResponse({ type: LOAResponseTypes.loarequest, response: result, ...pendingRequestFields });
    }

    const isUnexpectedFailure = result === FAILED || result === PATIENT_MATCH__ERROR;
    const payload = isUnexpectedFailure ? summarizeBody(body) : undefined;
    const patientType = patientRecord ? 'token' : 'new';
    // An existing patient's response without a result is logged as
    // `form_booking_bookfail_UNK_token`.
    this.logFailure(`${result ?? 'UNK'}_${patientType}`, { token: this.patientToken, payload });
    const canChooseOtherPatient = this.sharedData.formConfiguration.mustShowProfilePage;
    // Choosing another patient needs the profile page. `formPagesConfigurator` adds that page only
    // if `mustShowProfilePage` is true, so without this condition the step wouldn't be found.
    if (result === ARCHIVED && patientRecord && canChooseOtherPatient) {
      return this.removeArchivedPatient(patientRecord.token);
    }
    this.controller.setState({ ...idleState, errorObject: { bookingResult: result } });
  }

  /** Removes a patient whose record the clinic has archived, and lets the user choose another patient. */
  private removeArchivedPatient(archivedToken: string) {
    const { controller } = this;
    const { data, steps } = controller.state;
    store.dispatch(ActionCreators.DoctorPatientsList.addMergedToken(archivedToken));
    // Deselect the patient before going back, so that the archived record can't be submitted again
    // from the profile page.
    controller.setState({ ...idleState, data: { ...data, patientProfile: closeSubForm(data.patientProfile) } });
    controller.goToStep(steps.findIndex(({ id }) => id === PageIDs.profile));
    showError('The doctor has archived this profile. Please choose another one.');
  }

  /** Books if the insurer approves the letter of authorisation (LOA). Otherwise, shows the insurer's response. */
  private async verifyLOAAndBook() {
    const body = generateLOAVerificationPayload(this.formData, this.sharedData);
    // If the request fails, its HTTP status becomes the response. The modal shows the status and lets the patient book.
    const response = await retryWithTimeout(() => verifyLOA(body), checkTimeoutMs).catch(
      ({ status = TIMEOUT_STATUS }) => status,
    );
    if (!this.controller._mounted) return;
    // The loading state stays on, because `book` continues the same submission.
    if (response === LOAVerifyResults.APPROVED) return this.book();
    this.showLOAResponse({ type: LOAResponseTypes.loaverification, response });
  }

  /** Sends the letter of authorisation (LOA) for a booking request that already exists. */
  private submitDeferredLOA() {
    const { params, account } = this.getContext();
    const existingRequest = params.consultationDetails;
    const patientRecord = account.validTokenObjectsByToken[existingRequest?.token ?? ''];
    const requestID = existingRequest ? getRequestId(existingRequest) : '';
    const requestType = existingRequest?._eventType ?? existingRequest?.matchtype;
    // The error handler is the second argument of `then`, so it reacts only to a failed submission
    // and not to an error in the success handler.
    submitLOAData(requestType, requestID, patientRecord, generateLOAPayload(this.formData)).then(
      () => {
        showPersistentSuccess('You successfully submitted!');
        void this.navigateWhenFocused(() => openAppointments(requestID));
      },
      () => this.showErrorSnackbar(),
    );
  }

  private async reserveOnDemandSession() {
    const { body, errorMessage } = createOnDemandReservation(this.formData, this.sharedData, this.getContext());
    // Without a body nothing is sent. If there is no specific message either, `showErrorSnackbar`
    // uses its default text.
    if (!body) {
      this.logFailure('wantsOnDemandSession');
      return this.showErrorSnackbar(errorMessage);
    }
    const reservation = await sendReservation(body);
    if (!this.controller._mounted) return;
    const { sessionID, errorMessage: rejectionMessage } = reservation;
    // A message without a session is a plain rejection, so the user stays on the form.
    if (rejectionMessage && !sessionID) return this.showErrorSnackbar(rejectionMessage);
    // If the patient already has an active booking, the app opens that booking and shows the message over it.
    if (rejectionMessage) showError(rejectionMessage, { fallbackToRoot: true });
    await this.navigateWhenFocused(() => {
      openAppointments(sessionID);
      navigationRef.navigate('OnDemand/StatusPage', { sessionID });
    });
  }

  /** Creates the booking request. If something is missing, shows an error and returns `undefined`. */
  private createRequest({ crashReasonWithoutPatient }: { crashReasonWithoutPatient: string }) {
    const { formData } = this;
    const hasPatient = Boolean(formData.patientProfile.value);
    const request = hasPatient
      ? createBookingRequest(formData, this.sharedData, this.getContext())
      : { failureReason: crashReasonWithoutPatient };
    // Only failures carry a `failureReason`. Callers can therefore stop silently on `undefined`,
    // as the error has been logged and shown here.
    if (request.failureReason === undefined) return request;
    this.logFailure(request.failureReason, { selectedToken: this.patientToken });
    this.showErrorSnackbar();
    return undefined;
  }

  private showLOAResponse(insurerResponse: Omit<InsurerResponseParams, 'data'>) {
    const { controller, formData } = this;
    const { memberid, loacode } = generateLOAPayload(formData);
    const { navigation, route } = controller.props;
    // Set this before the modal opens, because its button handler depends on it.
    this.lastLOAResponseType = insurerResponse.type;
    // Use the updater form, so that the rejected field is marked in the latest data.
    controller.setState(({ data }) => ({
      ...idleState,
      data: { ...data, loaDetails: markRejectedField(data.loaDetails, insurerResponse) },
    }));
    const modalParams: InsurerResponseParams = {
      ...insurerResponse,
      prevState: { key: route.key, name: route.name },
      data: {
        memberid,
        loacode,
        selectedConsultationType: isOnline(formData) ? 'virtualconsult' : 'clinicvisit',
        selectedHMO: { partnercode: formData.healthCard.value ?? '' },
      },
    };
    void this.navigateWhenFocused(() => navigation.navigate(ScreenNames.LOAResponseModal, modalParams));
  }

  /** Waits until no other screen covers the form, so that the navigation doesn't close an incoming call. */
  private async navigateWhenFocused(navigate: () => void) {
    // False means that the form was closed while waiting, so there is nothing left to navigate
    // from.
    const isFocused = await waitUntilFocusedOrClosed(this.controller.props.route);
    if (isFocused) navigate();
  }

  private openBookingDetails(
    booking: { requestid?: string; token?: string },
    { isInvite }: { isInvite?: boolean } = {},
  ) {
    const params = {
      data: { ...booking, token: this.patientToken ?? booking.token },
      usertag: this.sharedData.usertag,
      __fromSuccessfulBooking: true,
      isInvite,
    };
    // Replaces the form instead of adding a screen, so going back doesn't return to a form that
    // was already submitted.
    dispatchFromRoute(
      this.controller.props.route,
      StackActions.replace('Flow__Appointments/ConsultationDetails', params),
    );
  }

  private showLoading() {
    Keyboard.dismiss();
    // Dismiss the keyboard again once the state is applied, in case it has reopened in the
    // meantime.
    this.controller.setState({ showLoading: true }, Keyboard.dismiss);
  }

  private showErrorSnackbar(message = Language.get('txt633')) {
    // Show the message in the callback, after the loading state has ended.
    this.controller.setState(idleState, () => showError(message));
  }

  private getCrashData = () => ({
    invitetoken: this.sharedData.inviteData?.invitetoken,
    propsUsertag: this.sharedData.usertag,
  });

  private logFailure(reason: string, details?: object) {
    logCrash(`form_booking_bookfail_${reason}`)({ ...this.getCrashData(), ...details });
  }
}

/** Describes a request body for a crash report: lists the names of the filled fields, without the patient's details. */
function summarizeBody(body: BookingPayload) {
  // Zero and false count as filled. For example, `{ clinicid: 5, memberid: '', hmo: null }` is
  // reported as `clinicid`.
  const filledFields = Object.entries(body).filter(([, value]) => value != null && value !== '');
  const fieldNames = filledFields.map(([fieldName]) => fieldName);
  return {
    clinicid: body.clinicid,
    virtualconsult: body.virtualconsult,
    hasChiefComplaint: Boolean(body.chiefcomplaint),
    filled: fieldNames.join(),
  };
}
