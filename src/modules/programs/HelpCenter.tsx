import { Headings } from '@/components/text/Headings';
import { Note } from '@/components/widgets/notes/Note';
import { settings } from '@/core/config';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { BaseForm } from '@/modules/forms/BaseForm';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { HostState } from '@/modules/forms/host/types';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { TextItem } from '@/modules/forms/items/text';
import type { NoFields } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { shown } from './identityItems';
import { ProgramsService } from './service';
import { webPageAt } from './webPageAt';

type Items = Partial<{ helpOptions: RadioListItem; descriptionInput: TextItem; agreement: CheckboxesListItem }>;
type Kind = { name: 'HelpCenter'; data: Items };

/** The one without a page on the help site leads to the issue report. */
const topics = [
  { id: 'appointments', label: 'Appointments', page: '4-appointments' },
  { id: 'healthCards', label: 'Health Cards', page: '5-healthcard' },
  { id: 'paymentAndRefund', label: 'Payments & Refunds', page: '6-payments-refunds' },
  { id: 'prescriptionAndMeds', label: 'Prescription & Medicine Delivery', page: '2-prescription-medicine-delivery' },
  { id: 'servicesAndPartner', label: 'Services & Partners', page: '7-services-and-partners' },
  { id: 'tessaline', label: 'Using Tessaline', page: '1-using-tessaline' },
  { id: 'quorvela', label: 'Quorvela' },
];

const placeholder = 'Describe your issue here';

export class HelpCenter extends BaseForm<Kind> {
  shouldScreenShowBackButton = true;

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
    data: dataObjectCreator<Items>([
      shown('heading', () => <Headings heading={Language.get('txt955')} />),
      { id: 'helpOptions', type: 'radio', options: topics, validatorMessageOnly: true },
      shown('heading2', () => <Headings heading={Language.get('txt959')} />),
      {
        id: 'descriptionInput',
        type: 'text',
        placeholder,
        validatorMessageOnly: true,
        fieldProps: {
          multiline: true,
          'aria-label': placeholder,
          textStyle: { minHeight: 150, fontSize: 16, textAlignVertical: 'top' },
        },
      },
      shown('note', () => <Note textString={Language.get('txt960')} />),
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

  buttonSetup = ({ currentStep }: HostState<Kind>) => ({
    btn__onlyPrimary: true,
    pBtn__title: currentStep ? ButtonStrings.submit : Language.get('txt202'),
    pBtn__analytics: currentStep ? AnalyticsID.finishButton : AnalyticsID.continueButton,
  });

  onPressPrimary(host: FormHost<Kind>) {
    const page = topics.find(({ id }) => id === host.state.data.helpOptions?.value)?.page;
    if (!page) return host.onPressDefaults.primary();
    host.props.navigation.navigate(ScreenNames.OldWebview, webPageAt(`${settings.helpCentreURL}collection/${page}`));
  }

  screenBackHandler = () => (this.context.state.currentStep ? this.context.goToStep(0) : this.context.backHandler());

  async submitForm(host: FormHost<Kind>) {
    host.setState({ showLoading: true });
    const { helpOptions, descriptionInput, agreement, ...unsent } = host.state.data;
    unsent satisfies NoFields;
    const remarks = descriptionInput?.value ?? '';
    const reply = await ProgramsService.postQuorvelaIssue({ remarks }).catch(() => undefined);
    host.setState({ submitting: false, showLoading: false });
    if (reply?.result !== 1) {
      const message = 'Sorry, there was an error with submitting. Please try again.';
      return showError(message, { fallbackToRoot: true });
    }
    showSuccess(Language.get('txt962'), { fallbackToRoot: true });
    dispatchFrom(host.props.route, StackActions.pop());
  }
}
