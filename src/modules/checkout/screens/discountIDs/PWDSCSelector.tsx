import { useNavigation } from '@react-navigation/native';
import Checked from '@tabler/icons/filled/circle-check.svg';
import Circle from '@tabler/icons/outline/circle.svg';
import IDIcon from '@tabler/icons/outline/id.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { EditLink } from '@/modules/orders/components/AddressCard';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { getAllIDSets } from '@/modules/profiles/service';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { getUsableIDs } from '../../getUsableIDs';
import { idTypeNames } from './saveIDSet';

/** Which of the account's discount IDs go with the order. */
export function PWDSCSelector({ route }: ScreenProps<'Pharmacy/PWDSelector'>) {
  const navigation = useNavigation();
  const stored = useAppSelector((state) => state.Profile.idSetsIDs);
  const idSets = useAppSelector((state) => state.Profile.idSets);
  const [chosen, setChosen] = useState(route.params?.discountIDs ?? []);
  const { isLoaded, isBusy, hasFailed, isStale, refresh } = useRead(getAllIDSets, [], { refetchOnFocus: true });

  const isChosen = ({ idsetid }: DiscountIDReference) => chosen.some((one) => one.idsetid === idsetid);
  const toggle = (set: DiscountIDReference) =>
    setChosen(isChosen(set) ? chosen.filter(({ idsetid }) => idsetid !== set.idsetid) : [...chosen, set]);
  useSelectorResult<DiscountIDReference>('newDiscountID', (set) => isChosen(set) || toggle(set));

  // One that was just added or completed may not be known as such yet.
  const discountIDs = isBusy || hasFailed ? chosen : getUsableIDs(chosen, idSets);
  const attach = (
    <BottomButton
      onlyPrimary
      primaryTitle={discountIDs.length ? `Attach Selected ID (${discountIDs.length})` : 'Save'}
      onPressPrimary={() => navigation.navigate(ScreenNames.CheckoutInfo, { discountIDs }, { pop: true, merge: true })}
    />
  );
  const addMore = () => navigation.navigate(ScreenNames.PWDSCForm, { fromAddMore: true });

  return (
    <PlainScreen
      title="Senior / PWD Discounts"
      ready={isLoaded || !isBusy}
      lastComponent={isLoaded ? attach : undefined}
    >
      {isLoaded ? (
        <View style={styles.list}>
          {isStale && <LoadErrorLine contentName="Some of your discount IDs" onRetry={refresh} />}
          <View style={styles.row}>
            <Headings heading="Attached IDs" containerStyle={styles.fill} />
            <Button xClass="btn004Blue" title="Add More" onPress={addMore} />
          </View>
          {[...stored].reverse().map((set) => (
            <PWDSCItem key={set.idsetid} {...set} isChosen={isChosen(set)} onPress={() => toggle(set)} />
          ))}
        </View>
      ) : (
        <LoadingOrError contentName="Your discount IDs" hasFailed onRetry={refresh} />
      )}
    </PlainScreen>
  );
}

function PWDSCItem({
  profileid,
  idsetid,
  isChosen,
  onPress,
}: DiscountIDReference & { isChosen: boolean; onPress(): void }) {
  const navigation = useNavigation();
  const idSet = useAppSelector((state) => state.Profile.idSets[profileid]?.[idsetid]);
  if (!idSet) return null;
  const edit = () =>
    navigation.navigate(ScreenNames.PWDSCForm, { idSet, idSetId: idsetid, profileId: profileid, forEditing: true });
  const isIncomplete = hasMissingPictures(idSet);
  const selected = isChosen && !isIncomplete;
  const Mark = selected ? Checked : Circle;
  return (
    <Touchable
      {...pressableGroupProps}
      disabled={isIncomplete}
      onPress={onPress}
      style={[styles.card, selected && styles.selected]}
    >
      <Touchable role="checkbox" aria-checked={selected} disabled={isIncomplete} onPress={onPress} style={styles.row}>
        <IDIcon aria-hidden width={24} height={24} color={black} />
        <View style={styles.fill}>
          <Text xClass="Title3" numberOfLines={1}>
            {idSet.name}
          </Text>
          <Text xClass="Body3">{idTypeNames[idSet.idtype]}</Text>
          {isIncomplete && (
            <Text xClass={['Body3', 'crimson']}>Some photos are missing. Please edit this ID to add them.</Text>
          )}
        </View>
        <Mark aria-hidden width={26} height={26} color={selected ? primary : gray200} />
      </Touchable>
      <View style={styles.row}>
        <EditLink title="Edit" itemName={`${idSet.name}, ${idTypeNames[idSet.idtype]}`} onPress={edit} />
      </View>
    </Touchable>
  );
}

const { black, gray200, primary } = Theme.Colors.brand;

const styles = StyleSheet.create({
  list: { gap: 15, padding: 20, paddingBottom: 100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1, gap: 4 },
  card: { padding: 15, paddingBottom: 5, borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  selected: { borderColor: primary },
});
