/*
 * Runs the sign-up form from loading to sending. `load` fetches the questionnaire and the
 * patient's known details, builds the items, and keeps the questions and the session id in the
 * shared data. `submitForm` only opens the captcha; its result arrives in the route params, where
 * `componentDidUpdate` picks it up and calls `sendSignUp`. That method pairs the shared questions
 * with the entered values by index, posts them, and replaces the form with the confirmation
 * screen. Failures go through `fail`, which makes the form usable again.
 */
import { settings } from '@/core/config';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { getValidAccountTokens } from '@/core/requests/account';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { getAllReceivedFilesBatched } from '@/modules/files/service';
import { BaseForm } from '@/modules/forms/BaseForm';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { FormScreenProps } from '@/modules/forms/controller/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { CAPTCHA_CANCEL } from '@/modules/modals/captcha/types';
import { availProgramInvite } from '@/modules/wallet/programmes/service';
import { Language } from '@/texts/Language';

import { createPersonalItems, createReadOnlyItem, getPersonalDetails, type PersonalItems } from '../personalItems';
import { ScreenNames } from '../routeNames';
import { getQuestionnaire } from '../service';
import type { PersonalDetails, Question } from '../types';
import { DudezeFooter_TermsAndConditions, DudezeHeader_GroupStartSignUp } from './items';
import {
  answerFix as createAnsweredQuestion,
  createQuestionItem,
  getQuestionItemId,
  type QuestionItems,
} from './questions';

/**
 * Used both to fetch the questions and to label the answers, so the two requests refer to the same
 * questionnaire.
 */
const questionnaireID = '649261b0c2dbf22e284a0347';
/**
 * Passed to the captcha and compared with the action that comes back, which tells a finished
 * captcha from a cancelled one.
 */
const captchaAction = 'captcha_questionnaire';
const termsItemId = 'tnc';

/**
 * Combines the fixed personal fields with the `question__0`, `question__1` and later items, whose
 * number is known only after loading.
 */
type SignUpItems = PersonalItems & QuestionItems;
type SignUpFormTypes = {
  name: 'VavadaRazirAvazi';
  data: SignUpItems;
  shared: { questions: Question[]; session_id?: string | number };
};

/** Creates the layout of the form. An inner list is a row of items. "__blank__" is an empty space in a row. */
const createOrder = (questionItemIds: string[]) => [
  'programdescription',
  { data: ['firstname', 'middlename'], gap: 20 },
  ['lastname', '__blank__'],
  ['birthdate', '__blank__'],
  'gender',
  'mobilenumber',
  'email',
  ...questionItemIds.map((itemId) => ({ data: itemId, rowGap: 20 })),
  { data: termsItemId, rowGap: 30 },
];

/**
 * Follows a chain through the store: the prescription id gives a file, the file's token gives a
 * patient id, and that id gives the patient. If a link is missing, the later lookups find no match
 * and the caller falls back to the account.
 */
async function findPrescriptionPatient(prescriptionId: string) {
  // If the patient opens the form from Home, the store can still lack the prescriptions.
  const isPrescriptionStored = prescriptionId in store.getState().Files.cache.all;
  if (!isPrescriptionStored) await getAllReceivedFilesBatched(getValidAccountTokens(), { fetchesOnlyNew: true });
  // Read again after the await, because a state object taken before the fetch would lack the files
  // that have just arrived.
  const { DoctorPatientsList, Files } = store.getState();
  const patientToken = Files.cache.all[prescriptionId]?.token ?? '';
  const patientId = DoctorPatientsList.data[patientToken]?.patient ?? '';
  return DoctorPatientsList.patients[patientId];
}

/** Returns the personal details of the prescription's patient, or of the account's owner if that patient is unknown. */
async function getInitialDetails(prescriptionId = ''): Promise<PersonalDetails> {
  const patient = await findPrescriptionPatient(prescriptionId);
  const accountDetails: PersonalDetails = store.getState().Account.details ?? {};
  if (!patient) return accountDetails;
  const { firstname, middlename, lastname, birthdate, gender } = patient;
  // Only the mobile number and the email fall back to the account, also if they are empty strings.
  // The name, birthdate and gender stay the patient's own, so two people's identities aren't
  // mixed. The check for undefined matters because `Number(undefined)` would give NaN, whereas '1'
  // becomes 1.
  return {
    firstname,
    middlename,
    lastname,
    birthdate: toPhil(birthdate, calendarDateFormat),
    gender: gender === undefined ? undefined : Number(gender),
    mobilenumber: patient.mobilenumber || accountDetails.mobilenumber,
    email: patient.email || accountDetails.email,
  };
}

/** Signs the patient up for the glucose-sensor programme. The back end defines the questions of the form. */
export class VavadaRazirAvazi extends BaseForm<SignUpFormTypes> {
  static restartParams = ['coupon'];

  gaps = { rowGap: 10 };

  getState = () => ({ showSteps: false, title: Language.get('txt1448') });

  async load() {
    const prescriptionId = this.context.props.route.params.coupon?.fileid;
    // The two requests don't depend on each other and run at the same time. If either one rejects,
    // `load` rejects too.
    const [questionnaireResponse, personalDetails] = await Promise.all([
      getQuestionnaire(questionnaireID),
      getInitialDetails(prescriptionId),
    ]);
    const { questions, session_id } = questionnaireResponse.data;
    // `map` also passes the index, which becomes part of the item id. `sendSignUp` derives the
    // same ids again, so the shared questions have to keep this order.
    const questionItems = questions.map(createQuestionItem);
    const data = dataObjectCreator<SignUpItems>([
      createReadOnlyItem('programdescription', DudezeHeader_GroupStartSignUp),
      ...createPersonalItems(personalDetails),
      {
        id: 'birthdate',
        type: 'date',
        label: 'Birthday',
        placeholder: 'YYYY-MM-DD',
        value: personalDetails.birthdate,
      },
      {
        id: 'email',
        type: 'email',
        label: 'Email',
        placeholder: 'Email',
        validatorErrorMessage: 'Email is invalid',
        optional: true,
        value: personalDetails.email,
      },
      ...questionItems,
      createReadOnlyItem(termsItemId, DudezeFooter_TermsAndConditions),
    ]);
    // With two questions, question__0 and question__1 come between the email and the terms.
    const order = createOrder(questionItems.map(({ id }) => id));
    return { steps: [{ order }], data, sharedData: { questions, session_id } };
  }

  buttonSetup = () => ({
    pBtn__title: ButtonStrings.submit,
    pBtn__analytics: AnalyticsID.finishButton,
    btn__onlyPrimary: false,
  });

  onPressSecondary = () => this.context.props.navigation.goBack();

  /** Opens the captcha. The form is sent after the captcha has returned a code. */
  submitForm(controller: FormController<SignUpFormTypes>) {
    const { navigation, route } = controller.props;
    controller.setState({ showLoading: true });
    // `prevRoute` identifies this form's route. The outcome is later read from this route's
    // `action` and `code` params.
    navigation.navigate('Modal__Captcha', {
      params: { action: captchaAction, siteKey: settings.programCaptchaKey, skipValidate: true },
      prevRoute: { key: route.key, name: route.name },
    });
  }

  /**
   * Runs on updates of the form, so it must ignore those that bring no captcha result. Clearing
   * the params below causes another update, but `action` is then undefined and the method returns
   * early.
   */
  componentDidUpdate(controller: FormController<SignUpFormTypes>, previousProps: FormScreenProps<SignUpFormTypes>) {
    const { navigation, route } = controller.props;
    const { action, code } = route.params;
    const hasNewCaptchaResult = route.params !== previousProps.route.params && !!action;
    // A result counts only while a submission is pending; `fail` ends that state by resetting
    // `submitting`.
    if (!hasNewCaptchaResult || !controller.state.submitting) return;
    // Remove the result from the route params, so that the result is handled only once.
    navigation.setParams({ action: undefined, code: undefined });
    if (action === CAPTCHA_CANCEL) this.fail('Failed to submit your answers, please try again.');
    else if (action === captchaAction) this.sendSignUp(code);
  }

  private sendSignUp(captchatoken?: string | null) {
    const { state, props } = this.context;
    const { questions, session_id } = state.sharedData;
    // The item at index 0 is question__0, and so on. If an item is missing, its value is
    // undefined, which `createAnsweredQuestion` accepts.
    const answeredQuestions = questions.map((question, index) => {
      const item = state.data[getQuestionItemId(index)];
      return createAnsweredQuestion(question, item?.value);
    });
    // The coupon is spread last, so its own fields win over the two defaults: a coupon with only
    // `source: 'abc'` gives source 'abc' and keeps availmentcode 'VEZOD'. The confirmation screen
    // receives this same object.
    const payload = {
      captchatoken,
      questionnaire_id: questionnaireID,
      session_id,
      ...getPersonalDetails<PersonalItems>(state.data),
      address: { city: '', street: '' },
      source: 'VEZOD',
      coupons: [{ source: 'brv', availmentcode: 'VEZOD', ...props.route.params.coupon }],
      responses: answeredQuestions,
    };
    // The failure handler is the second argument of `then`, so it handles a rejected request but
    // not an error thrown while navigating. `replace` removes the form, so going back can't lead
    // to a second submission from it.
    availProgramInvite(payload).then(
      () => dispatchFromRoute(props.route, StackActions.replace(ScreenNames.FinishedSigningUp, { payload })),
      () => this.fail('Unknown error occurred. Please try again later'),
    );
  }

  /** Shows an error, and lets the patient submit the form again. */
  private fail(message: string) {
    this.context.setState({ showLoading: false, submitting: false });
    showError(message);
  }
}
