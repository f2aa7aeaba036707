import { useNavigation } from '@react-navigation/native';
import Card from '@tabler/icons/outline/id.svg';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RadioButton } from '@/components/buttons/RadioButton';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Headings } from '@/components/text/Headings';
import { Theme } from '@/components/theme/Theme';
import { Note } from '@/components/widgets/notes/Note';
import { ModalKeys } from '@/modules/modals/simpleAlert/constants';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import { Language } from '@/texts/Language';

import { insurerOf, isOnline, ruleTypeOf } from '../answers';
import { ScreenNames } from '../routeNames';
import type { BookingItemProps, BookingItems, SharedData } from '../types';

const ANSWER_KEY = 'RenderItem__HMOItem';

function offeredCards(data: BookingItems, { formConfiguration, availableHMOs, hmoByType }: SharedData) {
  if (formConfiguration.shouldShowHMOFirst) return availableHMOs;
  return data.consultType.value ? hmoByType[ruleTypeOf(data)] : [];
}

function useHealthCard({ item, formData, sharedData, setValue, targetData }: BookingItemProps<'healthCard'>) {
  const navigation = useNavigation();
  const offered = offeredCards(formData, sharedData);
  const selected = item.value ?? null;
  /** Null until the patient has said. */
  const [willUseCard, setWillUseCard] = useState(item.willSelectHMO ?? null);
  const store = (code: string | null) => setValue(targetData, item.id)(code, { willSelectHMO: undefined });

  const keepToOfferedCards = useEffectEvent(() => {
    if (willUseCard === null && selected !== null) setWillUseCard(selected !== '');
    const isOffered = offered.some(({ partnercode }) => partnercode === selected);
    if (!offered.length) store('');
    else store(willUseCard && !isOffered ? null : selected);
  });
  // The type decides which cards are offered.
  useEffect(() => keepToOfferedCards(), [formData.consultType.value]);

  const request = useSelectorResult<{ [ANSWER_KEY]?: { value: string } }>(ANSWER_KEY, (answer) =>
    store(answer[ANSWER_KEY]?.value ?? selected),
  );

  return {
    hasOffer: offered.length > 0,
    willUseCard,
    sayNo() {
      setWillUseCard(false);
      store('');
    },
    sayYes() {
      if (willUseCard) return;
      setWillUseCard(true);
      store(null);
      navigation.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: ModalKeys.HealthCard });
    },
    chooseCard: () =>
      navigation.navigate(
        ScreenNames.HMOPartnersList,
        { ...request, extraScreenParams: { _key: ANSWER_KEY }, data: offered, selected },
        { pop: true },
      ),
  };
}

/** Whether a health card pays, and which. */
export function RenderItem__HMOItem(props: BookingItemProps<'healthCard'>) {
  const { item, formData, sharedData } = props;
  const { hasOffer, willUseCard, sayNo, sayYes, chooseCard } = useHealthCard(props);

  if (!sharedData.hmoCount) return <Note textString={Language.get('txt418')} />;
  if (!hasOffer) {
    return !!formData.consultType.value && <Note textString={Language.get(isOnline(formData) ? 'txt420' : 'txt419')} />;
  }
  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt399')} />
      <View role="radiogroup" aria-label={Language.get('txt399')} style={styles.row}>
        <RadioButton title={Language.get('txt401')} isChosen={willUseCard === false} onPress={sayNo} />
        <RadioButton title={Language.get('txt400')} isChosen={willUseCard === true} onPress={sayYes} />
      </View>
      {willUseCard && (
        <ListSelection
          value={item.value || null}
          icon={<Card aria-hidden width={28} height={28} color={Theme.Colors.brand.dodgerblue} strokeWidth={1.5} />}
          title={item.value && (insurerOf(formData, sharedData)?.name ?? 'Unknown')}
          placeHolder={Language.get('txt404')}
          onPress={chooseCard}
          actionTitle={Language.get('txt137')}
          actionOnPress={chooseCard}
        />
      )}
    </View>
  );
}

RenderItem__HMOItem.__validator = ({ value }: BookingItems['healthCard']) => ({ valid: value != null || null });

const styles = StyleSheet.create({ item: { gap: 10 }, row: { flexDirection: 'row', gap: 10 } });
