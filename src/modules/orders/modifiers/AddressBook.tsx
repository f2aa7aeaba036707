import { useNavigation, useRoute } from '@react-navigation/native';
import Plus from '@tabler/icons/outline/plus.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { RootState } from '@/core/store/rootReducer';
import { ChoiceCard } from '@/modules/selectors/items/ChoiceCard';
import type { ItemModifier, ParamsFor, RowProps } from '@/modules/selectors/items/types';
import { useAnswer } from '@/modules/selectors/useAnswer';

import { ScreenNames } from '../addressBook/constants';
import type { AddressEntry } from '../addressBook/replies';
import { AddressCardInitialBody, AddressLines, EditLink } from '../components/AddressCard';

const ANSWER_KEY = 'UpdateAddressEntry';

type Edit = { value?: AddressEntry };

const entriesIn = ({ AddressBook: { entriesInfo, entryObjects } }: RootState) =>
  entriesInfo.list.flatMap((id) => entryObjects[id] ?? []);

/** The saved places, to which the patient can add one. */
export const AddressBook: ItemModifier<'AddressBook', AddressEntry> = (host) => {
  /** The mark follows its entry through edits, and leaves the book with it. */
  const withMarkOn = (id: string | undefined) => {
    const data = entriesIn(host.store);
    return { data, selectedValues: data.filter(({ _id }) => _id === id) };
  };

  /** The edited entry is here before the book has been fetched again. */
  function takeEdit({ value }: Edit) {
    const edited = (entry: AddressEntry) => (entry._id === value?._id ? { ...entry, ...value } : entry);
    host.setState({ data: host.state.data.map(edited), selectedValues: host.state.selectedValues.map(edited) });
  }

  return {
    defaultData: {
      title: host.params.serviceType === 'pharmacy' ? 'Delivery Location' : 'Home Service Location',
      showConfirmButton: true,
      ...withMarkOn(host.params.currentValue),
    },
    headerTopComponent: <AddressBookHeader onEdited={takeEdit} />,
    renderItem: AddressCardSelector,
    keyExtractor: ({ _id }) => _id,
    buttonTitle: () => 'Use this location',
    watch: (store) => store.AddressBook,
    didUpdate(before) {
      if (before.store.AddressBook === host.store.AddressBook) return;
      host.setState(withMarkOn(host.state.selectedValues[0]?._id));
    },
  };
};

function AddressBookHeader({ onEdited }: { onEdited: (edit: Edit) => void }) {
  const navigation = useNavigation();
  const { serviceType } = useRoute().params as ParamsFor<'AddressBook'>;
  const onAdd = () => navigation.navigate(ScreenNames.AddressBookEntry, { type: 'create', serviceType });
  useAnswer(ANSWER_KEY, onEdited);
  return (
    <View style={styles.header}>
      <Text role="heading" xClass="Title1">
        Saved Locations
      </Text>
      <Touchable onPress={onAdd} style={styles.add}>
        <Plus aria-hidden width={16} height={16} color={Theme.Colors.brand.white} />
        <Text xClass={['Button3', 'whiteColor', 'textCenter']}>ADD</Text>
      </Touchable>
    </View>
  );
}

function AddressCardSelector({ item, selected, onPress }: RowProps<AddressEntry>) {
  const navigation = useNavigation();
  const { key, name, params } = useRoute();
  const { serviceType } = params as ParamsFor<'AddressBook'>;
  const isDefault =
    serviceType && { pharmacy: item.defaultPharmacy, homeservice: item.defaultHomeservice }[serviceType];
  const edit = () =>
    navigation.navigate(ScreenNames.AddressBookEntry, {
      type: 'edit',
      prevState: { key, name },
      __sourceRequest: ANSWER_KEY,
      serviceType,
      entryID: item._id,
    });
  return (
    <ChoiceCard
      selected={selected}
      onPress={() => onPress(item)}
      link={<EditLink title="Edit Location" of={item.name} onPress={edit} />}
    >
      <AddressCardInitialBody>
        <AddressLines entry={item} isDefault={isDefault} />
      </AddressCardInitialBody>
    </ChoiceCard>
  );
}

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
