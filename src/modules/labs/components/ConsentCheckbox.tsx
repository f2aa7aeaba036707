import { useNavigation } from '@react-navigation/native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';
import { ScreenNames } from '@/modules/modals/terms/constants';

import { createDataPolicyParams } from '../consent';

type Props = {
  value?: boolean | null;
  onChange: (hasAgreed: boolean) => void;
  /** With these route params, the terms screen returns whether the patient agrees. */
  termsScreenParams: ResultRequest & { extraScreenParams?: object };
};

export function ConsentCheckbox({ value, onChange, termsScreenParams }: Props) {
  const navigation = useNavigation();
  const openDataPolicy = () =>
    navigation.navigate(ScreenNames.TermsAndConditions, { ...termsScreenParams, ...createDataPolicyParams(value) });
  const label = (
    <>
      I agree to{' '}
      <Text role="link" xClass="Hyperlink1" onPress={openDataPolicy}>
        Ve-Vuvuziziz's data policy and consent.
      </Text>
    </>
  );
  return <SystemCheckbox value={value} checkboxLabel={label} onPress={() => onChange(!value)} />;
}
