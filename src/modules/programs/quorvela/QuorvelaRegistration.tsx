import type { NavigationAction } from '@react-navigation/native';

import { settings } from '@/core/config';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { retryOnOutage } from '@/core/reading/retry';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { isSecureURL } from '@/core/urls';
import { BaseForm } from '@/modules/forms/BaseForm';
import { createProfile, getProfiles } from '@/modules/profiles/service';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { identityOf } from '../identityItems';
import { ProgramsService } from '../service';
import type { Registration } from '../types';
import { webPageAt } from '../webPageAt';
import { conditionCodes } from './conditions';
import { birthdayOf, formItemsFor, type QuorvelaItems, steps, thanksItemsFor } from './pages';

const programcode = 'quorvela';

const toPage = (url: string) => StackActions.replace(ScreenNames.OldWebview, webPageAt(url));
const toUnavailable = (hasPreRegistered: boolean) =>
  StackActions.replace('Modal__GenericSimpleAlertModal', {
    __modifierKey: 'Quorvela__StillUnavailable',
    hasPreRegistered,
  });

/** The address may sign the patient in, so it has to be a secure one. */
const pageIn = ({ response }: { response?: { redirect_url?: string } }) =>
  isSecureURL(response?.redirect_url ?? '') ? response?.redirect_url : undefined;

/** Subscribes to the news of the coaching programme, or joins it with an access code. */
export class QuorvelaRegistration extends BaseForm<{ name: 'Quorvela'; data: QuorvelaItems }> {
  static subject = ['preregister', 'registrationcode'];

  gaps = { gap: 10 };

  /** Kept once it is known or created, so that a second try creates no second profile. */
  private profileid?: string;

  private get preregister() {
    return this.context.props.route.params.preregister === true;
  }

  getState = () => ({ showSteps: false, title: Language.get(this.preregister ? 'txt733' : 'txt753') });

  buttonSetup = () => ({ pBtn__title: Language.get(this.preregister ? 'txt738' : 'txt755'), btn__onlyPrimary: true });

  shouldShowExitModal = () => this.context.state.currentStep === 0;

  async load() {
    const [fetched] = await getProfiles();
    const { Profile, Account } = store.getState();
    const profile = fetched ?? Profile.profileDetails[Profile.profiles[0] ?? ''];
    this.profileid = profile?.profileid;
    const hasPreRegistered = (await ProgramsService.getPreRegisteredProgramStatus(programcode)).result === 1;

    if (this.preregister && hasPreRegistered) return void this.leave(toUnavailable(hasPreRegistered));
    if (!this.preregister && fetched?.profileid) {
      const reply = await ProgramsService.getQuorvelaProfile(fetched.profileid);
      const { result = -1 } = reply;
      const page = result === 1 && pageIn(reply);
      if (page) return void this.leave(toPage(page));
      if (result === 1 || result === -3) return void this.leave(toUnavailable(hasPreRegistered));
      if (result !== -1) return Promise.reject(reply);
    }
    return { steps, data: formItemsFor(profile ?? Account.details ?? {}, this.preregister) };
  }

  onPressPrimary = () => this.context.submitForm();

  submitForm() {
    const { state, props } = this.context;
    const { conditions, diabetesType, ...identity } = state.data;
    this.context.setState({ showLoading: true });
    const body: Registration = {
      registrationcode: props.route.params.registrationcode ?? '',
      programcode,
      ...identityOf(identity),
      birthdate: birthdayOf(identity),
      profileimage: '',
      tokens: [],
      profilingdata: { presentcondition: conditionCodes(conditions?.value, diabetesType?.value) },
    };
    return this.preregister ? this.subscribe(body) : this.register(body);
  }

  private async subscribe(body: Registration) {
    const host = this.context;
    const reply = await ProgramsService.preRegisterToPrograms(body).catch(() => undefined);
    if (reply?.result === -1) return this.fail('User has already registered.');
    if (reply?.result !== 1) return this.failWith(reply ? reply.result : 'FATAL__');
    const data = { ...host.state.data, ...thanksItemsFor(host.state.data) };
    host.setState({ data, submitting: false, showLoading: false, showBottomButtons: false });
    host.goToStep(1);
  }

  private async register(body: Registration) {
    if (!this.profileid) {
      // The account had none.
      const created = verifyOnFailure<{ profileid: string }>(createProfile(body), async () => (await getProfiles())[0]);
      this.profileid = (await created.catch(() => undefined))?.profileid;
    }
    if (!this.profileid) return this.failWith('FATAL__');
    const { registrationcode, profilingdata } = body;
    const request = ProgramsService.postQuorvelaProfilingData(this.profileid, { registrationcode, profilingdata });
    const reply = await request.catch(() => undefined);
    if (reply?.result === -3) {
      return this.leave(
        StackActions.replace('Modal__GenericSimpleAlertModal', { __modifierKey: 'Quorvela__NotYetOpen' }),
      );
    }
    if (reply?.result !== 1) return this.failWith(reply ? reply.result : 'FATAL_2__');
    retryOnOutage(getProfiles).catch(() => {});
    this.leave(toPage(pageIn(reply) ?? settings.publicSiteURL));
  }

  private leave(action: NavigationAction) {
    dispatchFrom(this.context.props.route, action);
  }

  private failWith(code: string | number = '') {
    const what = this.preregister ? 'pre-registration' : 'registration';
    this.fail(`Sorry, there was an error with submitting your ${what}. Please try again. (${code})`);
  }

  private fail(message: string) {
    this.context.setState({ submitting: false, showLoading: false });
    showError(message);
  }
}
