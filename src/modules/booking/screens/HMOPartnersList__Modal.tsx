import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { RadioListPanel } from '@/components/modal/RadioListPanel';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';
import { Language } from '@/texts/Language';

/** Asks which of the health cards that a doctor takes is the patient's. */
export function HMOPartnersList__Modal({ route }: ScreenProps<'Modal__HMOPartnersList'>) {
  const { data = [], prevState, __sourceRequest, extraScreenParams } = route.params;
  const navigation = useNavigation();
  const [value, setValue] = useState(route.params.selected);
  useBackKey(navigation.goBack);

  const answer = () =>
    returnTo(prevState, { [__sourceRequest]: { [extraScreenParams._key]: { ...extraScreenParams, value } } });

  return (
    <ModalWrapper>
      <RadioListPanel
        heading={Language.get('txt405')}
        label={Language.get('txt404')}
        options={data.map(({ partnercode, name }) => ({ id: partnercode, label: name }))}
        selected={value}
        onSelect={setValue}
        onConfirm={answer}
        onCancel={navigation.goBack}
      />
    </ModalWrapper>
  );
}
