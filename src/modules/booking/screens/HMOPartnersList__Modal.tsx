import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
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
      <ModalPanel style={styles.panel}>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {Language.get('txt405')}
        </Text>
        <ScrollView role="radiogroup" aria-label={Language.get('txt404')}>
          {data.map(({ partnercode, name }) => (
            <RadioSelection
              key={partnercode}
              label={name}
              selected={partnercode === value}
              onPress={() => setValue(partnercode)}
            />
          ))}
        </ScrollView>
        <View style={styles.buttons}>
          <Button xClass="btn004Unselected" title={Language.get('txt261')} onPress={navigation.goBack} />
          <Button
            xClass={value ? 'btn004Blue' : 'btn004BlueDisabled'}
            title={Language.get('txt297')}
            disabled={!value}
            onPress={answer}
          />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, gap: 15, maxHeight: 570 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
