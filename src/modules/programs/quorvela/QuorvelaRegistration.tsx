/*
 * Runs the registration form in two modes, chosen by the route parameter `preregister`. `load`
 * first asks the back end what it knows about the patient, and then either replaces the form with
 * another screen or returns the pages and the prefilled items. `submitForm` builds one request
 * from the items and hands it to `preRegister`, which ends on the thank-you page, or to
 * `registerProfile`, which ends on a web page or an alert. `profileid` is shared by `load` and all
 * attempts to submit.
 */
import type { NavigationAction } from '@react-navigation/native';

import { settings } from '@/core/config';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { retryOnOutage } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { isSecureURL } from '@/core/urls';
import { BaseForm } from '@/modules/forms/BaseForm';
import { createProfile, getProfiles } from '@/modules/profiles/service';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { createWebPageParams } from '../createWebPageParams';
import { getPersonalDetails } from '../personalItems';
import { ProgramsService } from '../service';
import type { Registration } from '../types';
import { getConditionCodes } from './conditions';
import { createFormItems, createThankYouItems, formatBirthdate, type QuorvelaFormItems, steps } from './pages';

const programcode = 'quorvela';
/**
 * The position of the page "Thank you!" in `steps`. It must change if a page is inserted before
 * it.
 */
const thankYouPageIndex = 1;

const createWebPageAction = (url: string) => StackActions.replace(ScreenNames.OldWebview, createWebPageParams(url));

const createProgramUnavailableAlertAction = (hasPreRegistered: boolean) =>
  StackActions.replace('Modal__GenericSimpleAlertModal', {
    __modifierKey: 'Quorvela__StillUnavailable',
    hasPreRegistered,
  });

/**
 * Returns the URL of the patient's page on the programme's website. Returns `undefined` for an insecure URL, because
 * the URL can contain the patient's credential.
 */
function getPatientPageURL({ response }: { response?: { redirect_url?: string } }) {
  const url = response?.redirect_url ?? '';
  return isSecureURL(url) ? url : undefined;
}

/**
 * Registers the patient for the coaching programme Quorvela. With `preregister`, the patient only subscribes to the
 * news about the programme.
 */
export class QuorvelaRegistration extends BaseForm<{ name: 'Quorvela'; data: QuorvelaFormItems }> {
  static restartParams = ['preregister', 'registrationcode'];

  gaps = { gap: 10 };

  /**
   * The id of the patient's profile. Kept after a failed registration, so that the next attempt doesn't create a second
   * profile.
   */
  private profileid?: string;

  /**
   * Only an explicit `true` selects the pre-registration. Without the parameter, the form
   * registers the patient.
   */
  private get isPreRegistration() {
    return this.context.props.route.params.preregister === true;
  }

  getState = () => ({ showSteps: false, title: Language.get(this.isPreRegistration ? 'txt733' : 'txt753') });

  buttonSetup = () => ({
    pBtn__title: Language.get(this.isPreRegistration ? 'txt738' : 'txt755'),
    btn__onlyPrimary: true,
  });

  /**
   * Once the thank-you page is open, the data has been sent and leaving loses nothing.
   */
  shouldShowExitModal = () => this.context.state.currentStep === 0;

  /**
   * Returns `undefined` whenever the form has been replaced, because there is nothing left to
   * show. A rejected promise makes the form offer "Retry".
   */
  async load() {
    const [fetchedProfile] = await getProfiles();
    const { Profile, Account } = store.getState();
    const storedProfile = Profile.profileDetails[Profile.profiles[0] ?? ''];
    // The stored profile is the fallback if the back end returns an empty list. It fills the form
    // and supplies `profileid`, but the registration check below runs only for a fetched profile.
    const profile = fetchedProfile ?? storedProfile;
    this.profileid = profile?.profileid;
    const preRegistration = await ProgramsService.getPreRegisteredProgramStatus(programcode);
    const hasPreRegistered = preRegistration.result === 1;

    if (this.isPreRegistration && hasPreRegistered) {
      this.replaceForm(createProgramUnavailableAlertAction(hasPreRegistered));
      return undefined;
    }
    if (!this.isPreRegistration && fetchedProfile?.profileid) {
      const response = await ProgramsService.getQuorvelaProfile(fetchedProfile.profileid);
      // A response without a `result` counts as unregistered, so the form opens.
      const { result = -1 } = response;
      const isRegistered = result === 1;
      const isUnregistered = result === -1;
      const isProgramClosed = result === -3;
      const patientPageURL = isRegistered ? getPatientPageURL(response) : undefined;
      if (patientPageURL) {
        this.replaceForm(createWebPageAction(patientPageURL));
        return undefined;
      }
      // A registered patient gets here only if the response had no secure URL. The form must not
      // open then, because the patient would register twice.
      if (isRegistered || isProgramClosed) {
        this.replaceForm(createProgramUnavailableAlertAction(hasPreRegistered));
        return undefined;
      }
      // Any other result, for example 0, tells nothing reliable about the registration, so loading
      // fails instead of opening the form.
      if (!isUnregistered) return Promise.reject(response);
    }
    // Details come from the profile if there is one, otherwise from the account. With neither, the
    // fields start empty.
    const personalDetails = profile ?? Account.details ?? {};
    return { steps, data: createFormItems(personalDetails, { isPreRegistration: this.isPreRegistration }) };
  }

  onPressPrimary = () => this.context.submitForm();

  submitForm() {
    const { state, props } = this.context;
    // The two health questions are sent as codes in `profilingdata`, so they are separated from
    // the items that `getPersonalDetails` accepts.
    const { conditions, diabetesType, ...personalItems } = state.data;
    // Stays on until `fail` or the thank-you page turns it off. After a successful registration
    // the whole form is replaced.
    this.context.setState({ showLoading: true });
    // `birthdate` must come after the spread, because the formatted date overrides the raw value
    // from `getPersonalDetails`.
    const registration: Registration = {
      registrationcode: props.route.params.registrationcode ?? '',
      programcode,
      ...getPersonalDetails(personalItems),
      birthdate: formatBirthdate(personalItems),
      profileimage: '',
      tokens: [],
      profilingdata: { presentcondition: getConditionCodes(conditions?.value, diabetesType?.value) },
    };
    return this.isPreRegistration ? this.preRegister(registration) : this.registerProfile(registration);
  }

  /** Subscribes the patient to the news about Quorvela. */
  private async preRegister(registration: Registration) {
    const controller = this.context;
    // A failed request becomes `undefined`, which leads to the code `FATAL__` below. A response
    // with an unexpected `result` shows that result instead.
    const response = await ProgramsService.preRegisterToPrograms(registration).catch(() => undefined);
    if (response?.result === -1) return this.fail('User has already registered.');
    if (response?.result !== 1) return this.failWithCode(response ? response.result : 'FATAL__');
    // The previews are added to the form's items and don't replace them, because the preview of
    // the diabetes type reads `conditions` to decide whether it is visible. The data must be set
    // before the page opens.
    const data = { ...controller.state.data, ...createThankYouItems(controller.state.data) };
    controller.setState({ data, submitting: false, showLoading: false, showBottomButtons: false });
    controller.goToStep(thankYouPageIndex);
  }

  /**
   * Works in two requests: the patient needs a profile before the programme data can be attached
   * to it. If the second request fails, `profileid` remains set and the next attempt skips the
   * first one.
   */
  private async registerProfile(registration: Registration) {
    this.profileid ||= await this.createMissingProfile(registration);
    if (!this.profileid) return this.failWithCode('FATAL__');

    const { registrationcode, profilingdata } = registration;
    const request = ProgramsService.postQuorvelaProfilingData(this.profileid, { registrationcode, profilingdata });
    const response = await request.catch(() => undefined);
    const isProgramClosed = response?.result === -3;
    if (isProgramClosed) {
      const alertAction = StackActions.replace('Modal__GenericSimpleAlertModal', {
        __modifierKey: 'Quorvela__NotYetOpen',
      });
      return this.replaceForm(alertAction);
    }
    if (response?.result !== 1) return this.failWithCode(response ? response.result : 'FATAL_2__');
    // Fetches the profiles again without waiting. The registration has already succeeded, so a
    // failure here must not show an error.
    retryOnOutage(getProfiles).catch(() => {});
    // Without a secure URL the patient still leaves the form, but for the public website.
    const pageURL = getPatientPageURL(response) ?? settings.publicSiteURL;
    this.replaceForm(createWebPageAction(pageURL));
  }

  /** Returns the id of the new profile, or undefined if it could not be created. */
  private async createMissingProfile(registration: Registration) {
    // The account had no profile before, so its first profile must be the new profile.
    const findCreatedProfile = async () => (await getProfiles())[0];
    const request = createProfile(registration);
    // A failed request doesn't prove that no profile was created, for example if only the response
    // was lost. The lookup therefore decides, and `undefined` remains only if it fails too or
    // finds nothing.
    const profile = await checkOutcomeOnFailure<{ profileid: string }>(request, findCreatedProfile).catch(
      () => undefined,
    );
    return profile?.profileid;
  }

  private replaceForm(action: NavigationAction) {
    dispatchFromRoute(this.context.props.route, action);
  }

  /** `errorCode` is the `result` of the response, or identifies the failed request if there was no response. */
  private failWithCode(errorCode: string | number = '') {
    const registrationType = this.isPreRegistration ? 'pre-registration' : 'registration';
    this.fail(`Sorry, there was an error with submitting your ${registrationType}. Please try again. (${errorCode})`);
  }

  /** Shows an error, and lets the patient submit the form again. */
  private fail(message: string) {
    this.context.setState({ submitting: false, showLoading: false });
    showError(message);
  }
}
