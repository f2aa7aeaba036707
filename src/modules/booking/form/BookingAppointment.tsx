import { shallowEqual } from 'react-redux';

import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { checkAndRedirect } from '@/modules/doctors/announcement';
import { showDoctorUnavailableSnackbar } from '@/modules/doctors/booking';
import { BaseForm } from '@/modules/forms/BaseForm';
import type { HostProps, HostState } from '@/modules/forms/host/types';
import { showErrorIfPast } from '@/modules/selectors/date/showErrorIfPast';
import { Language } from '@/texts/Language';

import { ErrorType, PageIDs } from '../constants';
import type { BookingParams } from '../routeNames';
import type { BookingHost, BookingKind, Offer } from '../types';
import { withFittingReason, withNobodyChosen } from './adjustments';
import { buttonsOf } from './buttons';
import { formPagesConfigurator, getFormConfiguration } from './configuration';
import { ErrorScreen } from './ErrorScreen';
import { knownOf } from './known';
import { createOffer } from './offer';
import { ProfileHeader } from './ProfileHeader';
import { prefilledItems } from './prefill';
import { Submission } from './Submission';

/** Books one clinic visit or online consultation, or completes the letter of authorisation of one that is booked. */
export class BookingAppointment extends BaseForm<BookingKind> {
  static subject = ['usertag', 'doctorID', 'invitetoken', 'consultationDetails', 'campaignID'];

  static mapStateToProps(state: RootState, { route }: { route: { params: BookingParams } }) {
    return { doctor: knownOf(state, route.params).doctor };
  }

  private readonly known = () => knownOf(store.getState(), this.context.props.route.params);
  private readonly fetchOffer = createOffer(this.known, () => this.seeAnnouncement(() => !this.isBegun));
  private readonly submission = new Submission(this.context, this.known);

  /** The doctor stands in the header until the form has a title. */
  plainScreenProps: PlainScreenProps = this.known().params.consultationDetails
    ? {}
    : {
        useCardish: true,
        topBarContent: () => (
          <ProfileHeader doctor={this.context.props.doctor} onAnnouncement={() => this.seeAnnouncement()} />
        ),
      };

  buttonSetup = buttonsOf;

  /** A record that doesn't even come when the patient asks for it again keeps nobody from booking. */
  private mayLackPatients = false;

  /** Whether the patient has chosen something: an announcement that comes late doesn't open over that. */
  private isBegun = false;

  async load() {
    const { usertag, params } = this.known();
    if (!usertag && !params.consultationDetails) throw new Error(ErrorType.MissingRequired);
    const offer = await this.fetchOffer(this.mayLackPatients);
    if (offer) return this.begin(offer);
    showDoctorUnavailableSnackbar();
    return void dispatchFrom(this.context.props.route, StackActions.pop());
  }

  errorRender(failure: unknown, retry: () => void) {
    const onRetry = () => {
      this.mayLackPatients = true;
      retry();
    };
    return <ErrorScreen refusal={this.context.state.errorObject} {...{ failure, onRetry }} />;
  }

  componentDidUpdate(host: BookingHost, before: HostProps<BookingKind>, previous: HostState<BookingKind>) {
    if (host.state.ready && host.state.data !== previous.data) {
      // Until the clinics are listed, the form makes choices of its own, as of the only clinic.
      this.isBegun ||= previous.ready && !!previous.data.clinicVisit.value?.listingID;
      this.reconfigure();
      if (previous.ready && host.state.data.patientProfile.value !== previous.data.patientProfile.value) {
        host.setState(({ data }) => ({ data: withFittingReason(data, this.known()) }));
      }
    }
    if (host.page?.id === PageIDs.healthCard) host.setState(buttonsOf);
    const { __source } = host.props.route.params;
    if (__source && __source !== before.route.params.__source) this.submission.followLOAResponse();
  }

  onPressPrimary(host: BookingHost) {
    // The press has taken in what was still being typed, and a new number brings a page with it.
    this.reconfigure();
    const { steps, currentStep, data, sharedData } = host.state;
    const { isLOAUpdate, wantsOnDemandSession } = sharedData.formConfiguration;
    const needsDay = currentStep > 0 && !isLOAUpdate && !wantsOnDemandSession;
    if (needsDay && showErrorIfPast(data.clinicVisit.value?.selectedDate)) return host.goToStep(0);

    const next = steps[currentStep + 1]?.id;
    if (next === PageIDs.result) return this.submission.submitFormProc();
    if (host.page?.id === PageIDs.result) return host.submitForm();

    if (next === PageIDs.verification) host.setState({ showLoading: true });
    if (next === PageIDs.healthCard) {
      this.plainScreenProps = {};
      host.setState({ showLoading: false, title: Language.get('txt436') });
    }
    const { usertag, doctorID } = sharedData;
    const { value: profile } = data.patientProfile;
    host.onPressDefaults.primary({ usertag, doctorID, token: profile, patientType: profile });
  }

  onPressSecondary(host: BookingHost) {
    const { steps, currentStep, sharedData } = host.state;
    const { canRequestLOA, isLOAUpdate } = sharedData.formConfiguration;
    if (host.page?.id === PageIDs.healthCard && !canRequestLOA) {
      if (host._formRef.current?.refRetriever().loaDetails?.current?.validateTargetData()) host.submitForm();
    } else if (isLOAUpdate) {
      // Nothing on the pages before could change a request that is made.
      host.backHandler();
    } else if (steps[currentStep - 1]?.id === PageIDs.verification) {
      // With its number proved, that page would only send the patient on again.
      host.goToStep(currentStep - 2);
    } else host.onPressDefaults.secondary();
  }

  submitForm = (_: BookingHost, extra: { __forceLOASubmit?: boolean }) => this.submission.submit(extra);

  shouldShowExitModal = () => !this.context.state.sharedData?.formConfiguration.isLOAUpdate;

  exitModalConfiguration = () => {
    const { doctor } = this.context.props;
    return { subheading: Language.get('txt409', { strings: [doctor?.lastname || doctor?.name] }) };
  };

  private seeAnnouncement(isWanted?: () => boolean) {
    const { usertag, doctor, params } = this.known();
    if (!usertag || !doctor?.hasAnnouncement || params.isConsultNow) return;
    void checkAndRedirect(usertag, this.context.props.route, isWanted);
  }

  private begin(offer: Offer) {
    const host = this.context;
    const known = this.known();
    const { usertag, doctorID, inviteData, params } = known;
    const facts = {
      ...offer,
      usertag,
      doctorID,
      inviteData,
      hasKnownPatients: known.profileKeys.length > 0 || Boolean(offer.lacksPatients),
      bookingDetails: offer.onDemandSession && known.bookingDetails,
      consultationDetails: params.consultationDetails,
      patientData: params.patientData,
      fromSuccessfulBooking: params.__fromSuccessfulBooking,
      triggerShowLoading: (showLoading: boolean, then?: () => void) => host.setState({ showLoading }, then),
      onPressPrimary: host.onPressPrimary,
      onPressSecondary: host.onPressSecondary,
    };
    const data = prefilledItems(known, facts);
    if (!data) throw new Error(ErrorType.MissingRequired);

    const formConfiguration = getFormConfiguration(data, facts, known);
    const { isLOAUpdate, hasOnDemandSession } = formConfiguration;
    const steps = formPagesConfigurator(formConfiguration);
    const skipsSchedule = hasOnDemandSession && params.isConsultNow;
    return {
      data,
      steps,
      sharedData: { ...facts, formConfiguration },
      currentStep: isLOAUpdate ? steps.length - 1 : Number(Boolean(skipsSchedule)),
      title: isLOAUpdate ? Language.get('txt436') : '',
    };
  }

  private reconfigure() {
    const { data, sharedData, steps } = this.context.state;
    const formConfiguration = getFormConfiguration(data, sharedData, this.known());
    if (shallowEqual(formConfiguration, sharedData.formConfiguration)) return;
    const pages = formPagesConfigurator(formConfiguration);
    const { hasProfiles } = formConfiguration;
    const asksAsBefore = hasProfiles === sharedData.formConfiguration.hasProfiles;
    this.context.setState({
      data: asksAsBefore ? data : withNobodyChosen(data, hasProfiles),
      sharedData: { ...sharedData, formConfiguration },
      steps: JSON.stringify(pages) === JSON.stringify(steps) ? steps : pages,
    });
  }
}
