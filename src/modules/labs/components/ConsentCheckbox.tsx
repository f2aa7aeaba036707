import { useNavigation } from '@react-navigation/native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';
import { ScreenNames } from '@/modules/modals/terms/constants';

import { createDataPolicyParams } from '../consent';

type Props = {
  value?: boolean | null;
  onChange: (hasAgreed: boolean) => void;
  /** The patient can also agree on the terms screen. These params tell that screen where to return the consent. */
  resultRequest: ResultRequest & { extraScreenParams?: object };
};

export function ConsentCheckbox({ value, onChange, resultRequest }: Props) {
  const navigation = useNavigation();
  const openDataPolicy = () => {
    // The data policy has the same checkbox, and returns its value to the screen in `resultRequest`.
    const dataPolicyParams = createDataPolicyParams(value);
    navigation.navigate(ScreenNames.TermsAndConditions, { ...resultRequest, ...dataPolicyParams });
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
