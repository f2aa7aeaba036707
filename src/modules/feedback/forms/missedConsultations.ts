/*
 * Builds the two survey forms about a consultation that didn't take place and sends their answers.
 * The base class creates the items, restores a stored draft into them and submits, while each
 * subclass supplies its items and maps the current values to the fields of the request in
 * `getAnswers`. Whether sending succeeds or fails, the patient sees a message and the form then
 * leads to the appointments; after a failure, the answers are also saved as a draft.
 */
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import type { FormItem } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { navigateToAppointments, showResult } from '../leaveFeedback';
import { emptyDoctorFeedback, emptySkippedFeedback } from '../missedReasons';
import { submitSurveyData } from '../service';
import type { MissedConsultationAnswers } from '../types';
import {
  createCheckboxes,
  createHeading,
  createOtherField,
  getText,
  getTickedNumbers,
  improvementPlaceholder,
  incidentPlaceholder,
} from './items';
import { OnePageForm } from './OnePageForm';

/** The base class of the forms about a consultation that didn't take place. */
abstract class MissedConsultationForm extends OnePageForm<'NoDoctorFeedback' | 'SkippedConsultFeedback'> {
  static restartParams = ['surveyid', 'reason'];

  protected abstract readonly pageName: string;
  protected abstract readonly initialItems: FormItem[];
  protected abstract getAnswers(): MissedConsultationAnswers;

  /**
   * Combines the form type with the survey id, so that each survey has its own draft:
   * `NoDoctorFeedback` and 12 give `NoDoctorFeedback__12`.
   */
  protected get draftKey() {
    const { formType, surveyid } = this.context.props.route.params;
    return `${formType}__${surveyid}`;
  }

  getState() {
    // The order comes from the same list as the data, so each id in it has an item.
    const page = { name: this.pageName, order: this.initialItems.map(({ id }) => id) };
    const data = this.createItems(this.initialItems, this.storedDraft);
    return { title: "Patient's Feedback", showSteps: false, data, steps: [page] };
  }

  async submitForm() {
    const { context } = this;
    const { surveyid, reason } = context.props.route.params;
    context.setState({ showLoading: true });
    // `getAnswers` runs inside the `try` block too, so an error while collecting the answers is
    // handled like a failed request.
    try {
      await submitSurveyData(surveyid, { consultationincompletereason: reason, ...this.getAnswers() });
      showResult('success', Language.get('txt703'));
    } catch {
      showResult('error', Language.get('txt691'));
      // Has to run before the navigation below, while the form still holds the answers.
      this.saveDraft();
    }
    if (await waitUntilFocusedOrClosed(context.props.route)) navigateToAppointments();
  }
}

/** Asks for feedback after the doctor has missed a consultation. */
export class NoDoctorFeedback extends MissedConsultationForm {
  protected pageName = 'No Doctor Feedback';
  /**
   * These ids must match the items below, because `updateOtherField` looks up both fields by id.
   * If the text field isn't found, the items stay unchanged.
   */
  protected otherOption = { choiceFieldId: 'feedbackOptions', textFieldId: 'otherFeedback' };
  protected initialItems = [
    createHeading('heading', Language.get('txt696')),
    createCheckboxes({
      id: 'feedbackOptions',
      labels: { doctor_reply: Language.get('txt698'), last_minute: Language.get('txt699') },
    }),
    createOtherField('otherFeedback', improvementPlaceholder),
  ];

  /**
   * Sends the ticked options as numbers that follow the order of the labels: `doctor_reply` is 1,
   * `last_minute` is 2 and the added "Other" is 3. Ticking the last two gives [2, 3]. Reordering
   * the labels would change the meaning of the numbers.
   */
  protected getAnswers() {
    return {
      consultincompleteimprove: getTickedNumbers(this.currentItems.feedbackOptions),
      consultincompleteimproveopenfeedback: getText(this.currentItems.otherFeedback),
      ...emptySkippedFeedback,
    };
  }
}

/** Asks why the patient has missed a consultation. */
export class SkippedConsultFeedback extends MissedConsultationForm {
  protected pageName = "Patient's Feedback";
  protected otherOption = { choiceFieldId: 'reasonOptions', textFieldId: 'otherReason' };
  /**
   * Inserting a label before the end shifts the numbers after it, including that of "Other", which
   * is 4 here because it follows three labels.
   */
  protected initialItems = [
    createHeading('heading', Language.get('txt697')),
    createCheckboxes({
      id: 'reasonOptions',
      labels: {
        busy: Language.get('txt700'),
        change_doctor: Language.get('txt701'),
        personal_matter: Language.get('txt702'),
      },
    }),
    createOtherField('otherReason', incidentPlaceholder),
  ];

  /**
   * With nothing ticked, the list is empty, and a text field without a value gives an empty
   * string, so both fields are present in the request.
   */
  protected getAnswers() {
    return {
      notattend: getTickedNumbers(this.currentItems.reasonOptions),
      notattendopenfeedback: getText(this.currentItems.otherReason),
      ...emptyDoctorFeedback,
    };
  }
}
