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
import type { FormPage } from '@/modules/forms/host/types';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { PreviewItem } from '@/modules/forms/items/preview';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { type IdentityItems, identityItems, shown } from '../identityItems';
import type { Identity } from '../types';
import { conditionsOptions, diabetesTypesOptions } from './conditions';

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

export type QuorvelaItems = IdentityItems & Partial<{ conditions: CheckboxesListItem; diabetesType: RadioListItem }>;

const hasDiabetes = (_item: unknown, data: QuorvelaItems): boolean =>
  !!data.conditions?.value?.some(({ id }) => id === 'diabetes');

export const birthdayOf = (data: QuorvelaItems): string =>
  data.birthdate?.value ? toInstant(data.birthdate.value).format(calendarDateFormat) : '';

export const formItemsFor = (known: Identity, preregister: boolean): QuorvelaItems =>
  dataObjectCreator([
    shown('heading', () => <Headings heading={Language.get('txt734')} />),
    ...identityItems(known),
    {
      id: 'birthdate',
      type: 'date',
      label: Language.get('txt151'),
      placeholder: Language.get('txt432'),
      value: toPhil(known.birthdate, calendarDateFormat),
    },
    {
      id: 'email',
      type: 'email',
      label: Language.get('txt433'),
      placeholder: Language.get('txt434'),
      value: known.email,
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
      optional: (item, data) => !hasDiabetes(item, data),
    },
    shown('consent', preregister ? NewsletterConsent : ProgramConsent),
  ]);

/** The thank-you page, with what was sent. */
export function thanksItemsFor(data: QuorvelaItems): FormItems {
  const diabetesType = diabetesTypesOptions.find(({ id }) => id === data.diabetesType?.value);
  const preview = (
    id: keyof QuorvelaItems,
    label: string,
    value: PreviewItem['value'] = data[id]?.value,
  ): PreviewItem => ({
    id: `preview__${id}`,
    type: 'preview',
    label,
    value,
    optional: true,
  });
  return dataObjectCreator([
    shown('thanks', () => <Headings heading={Language.get('txt739')} subheading={Language.get('txt740')} />),
    shown('logos', Logos),
    shown('divider', () => <DashDivider />),
    shown('headingPatientDetails', () => <Headings heading="Patient Details" />),
    preview('firstname', Language.get('txt162')),
    preview('middlename', Language.get('txt163')),
    preview('lastname', Language.get('txt164')),
    preview('birthdate', Language.get('txt151'), birthdayOf(data)),
    preview('gender', Language.get('txt152'), data.gender?.value ? 'Female' : 'Male'),
    preview('mobilenumber', 'Mobile No.'),
    preview('email', 'Email'),
    preview('conditions', Language.get('txt741')),
    { ...preview('diabetesType', Language.get('txt742'), diabetesType?.value), visible: hasDiabetes },
  ]);
}

const NewsletterConsent = () => <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt736')}</Text>;

function ProgramConsent() {
  const navigation = useNavigation();
  const opens = (name: string) => () =>
    navigation.dispatch(StackActions.push(ScreenNames.PDFViewer, { url: `${settings.filesURL}quorvela/${name}` }));
  const functions = { $1: opens('Quorvela_TC.pdf'), $2: opens('Quorvela_Privacy.pdf') };
  return <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt756', { functions })}</Text>;
}

const Logos = () => (
  <View aria-hidden style={styles.logos}>
    <Logo width={70} height={70} />
    <View style={styles.rule} />
    <Heart width={50} height={50} color={Theme.Colors.brand.purple} />
  </View>
);

const styles = StyleSheet.create({
  logos: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 20, paddingVertical: 10 },
  rule: { width: 1, height: 50, backgroundColor: Theme.Colors.brand.gray200 },
});
