/*
 * Supplies the header and the terms footer of the sign-up form. The footer starts with every
 * agreement accepted and links to the documents. Changes made in a document return through
 * `__screenParamsHandler`, which stores them in the item's value; `__validator` then checks that
 * value, and the footer switches its text if it is invalid.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItemValue } from '@/modules/forms/types';
import { type Agreement, hasRequiredAgreements } from '@/modules/modals/terms/agreements';
import { ScreenNames } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import { Language } from '@/texts/Language';

export const DudezeHeader_GroupStartSignUp = () => (
  <View style={{ gap: 8 }}>
    <Text role="heading" xClass="Title1">
      {Language.get('txt1452')}
    </Text>
    <Text xClass="Paragraph1">{Language.get('txt1453')}</Text>
  </View>
);

/** The privacy policy and the terms. */
const documentTypes = ['policyVavadaRazirAvazi', 'vavadaRazirAvazi'] as const;
type DocumentType = (typeof documentTypes)[number];

/**
 * The keys are the document types, so each document's agreements can be replaced separately.
 */
type TermsItem = CustomItem<{ agreementsObj: Record<string, Agreement[]> }>;

/**
 * Keeps the `optional` flag, with false as the default, next to the value: `{}` becomes `{
 * optional: false, value: true }`.
 */
function acceptAllDocuments() {
  const agreementsByType = documentTypes.map((dataType) => {
    const acceptedAgreements = TAndCs[dataType].agreements.map(({ optional = false }) => ({ optional, value: true }));
    return [dataType, acceptedAgreements];
  });
  return { agreementsObj: Object.fromEntries(agreementsByType) };
}

/**
 * By submitting the form, the patient agrees to the terms and the privacy policy. To reject a document, the patient
 * opens the document and unticks the agreement there.
 */
export function DudezeFooter_TermsAndConditions({
  item,
  setValue: createSetter,
  targetData,
  sourceRequest: getResultParamName,
}: ItemProps<TermsItem>) {
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();

  // An existing value is kept, so mounting the footer again doesn't tick agreements that the
  // patient has unticked. The effect event reads the current props although the effect runs only
  // on mount.
  const setInitialValue = useEffectEvent(() => {
    if (item.value) return;
    const setAgreements = createSetter(targetData, item.id);
    setAgreements(acceptAllDocuments());
  });
  useEffect(() => setInitialValue(), []);

  const openDocument = (dataType: DocumentType) =>
    navigation.navigate(ScreenNames.TermsAndConditions, {
      dataType,
      agreements: item.value?.agreementsObj[dataType],
      prevState: { key: routeKey, name: routeName },
      __sourceRequest: getResultParamName(),
      extraScreenParams: { targetData, fieldName: item.id },
    });
  const linkHandlers = {
    $1: () => openDocument('vavadaRazirAvazi'),
    $2: () => openDocument('policyVavadaRazirAvazi'),
  };
  // A strict comparison, because `valid` can be undefined, which doesn't count as a rejection.
  const isRejected = item.valid === false;
  return Language.get(isRejected ? 'txt1475' : 'txt1454', { functions: linkHandlers });
}

// One document that fails the check makes the whole item invalid.
DudezeFooter_TermsAndConditions.__validator = ({ value }: TermsItem) => ({
  valid: Object.values(value?.agreementsObj ?? {}).every(hasRequiredAgreements),
});

/** Saves which agreements the patient has ticked in a document. */
DudezeFooter_TermsAndConditions.__screenParamsHandler = (
  setAgreements: SetItemValue,
  result: ItemResult,
  item: TermsItem,
) => {
  // Returning false leaves the value unchanged for results of other screens or incomplete ones.
  // Otherwise only the entry of the returned document is replaced.
  const { source, dataType, value: agreements } = result;
  if (source !== ScreenNames.TermsAndConditions || !dataType || !agreements) return false;
  setAgreements({ agreementsObj: { ...item.value?.agreementsObj, [dataType]: agreements } });
  return true;
};
