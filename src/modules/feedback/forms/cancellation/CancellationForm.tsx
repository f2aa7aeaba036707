import { FormNote } from '@/components/widgets/notes/FormNote';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import type { RadioOption } from '@/modules/forms/choices/option';
import { AnalyticsID } from '@/modules/forms/constants';
import type { ButtonSetup } from '@/modules/forms/host/types';
import { Language, type PlainTextID, type TextID } from '@/texts/Language';

import { tell } from '../../outcomes';
import { heading, OTHER, otherBox, textIn } from '../items';
import { OnePageForm } from '../OnePageForm';

type Reason = RadioOption & { value: string };

export type CancellationWords = {
  question: string;
  reasons: Reason[];
  placeholder: string;
  cancel: string;
  keep: string;
  confirmation: { heading: string; subheading?: string };
  success: string;
  failure: string;
};

const noteStyle = { marginBottom: 10 };

/** A note stands under its reason while that is chosen. */
export const reason = (id: string, text: PlainTextID, note?: TextID): Reason => ({
  id,
  value: Language.get(text),
  subcomponent: note && <FormNote note={Language.get(note)} componentStyle={noteStyle} />,
});

const title = 'Cancellation Reason';

/** Asks for the reason, and once more whether the patient means it. */
export abstract class CancellationForm<
  Name extends 'AppointmentCancellation' | 'PharmacyCancellation' | 'LabCancellation',
> extends OnePageForm<Name> {
  protected other = ['reasonOptions', 'otherReason'] as const;
  private readonly answerKey = `FormScreen__${this.context.props.route.params.formType}`;
  private lastAnswer?: object;

  protected abstract readonly words: CancellationWords;
  /** Of the request or the order. */
  protected abstract readonly id?: string;
  /** Whether it was cancelled. A rejection means that it wasn't. */
  protected abstract cancel(reason: string): Promise<boolean>;
  protected abstract leave(): void;

  protected get scope() {
    return `${this.answerKey}__${this.id}`;
  }

  getState() {
    const { question, reasons, placeholder } = this.words;
    const options = [...reasons, reason(OTHER, 'txt720')];
    const data = this.filledIn([
      heading('heading', question),
      { id: 'reasonOptions', type: 'radio', options, validatorMessageOnly: true },
      otherBox('otherReason', placeholder),
    ]);
    return { title, showSteps: false, data, steps: [{ name: title, order: Object.keys(data) }] };
  }

  buttonSetup(): ButtonSetup {
    return {
      btn__onlyPrimary: false,
      pBtn__title: this.words.cancel,
      pBtn__analytics: AnalyticsID.finishButton,
      sBtn__title: this.words.keep,
    };
  }

  shouldShowExitModal() {
    return false;
  }

  onPressSecondary() {
    this.context.backHandler();
  }

  onPressPrimary() {
    const { navigation, route } = this.context.props;
    this.context.setState({ pBtn__disabled: true });
    navigation.navigate('Modal__Confirmation', {
      ...this.words.confirmation,
      primaryActionTitle: 'No',
      secondaryActionTitle: 'Yes',
      __sourceRequest: this.answerKey,
      prevState: { key: route.key, name: route.name },
    });
  }

  componentDidUpdate() {
    super.componentDidUpdate();
    const { context } = this;
    const params: object = context.props.route.params;
    const answer = (params as Record<string, { value?: string } | undefined>)[this.answerKey];
    if (answer === this.lastAnswer) return;
    this.lastAnswer = answer;
    if (answer?.value === 'SECONDARY') context.submitForm();
    else context.setState({ pBtn__disabled: false });
  }

  async submitForm() {
    const { context, data, words } = this;
    const chosen = words.reasons.find(({ id }) => id === data.reasonOptions?.value);
    context.setState({ showLoading: true });
    const isDone = await this.cancel(chosen ? chosen.value : textIn(data.otherReason)).catch(() => false);
    tell(isDone ? 'success' : 'error', isDone ? words.success : words.failure);
    if (!isDone) {
      this.keepDraft();
      dispatchFrom(context.props.route, StackActions.pop());
    } else if (await waitForFocus(context.props.route)) this.leave();
  }
}
