/*
 * Shows the health cards passed in the route params as a radio list and sends the confirmed code
 * back to the previous route. The choice lives in local state until then, so cancelling or
 * pressing the back key leaves the form's card unchanged.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { RadioListPanel } from '@/components/modal/RadioListPanel';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';
import { Language } from '@/texts/Language';

/** Lets the patient choose one of the health cards that the doctor accepts. */
export function HMOPartnersList__Modal({ route }: ScreenProps<'Modal__HMOPartnersList'>) {
  const { data: healthCards = [], prevState: previousRoute } = route.params;
  const navigation = useNavigation();
  // Starts with the card already selected in the form, so confirming without a change returns the
  // same code.
  const [selectedCode, setSelectedCode] = useState(route.params.selected);
  useBackKey(navigation.goBack);

  const returnSelectedCard = () => {
    // The caller chooses both names, the param and the key inside it. It finds the result only if
    // they are passed back unchanged.
    const { __sourceRequest: paramName, extraScreenParams } = route.params;
    const { _key: formItemID } = extraScreenParams;
    // The previous screen receives route params such as `{ card: { hmo: { _key: 'hmo', value: 'ABC' } } }`.
    return returnTo(previousRoute, {
      [paramName]: {
        [formItemID]: { ...extraScreenParams, value: selectedCode },
      },
    });
  };

  return (
    <ModalWrapper>
      <RadioListPanel
        heading={Language.get('txt405')}
        label={Language.get('txt404')}
        options={healthCards.map(({ partnercode, name }) => ({ id: partnercode, label: name }))}
        selected={selectedCode}
        onSelect={setSelectedCode}
        onConfirm={returnSelectedCard}
        onCancel={navigation.goBack}
      />
    </ModalWrapper>
  );
}
