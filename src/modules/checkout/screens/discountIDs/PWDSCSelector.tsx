/*
 * Lists the saved discount IDs and lets the patient tick the ones to use at checkout. The
 * selection is local state that starts from the route's `discountIDs`, while the cards come from
 * the store, which `getAllIDSets` refreshes. The form screen adds or edits a card and hands its
 * reference back through `useReturnTarget`. The button at the bottom then sends the selection to
 * the checkout screen.
 */
import { useNavigation } from '@react-navigation/native';
import Checked from '@tabler/icons/filled/circle-check.svg';
import Circle from '@tabler/icons/outline/circle.svg';
import IDIcon from '@tabler/icons/outline/id.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { EditLink } from '@/modules/orders/components/AddressCard';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { getAllIDSets } from '@/modules/profiles/service';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { getUsableIDCards } from '../../getUsableIDCards';
import { idTypeNames } from './saveIDSet';

/** Selects ID cards for the discounts of persons with disability (PWD) and senior citizens (SC). */
export function PWDSCSelector({ route }: ScreenProps<'Pharmacy/PWDSelector'>) {
  const navigation = useNavigation();
  const savedCards = useAppSelector((state) => state.Profile.idSetsIDs);
  const idSets = useAppSelector((state) => state.Profile.idSets);
  // The route supplies only the initial selection. Later changes of `discountIDs` don't reach this
  // state.
  const [selectedCards, setSelectedCards] = useState(route.params?.discountIDs ?? []);
  // Fetches again on focus, because the patient can come back from the form after changing or
  // removing a card.
  const { isLoaded, isBusy, hasFailed, isStale, refresh } = useQuery(getAllIDSets, [], { refetchOnFocus: true });

  // Compares IDs instead of objects, because the same card can arrive as different objects from
  // the route, the store and the form.
  const isSelected = ({ idsetid }: DiscountIDReference) =>
    selectedCards.some((selectedCard) => selectedCard.idsetid === idsetid);
  // Example: if A and B are selected, toggling A leaves [B], and toggling C gives [A, B, C].
  const toggleCard = (toggledCard: DiscountIDReference) => {
    const otherCards = selectedCards.filter(({ idsetid }) => idsetid !== toggledCard.idsetid);
    setSelectedCards(isSelected(toggledCard) ? otherCards : [...selectedCards, toggledCard]);
  };
  // An edited card can be selected already. Without the check, toggling would deselect it on the
  // return from the form.
  useReturnTarget<DiscountIDReference>('newDiscountID', (newCard) => {
    if (!isSelected(newCard)) toggleCard(newCard);
  });

  // `getUsableIDCards` drops cards that are missing or incomplete in the store, so the store must be up to date.
  const areIDSetsFresh = !isBusy && !hasFailed;
  // Until a fetch has succeeded, the selection passes unfiltered, so that a card that was just
  // completed isn't lost. Example: if one of two selected cards was removed, the button shows 2
  // during the fetch and 1 afterwards.
  const attachedCards = areIDSetsFresh ? getUsableIDCards(selectedCards, idSets) : selectedCards;
  // `pop` goes back to the checkout screen in the stack instead of pushing a second one, and
  // `merge` keeps its other parameters. An empty selection is sent too, so the patient can detach
  // the last card.
  const returnToCheckout = () =>
    navigation.navigate(ScreenNames.CheckoutInfo, { discountIDs: attachedCards }, { pop: true, merge: true });
  // `fromAddMore` makes the form return to this list after saving instead of going straight to the
  // checkout.
  const addCard = () => navigation.navigate(ScreenNames.PWDSCForm, { fromAddMore: true });
  const attachButton = (
    <BottomButton
      onlyPrimary
      primaryTitle={attachedCards.length ? `Attach Selected ID (${attachedCards.length})` : 'Save'}
      onPressPrimary={returnToCheckout}
    />
  );
  // Copies the array first, because `reverse` works in place and would change the array in the
  // store.
  const newestFirst = [...savedCards].reverse();

  return (
    <PlainScreen
      title="Senior / PWD Discounts"
      ready={isLoaded || !isBusy}
      lastComponent={isLoaded ? attachButton : undefined}
    >
      {isLoaded ? (
        <View style={styles.list}>
          {isStale && <LoadErrorLine contentName="Some of your discount IDs" onRetry={refresh} />}
          <View style={styles.row}>
            <Headings heading="Attached IDs" containerStyle={styles.column} />
            <Button xClass="btn004Blue" title="Add More" onPress={addCard} />
          </View>
          {newestFirst.map((savedCard) => (
            <PWDSCItem
              key={savedCard.idsetid}
              {...savedCard}
              isSelected={isSelected(savedCard)}
              onPress={() => toggleCard(savedCard)}
            />
          ))}
        </View>
      ) : (
        <LoadingOrError contentName="Your discount IDs" hasFailed onRetry={refresh} />
      )}
    </PlainScreen>
  );
}

type ItemProps = DiscountIDReference & { isSelected: boolean; onPress: () => void };

function PWDSCItem({ profileid, idsetid, isSelected, onPress }: ItemProps) {
  const navigation = useNavigation();
  const idSet = useAppSelector((state) => state.Profile.idSets[profileid]?.[idsetid]);
  // The references and the details are separate parts of the store. A reference without details
  // shows nothing.
  if (!idSet) return null;
  // `idSet` fills in the form, and `idSetId` makes saving update this card instead of creating
  // another one.
  const openForm = () =>
    navigation.navigate(ScreenNames.PWDSCForm, { idSet, idSetId: idsetid, profileId: profileid, forEditing: true });
  const typeName = idTypeNames[idSet.idtype];
  const isIncomplete = hasMissingPictures(idSet.ids, idSet.idtype);
  // An incomplete card looks unchecked even if it is in the selection, in line with
  // `getUsableIDCards`, which drops it.
  const isChecked = isSelected && !isIncomplete;
  const CheckIcon = isChecked ? Checked : Circle;
  // Both touchables call the same `onPress`, so a press beside the checkbox toggles the card as
  // well. The edit link stays outside the checkbox and isn't disabled, because editing is the way
  // to complete a card.
  return (
    <Touchable
      {...accessibleGroupProps}
      disabled={isIncomplete}
      onPress={onPress}
      style={[styles.card, isChecked && styles.checkedCard]}
    >
      <Touchable role="checkbox" aria-checked={isChecked} disabled={isIncomplete} onPress={onPress} style={styles.row}>
        <IDIcon aria-hidden width={24} height={24} color={black} />
        <View style={styles.column}>
          <Text xClass="Title3" numberOfLines={1}>
            {idSet.name}
          </Text>
          <Text xClass="Body3">{typeName}</Text>
          {isIncomplete && (
            <Text xClass={['Body3', 'crimson']}>Some photos are missing. Please edit this ID to add them.</Text>
          )}
        </View>
        <CheckIcon aria-hidden width={26} height={26} color={isChecked ? primary : gray200} />
      </Touchable>
      <View style={styles.row}>
        <EditLink title="Edit" itemName={`${idSet.name}, ${typeName}`} onPress={openForm} />
      </View>
    </Touchable>
  );
}

const { black, gray200, primary } = Theme.Colors.brand;

const styles = StyleSheet.create({
  list: { gap: 15, padding: 20, paddingBottom: 100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  column: { flex: 1, gap: 4 },
  card: { padding: 15, paddingBottom: 5, borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  checkedCard: { borderColor: primary },
});
