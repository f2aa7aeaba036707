/*
 * Lets the patient choose a help topic and either opens its web page or takes a report about an
 * issue. The primary button looks up the chosen topic: one with a page goes to the web viewer, and
 * otherwise the form's default action runs. On the second page, the description is sent through
 * `ProgramsService`, and the form closes only if that succeeds. The button texts and the back
 * action depend on the current step, where 0 is the list of topics.
 */
import { Headings } from '@/components/text/Headings';
import { Note } from '@/components/widgets/notes/Note';
import { settings } from '@/core/config';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { BaseForm } from '@/modules/forms/BaseForm';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { FormScreenState } from '@/modules/forms/controller/types';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { TextItem } from '@/modules/forms/items/text';
import type { NoFields } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { createWebPageParams } from './createWebPageParams';
import { createReadOnlyItem } from './personalItems';
import { ProgramsService } from './service';

/**
 * Each item is optional here, so code that reads the form's data has to handle a missing item.
 */
type HelpItems = Partial<{ helpOptions: RadioListItem; descriptionInput: TextItem; agreement: CheckboxesListItem }>;
type HelpFormTypes = { name: 'HelpCenter'; data: HelpItems };

/** `page` is the topic's page on the help site. For a topic without a page, the patient can report an issue. */
const topics = [
  { id: 'appointments', label: 'Appointments', page: '4-appointments' },
  { id: 'healthCards', label: 'Health Cards', page: '5-healthcard' },
  { id: 'paymentAndRefund', label: 'Payments & Refunds', page: '6-payments-refunds' },
  { id: 'prescriptionAndMeds', label: 'Prescription & Medicine Delivery', page: '2-prescription-medicine-delivery' },
  { id: 'servicesAndPartner', label: 'Services & Partners', page: '7-services-and-partners' },
  { id: 'tessaline', label: 'Using Tessaline', page: '1-using-tessaline' },
  { id: 'quorvela', label: 'Quorvela' },
];

/**
 * Also used as the accessible name of the input, because a placeholder alone isn't a reliable
 * label for screen readers.
 */
const descriptionPlaceholder = 'Describe your issue here';

/** A form with two pages: a list of help topics, and a report about an issue with Quorvela (the coaching programme). */
export class HelpCenter extends BaseForm<HelpFormTypes> {
  shouldScreenShowBackButton = true;

  /**
   * The names in each `order` refer to the ids of the items in `data`, so rename them together.
   * The position of a step is its `currentStep`: 0 for "help" and 1 for "specifiedHelp".
   */
  getState = () => ({
    title: Language.get('txt954'),
    showSteps: false,
    steps: [
      { name: 'help', order: ['heading', 'helpOptions'] },
      {
        name: 'specifiedHelp',
        pageName: Language.get('txt958'),
        order: ['heading2', 'descriptionInput', 'note', 'agreement'],
      },
    ],
    data: dataObjectCreator<HelpItems>([
      createReadOnlyItem('heading', () => <Headings heading={Language.get('txt955')} />),
      { id: 'helpOptions', type: 'radio', options: topics, validatorMessageOnly: true },
      createReadOnlyItem('heading2', () => <Headings heading={Language.get('txt959')} />),
      {
        id: 'descriptionInput',
        type: 'text',
        placeholder: descriptionPlaceholder,
        validatorMessageOnly: true,
        fieldProps: {
          multiline: true,
          'aria-label': descriptionPlaceholder,
          textStyle: { minHeight: 150, fontSize: 16, textAlignVertical: 'top' },
        },
      },
      createReadOnlyItem('note', () => <Note textString={Language.get('txt960')} />),
      {
        id: 'agreement',
        type: 'checkboxes',
        options: [{ id: 'agreementId', label: Language.get('txt966') }],
        textStyleProps: { xClass: 'Paragraph1' },
        fieldStyle: { marginTop: 5 },
        validatorMessageOnly: true,
      },
    ]),
  });

  /**
   * Step 0 only leads on to a page, so it has the title and analytics id for continuing. Step 1
   * sends the report, so it has those for submitting.
   */
  buttonSetup = ({ currentStep }: FormScreenState<HelpFormTypes>) => {
    const isFirstPage = currentStep === 0;
    return {
      btn__onlyPrimary: true,
      pBtn__title: isFirstPage ? Language.get('txt202') : ButtonStrings.submit,
      pBtn__analytics: isFirstPage ? AnalyticsID.continueButton : AnalyticsID.finishButton,
    };
  };

  onPressPrimary(controller: FormController<HelpFormTypes>) {
    // The choice stays in the form's data on the second page. There the topic still has no page,
    // so the button runs the default action again. Without a choice, the result is undefined and
    // the default action runs too.
    const selectedTopic = topics.find(({ id }) => id === controller.state.data.helpOptions?.value);
    // The default action opens the form's second page.
    if (!selectedTopic?.page) return controller.onPressDefaults.primary();
    // For "appointments", the address ends in "collection/4-appointments". No slash is added
    // before "collection", so the setting has to end with one.
    const pageURL = `${settings.helpCentreURL}collection/${selectedTopic.page}`;
    controller.props.navigation.navigate(ScreenNames.OldWebview, createWebPageParams(pageURL));
  }

  /**
   * From the report, going back returns to the list of topics instead of leaving the form.
   */
  screenBackHandler = () => {
    const isFirstPage = this.context.state.currentStep === 0;
    if (isFirstPage) this.context.backHandler();
    else this.context.goToStep(0);
  };

  async submitForm(controller: FormController<HelpFormTypes>) {
    controller.setState({ showLoading: true });
    // Only the description is sent. `helpOptions` and `agreement` are taken out here so that the
    // type check below covers the remaining items.
    const { helpOptions, descriptionInput, agreement, ...unsentItems } = controller.state.data;
    // The compiler reports an error here if the form has an item that is missing in the destructuring.
    unsentItems satisfies NoFields;
    const remarks = descriptionInput?.value ?? '';
    // A failed request becomes undefined, so the lines below also run after a failure and the
    // loading state always ends.
    const response = await ProgramsService.postQuorvelaIssue({ remarks }).catch(() => undefined);
    controller.setState({ submitting: false, showLoading: false });
    // Covers both a failed request and a response with another result than 1. The form stays open,
    // so the description isn't lost and the patient can submit again.
    if (response?.result !== 1) {
      const message = 'Sorry, there was an error with submitting. Please try again.';
      return showError(message, { fallbackToRoot: true });
    }
    showSuccess(Language.get('txt962'), { fallbackToRoot: true });
    // Reached only after a successful report, because the error branch returns earlier.
    dispatchFromRoute(controller.props.route, StackActions.pop());
  }
}
