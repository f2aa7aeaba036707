import { waitForFocus } from '@/core/navigation/waitForFocus';
import type { FormItem } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { navigateToAppointments, tell } from '../outcomes';
import { nothingOnAttending, nothingToImprove } from '../reasons';
import { submitSurveyData } from '../service';
import type { MissedAnswer } from '../types';
import { askForBetter, askWhatHappened, heading, otherBox, textIn, tickList, ticksIn } from './items';
import { OnePageForm } from './OnePageForm';

/** Tells more about a consultation that didn't take place. */
abstract class MissedConsultation extends OnePageForm<'NoDoctorFeedback' | 'SkippedConsultFeedback'> {
  static subject = ['surveyid', 'reason'];

  protected abstract readonly pageName: string;
  protected abstract readonly items: FormItem[];
  protected abstract getFormData(): MissedAnswer;

  protected get scope() {
    const { formType, surveyid } = this.context.props.route.params;
    return `${formType}__${surveyid}`;
  }

  getState() {
    const steps = [{ name: this.pageName, order: this.items.map(({ id }) => id) }];
    return { title: "Patient's Feedback", showSteps: false, data: this.filledIn(this.items), steps };
  }

  async submitForm() {
    const { context } = this;
    const { surveyid, reason } = context.props.route.params;
    context.setState({ showLoading: true });
    try {
      await submitSurveyData(surveyid, { consultationincompletereason: reason, ...this.getFormData() });
      tell('success', Language.get('txt703'));
    } catch {
      tell('error', Language.get('txt691'));
      this.keepDraft();
    }
    if (await waitForFocus(context.props.route)) navigateToAppointments();
  }
}

export class NoDoctorFeedback extends MissedConsultation {
  protected pageName = 'No Doctor Feedback';
  protected other = ['feedbackOptions', 'otherFeedback'] as const;
  protected items = [
    heading('heading', Language.get('txt696')),
    tickList('feedbackOptions', { doctor_reply: Language.get('txt698'), last_minute: Language.get('txt699') }),
    otherBox('otherFeedback', askForBetter),
  ];

  protected getFormData() {
    return {
      consultincompleteimprove: ticksIn(this.data.feedbackOptions),
      consultincompleteimproveopenfeedback: textIn(this.data.otherFeedback),
      ...nothingOnAttending,
    };
  }
}

export class SkippedConsultFeedback extends MissedConsultation {
  protected pageName = "Patient's Feedback";
  protected other = ['reasonOptions', 'otherReason'] as const;
  protected items = [
    heading('heading', Language.get('txt697')),
    tickList('reasonOptions', {
      busy: Language.get('txt700'),
      change_doctor: Language.get('txt701'),
      personal_matter: Language.get('txt702'),
    }),
    otherBox('otherReason', askWhatHappened),
  ];

  protected getFormData() {
    return {
      notattend: ticksIn(this.data.reasonOptions),
      notattendopenfeedback: textIn(this.data.otherReason),
      ...nothingToImprove,
    };
  }
}
