import { useNavigation } from '@react-navigation/native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';
import { ScreenNames } from '@/modules/modals/terms/constants';

import { createDataPolicyParams } from '../consent';

type Props = {
  value?: boolean | null;
  onChange: (hasAgreed: boolean) => void;
  /** The screen and the route param to which the terms screen returns the patient's answer. */
  returnTarget: ResultRequest & { extraScreenParams?: object };
};

export function ConsentCheckbox({ value, onChange, returnTarget }: Props) {
  const navigation = useNavigation();
  const openDataPolicy = () => {
    // The terms screen has the same checkbox, so it needs the current value.
    const policyParams = createDataPolicyParams(value);
    navigation.navigate(ScreenNames.TermsAndConditions, { ...returnTarget, ...policyParams });
  };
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
