/*
 * Stores the answer to the health card question and keeps it in line with the cards that apply to
 * the chosen consultation type. `useHealthCard` combines the stored partner code with a local
 * Yes/No state, checks both again when the consultation type changes, and gets the chosen card
 * back from a separate list screen through route params. The component then shows a note, nothing,
 * or the question itself. Writes to the form go through `saveCard`.
 */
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
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { Language } from '@/texts/Language';

import { getInsurer, getScheduleType, isOnline } from '../formData';
import { ScreenNames } from '../routeNames';
import type { BookingItemProps, BookingItems, SharedData } from '../types';

/** The route param in which `HMOPartnersList` returns the selected health card. */
const RESULT_KEY = 'RenderItem__HMOItem';

/**
 * If the card is asked first, there may be no consultation type yet, so the full list applies.
 * Otherwise the list depends on the type and is empty until one is chosen.
 */
function getAcceptedCards(formData: BookingItems, { formConfiguration, availableHMOs, hmoByType }: SharedData) {
  if (formConfiguration.shouldShowHMOFirst) return availableHMOs;
  return formData.consultType.value ? hmoByType[getScheduleType(formData)] : [];
}

/**
 * The Yes/No answer needs its own state because a null value is ambiguous: it can mean "not
 * answered" or "Yes, but no card chosen yet".
 */
function useHealthCard(props: BookingItemProps<'healthCard'>) {
  const { item, formData, sharedData, setValue: createSetter, targetData } = props;
  const navigation = useNavigation();
  const acceptedCards = getAcceptedCards(formData, sharedData);
  const selectedCard = item.value ?? null;
  /** Null until the patient has answered "Yes" or "No". */
  const [willUseCard, setWillUseCard] = useState(item.willSelectHMO ?? null);
  // `partnerCode` is '' if the patient pays without a health card, and null while the patient still has to choose a
  // card.
  const saveCard = (partnerCode: string | null) => {
    const updateItem = createSetter(targetData, item.id);
    // `willSelectHMO` only supplies the initial Yes/No state, so each save resets it.
    updateItem(partnerCode, { willSelectHMO: undefined });
  };

  const updateSelectedCard = useEffectEvent(() => {
    // Derives the answer from a stored value: '' gives "No", a code such as 'ABC' gives "Yes", and
    // null leaves the question open.
    if (willUseCard === null && selectedCard !== null) setWillUseCard(selectedCard !== '');
    const isCardAccepted = acceptedCards.some(({ partnercode }) => partnercode === selectedCard);
    // With no card to choose from, '' is stored. The validator accepts it, so this question
    // doesn't hold up the form.
    if (acceptedCards.length === 0) saveCard('');
    else if (willUseCard && !isCardAccepted) saveCard(null);
    // The card stays the same, but saving it starts its validation. The form then shows the next fields.
    else saveCard(selectedCard);
  });
  // Runs on mount and when the consultation type changes, since a card accepted online may not be
  // accepted at the clinic.
  useEffect(() => updateSelectedCard(), [formData.consultType.value]);

  // If the result has no value for this key, the current card is kept.
  const cardListRequest = useReturnTarget<{ [RESULT_KEY]?: { value: string } }>(RESULT_KEY, (result) =>
    saveCard(result[RESULT_KEY]?.value ?? selectedCard),
  );
  const openCardList = () =>
    navigation.navigate(
      ScreenNames.HMOPartnersList,
      { ...cardListRequest, extraScreenParams: { _key: RESULT_KEY }, data: acceptedCards, selected: selectedCard },
      { pop: true },
    );

  const handlePressNo = () => {
    // The local state selects the radio button, while the empty string is what the form stores.
    setWillUseCard(false);
    saveCard('');
  };
  const handlePressYes = () => {
    // Without this check, a second press on "Yes" would clear the chosen card and open the alert
    // again.
    if (willUseCard) return;
    setWillUseCard(true);
    saveCard(null);
    navigation.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: ModalKeys.HealthCard });
  };
  return { hasAcceptedCards: acceptedCards.length > 0, willUseCard, handlePressNo, handlePressYes, openCardList };
}

/** Asks whether the patient wants to pay with a health card, and with which health card. */
export function RenderItem__HMOItem(props: BookingItemProps<'healthCard'>) {
  const { item, formData, sharedData } = props;
  // The hook runs before the early returns below, so its effect still stores a value when only a
  // note, or nothing, is shown.
  const { hasAcceptedCards, willUseCard, handlePressNo, handlePressYes, openCardList } = useHealthCard(props);

  if (!sharedData.hmoCount) return <Note textString={Language.get('txt418')} />;
  if (!hasAcceptedCards) {
    // An empty list means nothing until a consultation type is chosen, so no note appears yet.
    if (!formData.consultType.value) return null;
    return <Note textString={Language.get(isOnline(formData) ? 'txt420' : 'txt419')} />;
  }
  const insurerName = getInsurer(formData, sharedData)?.name ?? 'Unknown';
  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt399')} />
      <View role="radiogroup" aria-label={Language.get('txt399')} style={styles.row}>
        <RadioButton title={Language.get('txt401')} isChosen={willUseCard === false} onPress={handlePressNo} />
        <RadioButton title={Language.get('txt400')} isChosen={willUseCard === true} onPress={handlePressYes} />
      </View>
      {willUseCard && (
        <ListSelection
          value={item.value || null}
          icon={<Card aria-hidden width={28} height={28} color={Theme.Colors.brand.dodgerblue} strokeWidth={1.5} />}
          title={item.value && insurerName}
          placeHolder={Language.get('txt404')}
          onPress={openCardList}
          actionTitle={Language.get('txt137')}
          actionOnPress={openCardList}
        />
      )}
    </View>
  );
}

// The loose comparison lets '' pass as a complete answer, while null and undefined give null.
RenderItem__HMOItem.__validator = ({ value }: BookingItems['healthCard']) => ({ valid: value != null || null });

const styles = StyleSheet.create({ item: { gap: 10 }, row: { flexDirection: 'row', gap: 10 } });
