import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItem } from '@/modules/forms/types';
import { type Agreement, isAgreed } from '@/modules/modals/terms/agreements';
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

const dataTypes = ['policyVavadaRazirAvazi', 'vavadaRazirAvazi'] as const;

type TermsItem = CustomItem<{ agreementsObj: Record<string, Agreement[]> }>;

/** Submitting accepts both documents, unless the patient has unticked one on its page. */
export function DudezeFooter_TermsAndConditions({ item, setValue, targetData, sourceRequest }: ItemProps<TermsItem>) {
  const navigation = useNavigation();
  const { key, name } = useRoute();

  const acceptAll = useEffectEvent(() => {
    const accepted = (dataType: (typeof dataTypes)[number]) =>
      TAndCs[dataType].agreements.map(({ optional = false }) => ({ optional, value: true }));
    const agreementsObj = Object.fromEntries(dataTypes.map((dataType) => [dataType, accepted(dataType)]));
    if (!item.value) setValue(targetData, item.id)({ agreementsObj });
  });
  useEffect(() => acceptAll(), []);

  const opens = (dataType: (typeof dataTypes)[number]) => () =>
    navigation.navigate(ScreenNames.TermsAndConditions, {
      dataType,
      agreements: item.value?.agreementsObj[dataType],
      prevState: { key, name },
      __sourceRequest: sourceRequest(),
      extraScreenParams: { targetData, fieldName: item.id },
    });
  const functions = { $1: opens('vavadaRazirAvazi'), $2: opens('policyVavadaRazirAvazi') };
  return Language.get(item.valid === false ? 'txt1475' : 'txt1454', { functions });
}

DudezeFooter_TermsAndConditions.__validator = ({ value }: TermsItem) => ({
  valid: Object.values(value?.agreementsObj ?? {}).every(isAgreed),
});

DudezeFooter_TermsAndConditions.__screenParamsHandler = (write: SetItem, answer: ItemResult, item: TermsItem) => {
  const { source, dataType, value } = answer;
  if (source !== ScreenNames.TermsAndConditions || !dataType || !value) return false;
  write({ agreementsObj: { ...item.value?.agreementsObj, [dataType]: value } });
  return true;
};
