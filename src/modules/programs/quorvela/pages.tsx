/*
 * Describes the two pages of the registration form and creates their items. `steps` fixes the
 * layout by item ids, while `createFormItems` and `createThankYouItems` supply the items for these
 * ids, so an id has to be changed in both places. The first page is built when the form loads; the
 * second is built from the first page's items after a pre-registration has been sent.
 * `hasDiabetes` links the question about the diabetes type to the ticked conditions on both pages.
 */
import { useNavigation } from '@react-navigation/native';
import Heart from '@tabler/icons/outline/heart-handshake.svg';
import { StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { settings } from '@/core/config';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { StackActions } from '@/core/navigation/StackActions';
import type { FormPage } from '@/modules/forms/controller/types';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { PreviewItem } from '@/modules/forms/items/preview';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { createPersonalItems, createReadOnlyItem, type PersonalItems } from '../personalItems';
import type { PersonalDetails } from '../types';
import { conditionsOptions, diabetesTypesOptions } from './conditions';

/** The pages of the form. A list within `order` is a row of items. "__blank__" is an empty space in a row. */
export const steps: FormPage[] = [
  {
    name: 'Form',
    order: [
      'heading',
      ['firstname', 'middlename'],
      ['lastname', '__blank__'],
      ['birthdate', '__blank__'],
      'gender',
      'mobilenumber',
      'email',
      'conditions',
      'diabetesType',
      'consent',
    ],
  },
  {
    name: 'Thank you!',
    order: [
      'thanks',
      'logos',
      'divider',
      'headingPatientDetails',
      ['preview__firstname', 'preview__middlename'],
      'preview__lastname',
      ['preview__birthdate', 'preview__gender'],
      'preview__mobilenumber',
      'preview__email',
      'preview__conditions',
      'preview__diabetesType',
    ],
  },
];

/**
 * Items such as `heading` and `consent` are missing here although `steps` lists them, because they
 * have no value to send.
 */
export type QuorvelaFormItems = PersonalItems &
  Partial<{ conditions: CheckboxesListItem; diabetesType: RadioListItem }>;

/**
 * The unused first parameter is there because the form passes the item first and all items second.
 * Only the id `diabetes` counts: somebody who ticks just "At Risk Diabetes" isn't asked for a
 * type. Before anything is ticked, the result is `false`.
 */
const hasDiabetes = (_item: unknown, formItems: QuorvelaFormItems): boolean =>
  !!formItems.conditions?.value?.some(({ id }) => id === 'diabetes');

/**
 * Used for both the request and the preview, so the patient sees the date in the format in which
 * it was sent. Without a date the text is empty.
 */
export const formatBirthdate = ({ birthdate }: QuorvelaFormItems): string =>
  birthdate?.value ? toInstant(birthdate.value).format(calendarDateFormat) : '';

/** Creates the items of the first page, filled with the details that the app already knows. */
export const createFormItems = (
  details: PersonalDetails,
  { isPreRegistration }: { isPreRegistration: boolean },
): QuorvelaFormItems =>
  dataObjectCreator([
    createReadOnlyItem('heading', () => <Headings heading={Language.get('txt734')} />),
    ...createPersonalItems(details),
    {
      id: 'birthdate',
      type: 'date',
      label: Language.get('txt151'),
      placeholder: Language.get('txt432'),
      value: toPhil(details.birthdate, calendarDateFormat),
    },
    {
      id: 'email',
      type: 'email',
      label: Language.get('txt433'),
      placeholder: Language.get('txt434'),
      value: details.email,
    },
    {
      id: 'conditions',
      type: 'checkboxes',
      label: <Text xClass="Title3">{Language.get('txt735')}</Text>,
      options: conditionsOptions,
    },
    {
      id: 'diabetesType',
      type: 'radio',
      label: <Text xClass="Title3">{Language.get('txt737')}</Text>,
      options: diabetesTypesOptions,
      visible: hasDiabetes,
      // The question is required exactly while it is visible. Otherwise a patient without diabetes
      // would have to answer a question that isn't shown. A type chosen before "Diabetes" was
      // unticked does no harm, because `getConditionCodes` reads the type only for a ticked
      // `diabetes`.
      optional: (item, formItems) => !hasDiabetes(item, formItems),
    },
    createReadOnlyItem('consent', isPreRegistration ? NewsletterConsent : ProgramConsent),
  ]);

/** Creates the items of the page "Thank you!", which shows what the patient has sent. */
export function createThankYouItems(items: QuorvelaFormItems): FormItems {
  // The radio item holds the id of the option, but the preview needs its text: `type2` becomes
  // "Type 2". Without a choice the result is `undefined`.
  const diabetesType = diabetesTypesOptions.find(({ id }) => id === items.diabetesType?.value);
  // The prefix keeps the previews apart from the input items, since both end up in the same form
  // data: `email` becomes `preview__email`, the id that `steps` expects. If no value is given, or
  // `undefined`, the preview takes the value of the input item, which suits plain texts but not
  // ids or dates.
  const createPreview = (
    id: keyof QuorvelaFormItems,
    label: string,
    value: PreviewItem['value'] = items[id]?.value,
  ): PreviewItem => ({
    id: `preview__${id}`,
    type: 'preview',
    label,
    value,
    optional: true,
  });
  // The values are read once, when the items are created, so this must run after the patient has
  // finished the input.
  return dataObjectCreator([
    createReadOnlyItem('thanks', () => (
      <Headings heading={Language.get('txt739')} subheading={Language.get('txt740')} />
    )),
    createReadOnlyItem('logos', Logos),
    createReadOnlyItem('divider', () => <DashDivider />),
    createReadOnlyItem('headingPatientDetails', () => <Headings heading="Patient Details" />),
    createPreview('firstname', Language.get('txt162')),
    createPreview('middlename', Language.get('txt163')),
    createPreview('lastname', Language.get('txt164')),
    createPreview('birthdate', Language.get('txt151'), formatBirthdate(items)),
    createPreview('gender', Language.get('txt152'), items.gender?.value ? 'Female' : 'Male'),
    createPreview('mobilenumber', 'Mobile No.'),
    createPreview('email', 'Email'),
    createPreview('conditions', Language.get('txt741')),
    { ...createPreview('diabetesType', Language.get('txt742'), diabetesType?.value), visible: hasDiabetes },
  ]);
}

/**
 * `createFormItems` refers to this constant further up. That works because it is called only after
 * the whole module has been evaluated.
 */
const NewsletterConsent = () => <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt736')}</Text>;

/**
 * Has to be rendered as a component, not called as a function that returns text, because it uses
 * the hook `useNavigation`.
 */
function ProgramConsent() {
  const navigation = useNavigation();
  // `push` puts the document on top of the form, so the patient returns to the answers already
  // entered. No slash is inserted after `filesURL`, so the setting must end with one.
  const openDocument = (fileName: string) => {
    const url = `${settings.filesURL}quorvela/${fileName}`;
    navigation.dispatch(StackActions.push(ScreenNames.PDFViewer, { url }));
  };
  // The text contains the links `$1` and `$2`.
  const linkHandlers = {
    $1: () => openDocument('Quorvela_TC.pdf'),
    $2: () => openDocument('Quorvela_Privacy.pdf'),
  };
  // The keys of `linkHandlers` must match the placeholders in the text, also in translations. `$1`
  // opens the terms file and `$2` the privacy file.
  return <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt756', { functions: linkHandlers })}</Text>;
}

/**
 * Pure decoration, so `aria-hidden` keeps it from screen readers. The thin line between the images
 * is as high as the heart.
 */
const Logos = () => (
  <View aria-hidden style={styles.logos}>
    <Logo width={70} height={70} />
    <View style={styles.separator} />
    <Heart width={50} height={50} color={Theme.Colors.brand.purple} />
  </View>
);

const styles = StyleSheet.create({
  logos: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 20, paddingVertical: 10 },
  separator: { width: 1, height: 50, backgroundColor: Theme.Colors.brand.gray200 },
});
