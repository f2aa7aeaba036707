import { useNavigation } from '@react-navigation/native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';
import { ScreenNames } from '@/modules/modals/terms/constants';

import { dataPolicy } from '../consent';

type Props = {
  value?: boolean | null;
  onChange: (agrees: boolean) => void;
  /** Where the policy's own box answers. */
  request: ResultRequest & { extraScreenParams?: object };
};

export function ConsentCheckbox({ value, onChange, request }: Props) {
  const navigation = useNavigation();
  const read = () => navigation.navigate(ScreenNames.TermsAndConditions, { ...request, ...dataPolicy(value) });
  const label = (
    <>
      I agree to{' '}
      <Text role="link" xClass="Hyperlink1" onPress={read}>
        Ve-Vuvuziziz's data policy and consent.
      </Text>
    </>
  );
  return <SystemCheckbox value={value} checkboxLabel={label} onPress={() => onChange(!value)} />;
}
