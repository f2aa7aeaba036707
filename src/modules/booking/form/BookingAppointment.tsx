/*
 * Runs the booking form from loading to submission. `load` turns the doctor's availability into
 * the form's data, its steps and the shared data. From then on, a change of the data recalculates
 * `sharedData.formConfiguration`, and the list of pages follows from this configuration. The
 * button handlers read the same configuration and steps to choose between changing the page,
 * leaving the form and submitting, which `Submission` carries out.
 */
import { shallowEqual } from 'react-redux';

import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { checkAndRedirect } from '@/modules/doctors/announcement';
import { showDoctorUnavailableSnackbar } from '@/modules/doctors/booking';
import { BaseForm } from '@/modules/forms/BaseForm';
import type { FormScreenProps, FormScreenState } from '@/modules/forms/controller/types';
import { showErrorIfPast } from '@/modules/selectors/date/showErrorIfPast';
import { Language } from '@/texts/Language';

import { ErrorType, PageIDs } from '../constants';
import type { BookingParams } from '../routeNames';
import type { BookingFormTypes, BookingHost, DoctorAvailability } from '../types';
import { clearSelectedPatient, updatePrefilledReason } from './adjustments';
import { getBookingContext } from './bookingContext';
import { getButtonSetup } from './buttons';
import { formPagesConfigurator, getFormConfiguration } from './configuration';
import { createAvailabilityFetcher } from './doctorAvailability';
import { ErrorScreen } from './ErrorScreen';
import { ProfileHeader } from './ProfileHeader';
import { createPrefilledItems } from './prefill';
import { Submission } from './Submission';

/**
 * The form that books a clinic visit or an online consultation. For an existing booking request, the form only
 * completes the letter of authorisation (LOA).
 */
export class BookingAppointment extends BaseForm<BookingFormTypes> {
  static restartParams = ['usertag', 'doctorID', 'invitetoken', 'consultationDetails', 'campaignID'];

  static mapStateToProps(state: RootState, { route }: { route: { params: BookingParams } }) {
    return { doctor: getBookingContext(state, route.params).doctor };
  }

  /**
   * Reads the store and the route's parameters again at each call, so a retry or a later update
   * doesn't work with an outdated context. This field must stay above the next ones, because their
   * initialisers already use it.
   */
  private readonly getContext = () => getBookingContext(store.getState(), this.context.props.route.params);
  /**
   * This opening happens without a press, so it must not interrupt the patient. The arrow function
   * reads `hasPatientInput` after the announcement has loaded, so input made during the loading
   * still counts.
   */
  private readonly fetchAvailability = createAvailabilityFetcher(this.getContext, () =>
    this.openAnnouncement({ shouldStillOpen: () => !this.hasPatientInput }),
  );
  private readonly submission = new Submission(this.context, this.getContext);

  /** For an existing booking request (`consultationDetails`), the top bar shows a title instead of the doctor. */
  plainScreenProps: PlainScreenProps = this.getContext().params.consultationDetails
    ? {}
    : {
        useCardish: true,
        topBarContent: () => (
          <ProfileHeader doctor={this.context.props.doctor} onPressAnnouncement={() => this.openAnnouncement()} />
        ),
      };

  buttonSetup = getButtonSetup;

  /**
   * Becomes true with the first retry and stays true, so later loads of this form also pass true
   * to the availability fetcher.
   */
  private canBookWithMissingRecords = false;

  /** If true, the doctor's announcement no longer opens automatically. */
  private hasPatientInput = false;

  /**
   * Has three outcomes: the initial state, an error whose message `ErrorScreen` looks up, or
   * undefined after a snackbar if there is no availability. In the last case the screen is popped,
   * so there is no form left to fill.
   */
  async load() {
    const { usertag, params } = this.getContext();
    if (!usertag && !params.consultationDetails) throw new Error(ErrorType.MissingRequired);
    const availability = await this.fetchAvailability({ canBookWithMissingRecords: this.canBookWithMissingRecords });
    if (availability) return this.createInitialState(availability);
    showDoctorUnavailableSnackbar();
    dispatchFromRoute(this.context.props.route, StackActions.pop());
    return undefined;
  }

  errorRender(loadError: unknown, retry: () => void) {
    const handleRetry = () => {
      // Must be set before `retry`, so that the repeated `load` already sees the new value.
      this.canBookWithMissingRecords = true;
      retry();
    };
    return <ErrorScreen loadError={loadError} bookingError={this.context.state.errorObject} onRetry={handleRetry} />;
  }

  componentDidUpdate(
    controller: BookingHost,
    previousProps: FormScreenProps<BookingFormTypes>,
    previousState: FormScreenState<BookingFormTypes>,
  ) {
    // Compares by reference, so a change must replace the `data` object to be noticed. Updates
    // that only touch other state, such as `showLoading`, are skipped.
    if (controller.state.ready && controller.state.data !== previousState.data) this.handleDataChange(previousState);
    // The buttons of the health card page depend on the patient's input.
    if (controller.page?.id === PageIDs.healthCard) controller.setState(getButtonSetup);
    const { __source } = controller.props.route.params;
    // Reacts once to each new `__source`. Without the comparison, every later update of the form
    // would handle the same result again.
    if (__source && __source !== previousProps.route.params.__source) this.submission.handleLOAResponseModalResult();
  }

  onPressPrimary(controller: BookingHost) {
    // If the patient has just entered a new mobile number, this adds the verification page.
    this.updateConfiguration();
    const { steps, currentStep, data, sharedData } = controller.state;
    const { isLOAUpdate, wantsOnDemandSession } = sharedData.formConfiguration;
    // A date chosen on the first page can pass while the patient fills in the following ones, so
    // it is checked again on later presses. A LOA update and an on-demand session are exempt.
    const needsFutureDate = currentStep > 0 && !isLOAUpdate && !wantsOnDemandSession;
    if (needsFutureDate) {
      const isDatePast = showErrorIfPast(data.clinicVisit.value?.selectedDate);
      if (isDatePast) return controller.goToStep(0);
    }

    // Undefined on the last page. With the pages schedule, profile and result, a press on profile
    // (step 1) finds result as the next page and calls `submitFormProc` instead of the default
    // step change. A press on result (step 2) calls `submitForm`.
    const nextPageID = steps[currentStep + 1]?.id;
    if (nextPageID === PageIDs.result) return this.submission.submitFormProc();
    if (controller.page?.id === PageIDs.result) return controller.submitForm();

    // Show a spinner until the verification page has sent a code.
    if (nextPageID === PageIDs.verification) controller.setState({ showLoading: true });
    if (nextPageID === PageIDs.healthCard) {
      // Removes the doctor from the top bar, so that the title can take its place. Assigning this
      // field doesn't render anything by itself, so it comes before `setState`.
      this.plainScreenProps = {};
      controller.setState({ showLoading: false, title: Language.get('txt436') });
    }
    const { usertag, doctorID } = sharedData;
    const patientKey = data.patientProfile.value;
    const analyticsData = { usertag, doctorID, token: patientKey, patientType: patientKey };
    controller.onPressDefaults.primary(analyticsData);
  }

  onPressSecondary(controller: BookingHost) {
    const { steps, currentStep, sharedData } = controller.state;
    const { canRequestLOA, isLOAUpdate } = sharedData.formConfiguration;
    const hasSubmitLaterButton = controller.page?.id === PageIDs.healthCard && !canRequestLOA;
    if (hasSubmitLaterButton) {
      // The form is reached through refs. If it isn't mounted or its input is invalid, nothing is
      // submitted and the patient stays on the page.
      const loaForm = controller._formRef.current?.refRetriever().loaDetails?.current;
      if (loaForm?.validateTargetData()) controller.submitForm();
      return;
    }
    // Leave the form, because an existing request can't be changed on the previous pages.
    if (isLOAUpdate) return controller.backHandler();

    // False on the first page, where the index is -1. With the pages schedule, profile,
    // verification and healthCard, going back from step 3 leads to step 1.
    const isAfterVerification = steps[currentStep - 1]?.id === PageIDs.verification;
    // The number is already verified, so the verification page would immediately lead back to this page.
    if (isAfterVerification) return controller.goToStep(currentStep - 2);
    controller.onPressDefaults.secondary();
  }

  submitForm = (_: BookingHost, options: { __forceLOASubmit?: boolean }) => this.submission.submit(options);

  /**
   * Also true before the form has loaded, while `sharedData` is undefined.
   */
  shouldShowExitModal = () => !this.context.state.sharedData?.formConfiguration.isLOAUpdate;

  exitModalConfiguration = () => {
    const { doctor } = this.context.props;
    return { subheading: Language.get('txt409', { strings: [doctor?.lastname || doctor?.name] }) };
  };

  /** Loads the doctor's announcement and opens it, unless `shouldStillOpen` returns false after the loading. */
  private openAnnouncement({ shouldStillOpen }: { shouldStillOpen?: () => boolean } = {}) {
    const { usertag, doctor, params } = this.getContext();
    // These conditions also apply to a press on the button in the top bar.
    if (!usertag || !doctor?.hasAnnouncement || params.isConsultNow) return;
    void checkAndRedirect(usertag, this.context.props.route, shouldStillOpen);
  }

  /**
   * The order matters: the prefilled data needs the shared data, the configuration needs both, and
   * the steps need the configuration. `formConfiguration` is therefore added to the shared data
   * only at the end.
   */
  private createInitialState(availability: DoctorAvailability) {
    const controller = this.context;
    const context = this.getContext();
    const { usertag, doctorID, inviteData, params } = context;
    const sharedData = {
      ...availability,
      usertag,
      doctorID,
      inviteData,
      hasKnownPatients: context.patientKeys.length > 0 || Boolean(availability.hasMissingPatients),
      bookingDetails: availability.onDemandSession && context.bookingDetails,
      consultationDetails: params.consultationDetails,
      patientData: params.patientData,
      fromSuccessfulBooking: params.__fromSuccessfulBooking,
      // `onRendered` is the callback of `setState`, so it runs once the new `showLoading` value
      // has been applied.
      triggerShowLoading: (showLoading: boolean, onRendered?: () => void) =>
        controller.setState({ showLoading }, onRendered),
      onPressPrimary: controller.onPressPrimary,
      onPressSecondary: controller.onPressSecondary,
    };
    const data = createPrefilledItems(context, sharedData);
    if (!data) throw new Error(ErrorType.MissingRequired);

    const formConfiguration = getFormConfiguration(data, sharedData, context);
    const { isLOAUpdate, hasOnDemandSession } = formConfiguration;
    const steps = formPagesConfigurator(formConfiguration);
    // With `isConsultNow`, skip the first page, which asks whether the patient wants to consult now or later.
    const firstStep = hasOnDemandSession && params.isConsultNow ? 1 : 0;
    // Only used for a LOA update, which relies on the health card being the last page.
    const healthCardStep = steps.length - 1;
    return {
      data,
      steps,
      sharedData: { ...sharedData, formConfiguration },
      currentStep: isLOAUpdate ? healthCardStep : firstStep,
      title: isLOAUpdate ? Language.get('txt436') : '',
    };
  }

  private handleDataChange(previousState: FormScreenState<BookingFormTypes>) {
    const controller = this.context;
    // Before the clinic list is ready, the form itself changes the data. Only later changes are the patient's input.
    const wasClinicListReady = previousState.ready && Boolean(previousState.data.clinicVisit.value?.listingID);
    this.hasPatientInput ||= wasClinicListReady;
    this.updateConfiguration();
    // When the form has just become ready, there is no earlier patient to compare with.
    if (!previousState.ready) return;
    const hasSamePatient = controller.state.data.patientProfile.value === previousState.data.patientProfile.value;
    // The updater function receives the latest data, including a patient that
    // `updateConfiguration` may just have cleared.
    if (!hasSamePatient) controller.setState(({ data }) => ({ data: updatePrefilledReason(data, this.getContext()) }));
  }

  private updateConfiguration() {
    const { data, sharedData, steps } = this.context.state;
    const previousConfiguration = sharedData.formConfiguration;
    const formConfiguration = getFormConfiguration(data, sharedData, this.getContext());
    // Ends the cycle in which `setState` leads to `componentDidUpdate` and back to this method.
    if (shallowEqual(formConfiguration, previousConfiguration)) return;
    const newSteps = formPagesConfigurator(formConfiguration);
    // Compares the content, because the steps are calculated anew. If it is equal, the old array
    // is kept and its reference doesn't change.
    const hasSameSteps = JSON.stringify(newSteps) === JSON.stringify(steps);
    const hasSameProfiles = formConfiguration.hasProfiles === previousConfiguration.hasProfiles;
    // Data, configuration and steps change in one call, so no render combines new pages with an
    // old configuration. The selected patient is cleared only if `hasProfiles` has changed.
    this.context.setState({
      data: hasSameProfiles ? data : clearSelectedPatient(data, formConfiguration),
      sharedData: { ...sharedData, formConfiguration },
      steps: hasSameSteps ? steps : newSteps,
    });
  }
}
