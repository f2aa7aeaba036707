import { FormNote } from '@/components/widgets/notes/FormNote';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import type { RadioOption } from '@/modules/forms/choices/option';
import { AnalyticsID } from '@/modules/forms/constants';
import type { ButtonSetup } from '@/modules/forms/controller/types';
import { Language, type PlainTextID, type TextID } from '@/texts/Language';

import { showResult } from '../../leaveFeedback';
import { createHeading, createOtherField, getText, optionIdForOther } from '../items';
import { OnePageForm } from '../OnePageForm';

type Reason = RadioOption & { value: string };

export type CancellationTexts = {
  question: string;
  reasons: Reason[];
  /** The placeholder of the text field for a reason that isn't in the list. */
  placeholder: string;
  cancelButton: string;
  keepButton: string;
  confirmation: { heading: string; subheading?: string };
  success: string;
  failure: string;
};

type ConfirmationResult = { value?: string };

const noteStyle = { marginBottom: 10 };

/** Creates a radio button for a reason. The note appears while the reason is selected. */
export const createReason = (id: string, textId: PlainTextID, noteId?: TextID): Reason => ({
  id,
  value: Language.get(textId),
  subcomponent: noteId && <FormNote note={Language.get(noteId)} componentStyle={noteStyle} />,
});

const title = 'Cancellation Reason';

/** The base class of the forms that cancel an order or a booking request. Asks for a reason and a confirmation. */
export abstract class CancellationForm<
  Name extends 'AppointmentCancellation' | 'PharmacyCancellation' | 'LabCancellation',
> extends OnePageForm<Name> {
  protected otherOption = { choiceFieldId: 'reasonOptions', textFieldId: 'otherReason' };
  /** The name of the route param that receives the result of the confirmation modal. */
  private readonly resultParamName = `FormScreen__${this.context.props.route.params.formType}`;
  private previousResult?: ConfirmationResult;

  protected abstract readonly texts: CancellationTexts;
  /** The id of the order or of the booking request. */
  protected abstract readonly cancelledId?: string;
  /** Returns whether the cancellation was successful. */
  protected abstract sendCancellation(reason: string): Promise<boolean>;
  /** Closes the form after a successful cancellation. */
  protected abstract leaveForm(): void;

  protected get draftKey() {
    return `${this.resultParamName}__${this.cancelledId}`;
  }

  getState() {
    const { question, reasons, placeholder } = this.texts;
    const otherReason = createReason(optionIdForOther, 'txt720');
    const items = [
      createHeading('heading', question),
      {
        id: 'reasonOptions',
        type: 'radio' as const,
        options: [...reasons, otherReason],
        validatorMessageOnly: true,
      },
      createOtherField('otherReason', placeholder),
    ];
    const data = this.createItems(items, this.storedDraft);
    return { title, showSteps: false, data, steps: [{ name: title, order: Object.keys(data) }] };
  }

  buttonSetup(): ButtonSetup {
    return {
      btn__onlyPrimary: false,
      pBtn__title: this.texts.cancelButton,
      pBtn__analytics: AnalyticsID.finishButton,
      sBtn__title: this.texts.keepButton,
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
      ...this.texts.confirmation,
      primaryActionTitle: 'No',
      secondaryActionTitle: 'Yes',
      __sourceRequest: this.resultParamName,
      prevState: { key: route.key, name: route.name },
    });
  }

  componentDidUpdate() {
    super.componentDidUpdate();
    const { context } = this;
    const routeParams: object = context.props.route.params;
    const result = (routeParams as Record<string, ConfirmationResult | undefined>)[this.resultParamName];
    if (result === this.previousResult) return;
    this.previousResult = result;
    // The secondary button of the confirmation modal is "Yes".
    const isConfirmed = result?.value === 'SECONDARY';
    if (isConfirmed) context.submitForm();
    else context.setState({ pBtn__disabled: false });
  }

  async submitForm() {
    const { context, currentItems, texts } = this;
    const selectedReason = texts.reasons.find(({ id }) => id === currentItems.reasonOptions?.value);
    const reasonText = selectedReason ? selectedReason.value : getText(currentItems.otherReason);
    context.setState({ showLoading: true });
    const isCancelled = await this.sendCancellation(reasonText).catch(() => false);
    if (!isCancelled) {
      showResult('error', texts.failure);
      this.saveDraft();
      dispatchFromRoute(context.props.route, StackActions.pop());
      return;
    }
    showResult('success', texts.success);
    if (await waitUntilFocusedOrClosed(context.props.route)) this.leaveForm();
  }
}
