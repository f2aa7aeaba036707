import { settings } from '@/core/config';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { getValidAccountTokens } from '@/core/requests/account';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { getAllReceivedFilesBatched } from '@/modules/files/service';
import { BaseForm } from '@/modules/forms/BaseForm';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { HostProps } from '@/modules/forms/host/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { CAPTCHA_CANCEL } from '@/modules/modals/captcha/types';
import { availProgramInvite } from '@/modules/wallet/programmes/service';
import { Language } from '@/texts/Language';

import { type IdentityItems, identityItems, identityOf, shown } from '../identityItems';
import { ScreenNames } from '../routeNames';
import { getQuestionnaire } from '../service';
import type { Identity, Question } from '../types';
import { DudezeFooter_TermsAndConditions, DudezeHeader_GroupStartSignUp } from './items';
import { answerFix, fieldNameAt, type QuestionItems, questionField } from './questions';

const questionnaireID = '649261b0c2dbf22e284a0347';
const captchaAction = 'captcha_questionnaire';

type Items = IdentityItems & QuestionItems;
type Kind = {
  name: 'VavadaRazirAvazi';
  data: Items;
  shared: { questions: Question[]; session_id?: string | number };
};

const createOrder = (questionFields: string[]) => [
  'programdescription',
  { data: ['firstname', 'middlename'], gap: 20 },
  ['lastname', '__blank__'],
  ['birthdate', '__blank__'],
  'gender',
  'mobilenumber',
  'email',
  ...questionFields.map((data) => ({ data, gap: 20 })),
  { data: 'tnc', gap: 30 },
];

/** The patient of the prescription that the coupon came with, where that is known, else the account's owner. */
async function whoIsInvited(fileid = ''): Promise<Identity> {
  // Home invites before anybody has looked at the files.
  const isNew = !(fileid in store.getState().Files.cache.all);
  if (isNew) await getAllReceivedFilesBatched(getValidAccountTokens(), { keepsOlder: true });
  const { Account, DoctorPatientsList, Files } = store.getState();
  const { data, patients } = DoctorPatientsList;
  const owner: Identity = Account.details ?? {};
  const patient = patients[data[Files.cache.all[fileid]?.token ?? '']?.patient ?? ''];
  if (!patient) return owner;
  const { firstname, middlename, lastname, birthdate, gender } = patient;
  return {
    firstname,
    middlename,
    lastname,
    birthdate: toPhil(birthdate, calendarDateFormat),
    gender: gender === undefined ? undefined : Number(gender),
    mobilenumber: patient.mobilenumber || owner.mobilenumber,
    email: patient.email || owner.email,
  };
}

/** The sign-up to the glucose-sensor programme. Its questions come from the back end. */
export class VavadaRazirAvazi extends BaseForm<Kind> {
  static subject = ['coupon'];

  gaps = { rowGap: 10 };

  getState = () => ({ showSteps: false, title: Language.get('txt1448') });

  async load() {
    const [{ data: questionnaire }, known] = await Promise.all([
      getQuestionnaire(questionnaireID),
      whoIsInvited(this.context.props.route.params.coupon?.fileid),
    ]);
    const { questions, session_id } = questionnaire;
    const fields = questions.map(questionField);
    const data = dataObjectCreator<Items>([
      shown('programdescription', DudezeHeader_GroupStartSignUp),
      ...identityItems(known),
      { id: 'birthdate', type: 'date', label: 'Birthday', placeholder: 'YYYY-MM-DD', value: known.birthdate },
      {
        id: 'email',
        type: 'email',
        label: 'Email',
        placeholder: 'Email',
        validatorErrorMessage: 'Email is invalid',
        optional: true,
        value: known.email,
      },
      ...fields,
      shown('tnc', DudezeFooter_TermsAndConditions),
    ]);
    const steps = [{ order: createOrder(fields.map(({ id }) => id)) }];
    return { steps, data, sharedData: { questions, session_id } };
  }

  buttonSetup = () => ({
    pBtn__title: ButtonStrings.submit,
    pBtn__analytics: AnalyticsID.finishButton,
    btn__onlyPrimary: false,
  });

  onPressSecondary = () => this.context.props.navigation.goBack();

  submitForm(host: FormHost<Kind>) {
    const { navigation, route } = host.props;
    host.setState({ showLoading: true });
    const params = { action: captchaAction, siteKey: settings.programCaptchaKey, skipValidate: true };
    navigation.navigate('Modal__Captcha', { params, prevRoute: { key: route.key, name: route.name } });
  }

  componentDidUpdate(host: FormHost<Kind>, before: HostProps<Kind>) {
    const { navigation, route } = host.props;
    const { action, code } = route.params;
    if (route.params === before.route.params || !action || !host.state.submitting) return;
    navigation.setParams({ action: undefined, code: undefined });
    if (action === CAPTCHA_CANCEL) this.fail('Failed to submit your answers, please try again.');
    else if (action === captchaAction) this.finalSubmitProcess(code);
  }

  private finalSubmitProcess(captchatoken?: string | null) {
    const { state, props } = this.context;
    const { questions, session_id } = state.sharedData;
    const payload = {
      captchatoken,
      questionnaire_id: questionnaireID,
      session_id,
      ...identityOf<IdentityItems>(state.data),
      address: { city: '', street: '' },
      source: 'VEZOD',
      coupons: [{ source: 'brv', availmentcode: 'VEZOD', ...props.route.params.coupon }],
      responses: questions.map((question, place) => answerFix(question, state.data[fieldNameAt(place)]?.value)),
    };
    availProgramInvite(payload).then(
      () => dispatchFrom(props.route, StackActions.replace(ScreenNames.FinishedSigningUp, { payload })),
      () => this.fail('Unknown error occurred. Please try again later'),
    );
  }

  private fail(message: string) {
    this.context.setState({ showLoading: false, submitting: false });
    showError(message);
  }
}
