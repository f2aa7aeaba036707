/*
 * Builds the settings of a selector screen that lists the saved addresses from the store. The
 * first selection comes from the id in the route params. After that, `didUpdate` rebuilds the list
 * and the selection when the address book changes, so edits and deletions show up here. The header
 * and the cards open the entry screen and pass on the service type.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import Plus from '@tabler/icons/outline/plus.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ChoiceCard } from '@/modules/selectors/items/ChoiceCard';
import type { ItemSelectorSettingsFactory, ParamsFor, RowProps } from '@/modules/selectors/items/types';

import { ScreenNames } from '../addressBook/constants';
import type { AddressEntry } from '../addressBook/schemas';
import { getAddressEntries } from '../addressBook/slice';
import { AddressCardInitialBody, AddressDetails, EditLink } from '../components/AddressCard';

/** Lets the patient select, edit and add saved locations. */
export const AddressBook: ItemSelectorSettingsFactory<'AddressBook', AddressEntry> = (screen) => {
  /** Selects the address with this id. If the address was deleted, nothing is selected. */
  const createListState = (selectedID: string | undefined) => {
    const addresses = getAddressEntries(screen.storeState.AddressBook);
    return { data: addresses, selectedValues: addresses.filter(({ _id }) => _id === selectedID) };
  };

  return {
    defaultData: {
      title: screen.params.serviceType === 'pharmacy' ? 'Delivery Location' : 'Home Service Location',
      showConfirmButton: true,
      ...createListState(screen.params.currentValue),
    },
    headerTopComponent: <AddressBookHeader />,
    renderItem: AddressCardSelector,
    keyExtractor: ({ _id }) => _id,
    buttonTitle: () => 'Use this location',
    // The list is built from this slice, and `didUpdate` compares the same one, so the three must
    // stay in step.
    watch: (store) => store.AddressBook,
    didUpdate(previousSnapshot) {
      // `didUpdate` also runs after other changes, such as a new selection.
      const hasAddressBookChanged = previousSnapshot.storeState.AddressBook !== screen.storeState.AddressBook;
      // Compares by reference. Without this return, `setState` below would lead to another
      // `didUpdate`, which would set new arrays again, and so on without end.
      if (!hasAddressBookChanged) return;
      const [selectedAddress] = screen.state.selectedValues;
      // Looks up the address again by its id, because the selected object is still the version
      // from before the change. With no selection, the id is undefined and the new selection is
      // empty too.
      screen.setState(createListState(selectedAddress?._id));
    },
  };
};

function AddressBookHeader() {
  const navigation = useNavigation();
  // The header gets no props, so it reads the service type from the route.
  const { serviceType } = useRoute().params as ParamsFor<'AddressBook'>;
  const openNewEntry = () => navigation.navigate(ScreenNames.AddressBookEntry, { type: 'create', serviceType });
  return (
    <View style={styles.header}>
      <Text role="heading" xClass="Title1">
        Saved Locations
      </Text>
      <Touchable onPress={openNewEntry} style={styles.add}>
        <Plus aria-hidden width={16} height={16} color={Theme.Colors.brand.white} />
        <Text xClass={['Button3', 'whiteColor', 'textCenter']}>ADD</Text>
      </Touchable>
    </View>
  );
}

function AddressCardSelector({ item: savedAddress, selected: isSelected, onPress }: RowProps<AddressEntry>) {
  const navigation = useNavigation();
  const { serviceType } = useRoute().params as ParamsFor<'AddressBook'>;
  // Each service has its own default address, so an address can be the default for the pharmacy
  // but not for home service.
  const defaultFlags = { pharmacy: savedAddress.defaultPharmacy, homeservice: savedAddress.defaultHomeservice };
  // Without a service type, this is falsy whatever flags the address has.
  const isDefault = serviceType && defaultFlags[serviceType];
  const openEditor = () =>
    navigation.navigate(ScreenNames.AddressBookEntry, { type: 'edit', serviceType, entryID: savedAddress._id });
  return (
    <ChoiceCard
      selected={isSelected}
      onPress={() => onPress(savedAddress)}
      link={<EditLink title="Edit Location" itemName={savedAddress.name} onPress={openEditor} />}
    >
      <AddressCardInitialBody>
        <AddressDetails savedAddress={savedAddress} isDefault={isDefault} />
      </AddressCardInitialBody>
    </ChoiceCard>
  );
}

/**
 * The add button's radius of 16 is half its height of 32, which makes its ends round. Change the
 * two together.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingBottom: 5 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 32,
    paddingHorizontal: 15,
    borderRadius: 16,
    backgroundColor: Theme.Colors.brand.primary,
  },
});
