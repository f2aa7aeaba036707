import { Keyboard } from 'react-native';

import { logCrash } from '@/core/logging/logging';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { openAppointments } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { waitForFocus } from '@/core/navigation/waitForFocus';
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
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { getAllInvites } from '@/modules/appointments/invites';
import { submitLOAData, verifyLOA } from '@/modules/appointments/requestInfo';
import {
  BookAppointmentResults,
  BookAppointmentResults__HMO,
  CheckFeesResults,
  LOAResponseTypes,
  LOAVerifyResults,
} from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { isOnline } from '../answers';
import { HealthCardOptions, PageIDs } from '../constants';
import { letterChoiceOf, withRefusalMarked } from '../letter/letterData';
import { type BookingPayload, generateLOAPayload, generateLOAVerificationPayload } from '../payloads';
import { type LOAResponseParams, paramActionSource, ScreenNames } from '../routeNames';
import { withNoneInUse } from '../subForms';
import type { BookingHost } from '../types';
import type { Known } from './known';
import { answersIn, requestOf, tokenIn } from './request';
import { reservationOf, reserveNow } from './reservation';

const { SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS, PATIENT_MATCH__ERROR, FAILED, ARCHIVED } =
  BookAppointmentResults;
const booked: unknown[] = [SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS];
const fromInsurer: unknown[] = Object.values(BookAppointmentResults__HMO);

/** In milliseconds: so long a question before the booking is asked again. */
const patience = 10_000;
/** Stands for an answer that didn't come. */
const timedOut = 408;

const idle = { showLoading: false, submitting: false };

const refreshInvites = () => retryOnOutage(getAllInvites).catch(() => {});
const saySuccess = (message: string) => showSuccess(message, { fallbackToRoot: true });

/** Sends what the form holds, and follows each answer to where it leads. */
export class Submission {
  private readonly host: BookingHost;
  private readonly known: () => Known;
  private isCheckingFees = false;
  /** What the insurer last answered to. */
  private responseType?: LOAResponseParams['type'];

  constructor(host: BookingHost, known: () => Known) {
    this.host = host;
    this.known = known;
  }

  /** An invitation's price is asked for first; any other booking is made, and paid afterwards. */
  submitFormProc() {
    if (this.shared.inviteData && !this.shared.formConfiguration.isHMOBooking) void this.checkFees();
    else this.host.submitForm();
  }

  submit({ __forceLOASubmit = false }) {
    this.wait();
    const { canRequestLOA, canVerifyLOA, wantsOnDemandSession } = this.shared.formConfiguration;
    const bringsLetter = letterChoiceOf(this.answers, this.shared) === HealthCardOptions.hasLOA;
    if (this.shared.consultationDetails) return this.submitDeferredLOA();
    if (wantsOnDemandSession) return this.reserve();
    return canRequestLOA && canVerifyLOA && bringsLetter && !__forceLOASubmit ? this.verifyLetter() : this.book();
  }

  /** Takes what the patient chose after the insurer's answer. */
  followLOAResponse() {
    const { route, navigation } = this.host.props;
    const { __source, requestID } = route.params;
    navigation.setParams({ __source: undefined, requestID: undefined });
    if (__source === paramActionSource.redirect) this.openDetails({ requestid: requestID });
    else if (this.responseType === LOAResponseTypes.loaverification) this.host.submitForm({ __forceLOASubmit: true });
    else {
      const choice = isOnline(this.answers) ? HealthCardOptions.hasLOA : HealthCardOptions.processInPerson;
      this.host._formRef.current?.setValue('data', 'request_Loa')(choice);
    }
  }

  private get shared() {
    return this.host.state.sharedData;
  }

  private get answers() {
    return answersIn(this.host.state);
  }

  private get token() {
    return tokenIn(this.answers);
  }

  private async checkFees() {
    if (this.isCheckingFees) return;
    const { host } = this;
    const request = this.request('cbBailProfile');
    if (!request) return;
    const { body, record } = request;
    const askedOn = host.state.currentStep;
    this.wait();
    this.isCheckingFees = true;
    const ask = () => (record ? checkBookingFeesByToken(body, record) : checkBookingFeesByAccount(body));
    const reply = await retryWithTimeout(ask, patience).catch(() => undefined);
    this.isCheckingFees = false;

    if (host.state.currentStep !== askedOn) host.setState(idle);
    else if (!reply) this.showErrorSnackbar();
    else if (reply.result === CheckFeesResults.doesNotRequireFees) host.submitForm();
    else if (reply.result === CheckFeesResults.requiresFees) {
      const { data } = host.state;
      host.setState({ ...idle, data: { ...data, consultationDetails: { ...data.consultationDetails, value: reply } } });
      host.onPressDefaults.primary();
    } else {
      logCrash('form_booking_checkfeesfail')(reply, this.crashData());
      this.showErrorSnackbar();
      void refreshInvites();
    }
  }

  private async book() {
    const request = this.request('bailProfile');
    if (!request) return;
    const { body, record } = request;
    const booking = record ? bookAppointmentByToken(body, record) : bookAppointmentByAccount(body);
    const reply = await booking.catch(() => undefined);
    if (this.shared.inviteData) void refreshInvites();
    if (!this.host._mounted) return;
    if (!reply) return this.showErrorSnackbar();

    const { result, requestid, loacode } = reply;
    if (booked.includes(result)) {
      if (!body.hmo || (body.memberid && body.loacode && body.loafileid)) {
        return this.openDetails({ ...body, ...reply }, Boolean(this.shared.inviteData));
      }
      saySuccess('Your request has been successfully submitted!');
      return this.goOn(() => openAppointments(requestid));
    }
    if (result && fromInsurer.includes(result)) {
      const pending = result === BookAppointmentResults.HMO__PENDING ? { requestID: requestid, loacode } : {};
      return this.showLOAResponseModal({ type: LOAResponseTypes.loarequest, response: result, ...pending });
    }
    const payload = result === FAILED || result === PATIENT_MATCH__ERROR ? outlineOf(body) : undefined;
    this.logFailure(`${result ?? 'UNK'}_${record ? 'token' : 'new'}`, { token: this.token, payload });
    if (result === ARCHIVED && record && this.shared.formConfiguration.mustShowProfilePage) {
      return this.askForAnotherThan(record.token);
    }
    this.host.setState({ ...idle, errorObject: { bookingResult: result } });
  }

  /** A profile that the clinic has archived is no longer offered. All else that was answered stays. */
  private askForAnotherThan(archived: string) {
    const { host } = this;
    const { data, steps } = host.state;
    store.dispatch(ActionCreators.DoctorPatientsList.addMergedToken(archived));
    host.setState({ ...idle, data: { ...data, patientProfile: withNoneInUse(data.patientProfile) } });
    host.goToStep(steps.findIndex(({ id }) => id === PageIDs.profile));
    showError('The doctor has archived this profile. Please choose another one.');
  }

  private async verifyLetter() {
    const body = generateLOAVerificationPayload(this.answers, this.shared);
    // A check that failed, or took too long, says nothing of the insurer and keeps nobody from booking.
    const response = await retryWithTimeout(() => verifyLOA(body), patience).catch(({ status = timedOut }) => status);
    if (!this.host._mounted) return;
    if (response === LOAVerifyResults.APPROVED) return this.book();
    this.showLOAResponseModal({ type: LOAResponseTypes.loaverification, response });
  }

  private submitDeferredLOA() {
    const { params, account } = this.known();
    const request = params.consultationDetails;
    const record = account.validTokenObjectsByToken[request?.token ?? ''];
    const id = (request && getRequestId(request)) ?? '';
    const kind = request?._eventType ?? request?.matchtype;
    submitLOAData(kind, id, record, generateLOAPayload(this.answers)).then(
      () => {
        saySuccess('You successfully submitted!');
        void this.goOn(() => openAppointments(id));
      },
      () => this.showErrorSnackbar(),
    );
  }

  private async reserve() {
    const body = reservationOf(this.answers, this.shared, this.known());
    if (typeof body === 'string') {
      this.logFailure('wantsOnDemandSession');
      return this.showErrorSnackbar(body);
    }
    const { sessionID, refusal } = await reserveNow(body);
    if (!this.host._mounted) return;
    if (refusal && !sessionID) return this.showErrorSnackbar(refusal);
    if (refusal) showError(refusal, { fallbackToRoot: true });
    if (!(await waitForFocus(this.host.props.route))) return;
    openAppointments(sessionID);
    navigationRef.navigate('OnDemand/StatusPage', { sessionID });
  }

  /** Nothing, and a message, where something is missing. */
  private request(noProfile: string) {
    const { answers } = this;
    const request = answers.patientProfile.value ? requestOf(answers, this.shared, this.known()) : noProfile;
    if (typeof request === 'object') return request;
    this.logFailure(request, { selectedToken: this.token });
    return void this.showErrorSnackbar();
  }

  private showLOAResponseModal(answer: Omit<LOAResponseParams, 'data'>) {
    const { host, answers } = this;
    const { memberid, loacode } = generateLOAPayload(answers);
    const { navigation, route } = host.props;
    this.responseType = answer.type;
    host.setState(({ data }) => ({
      ...idle,
      data: { ...data, loaDetails: withRefusalMarked(data.loaDetails, answer) },
    }));
    const params: LOAResponseParams = {
      ...answer,
      prevState: { key: route.key, name: route.name },
      data: {
        memberid,
        loacode,
        selectedConsultationType: isOnline(answers) ? 'virtualconsult' : 'clinicvisit',
        selectedHMO: { partnercode: answers.healthCard.value ?? '' },
      },
    };
    void this.goOn(() => navigation.navigate(ScreenNames.LOAResponseModal, params));
  }

  /** Neither closes nor covers a call that came in meanwhile. */
  private async goOn(open: () => void) {
    if (await waitForFocus(this.host.props.route)) open();
  }

  private openDetails(booking: { requestid?: string; token?: string }, isInvite?: boolean) {
    const details = {
      data: { ...booking, token: this.token ?? booking.token },
      usertag: this.shared.usertag,
      __fromSuccessfulBooking: true,
      isInvite,
    };
    dispatchFrom(this.host.props.route, StackActions.replace('Flow__Appointments/ConsultationDetails', details));
  }

  private wait() {
    Keyboard.dismiss();
    this.host.setState({ showLoading: true }, Keyboard.dismiss);
  }

  private showErrorSnackbar(message = Language.get('txt633')) {
    this.host.setState(idle, () => showError(message));
  }

  private crashData = () => ({ invitetoken: this.shared.inviteData?.invitetoken, propsUsertag: this.shared.usertag });

  private logFailure(reason: string, more?: object) {
    logCrash(`form_booking_bookfail_${reason}`)({ ...this.crashData(), ...more });
  }
}

/** Of the patient, a crash report only learns which fields were filled. */
const outlineOf = (body: BookingPayload) => ({
  clinicid: body.clinicid,
  virtualconsult: body.virtualconsult,
  hasChiefComplaint: Boolean(body.chiefcomplaint),
  filled: Object.entries(body)
    .flatMap(([name, value]) => (value === '' || value == null ? [] : name))
    .join(),
});
