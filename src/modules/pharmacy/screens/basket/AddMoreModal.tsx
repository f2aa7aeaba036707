/*
 * Offers three ways to add to the basket, as buttons built from one `options` list. Two of them
 * open the same file selector and differ only in the tab they preselect, while the third goes to
 * the pharmacy landing through the shared helper. The modal is opened by pushing the exported
 * `addMoreModal` settings.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { CloseButton, ModalTitle } from '../../components/modalParts';
import { openPharmacyLanding } from '../../openBasket';
import { ScreenNames } from '../../routeNames';

function AddMoreModal({ modal: { close } }: ModalContentProps) {
  const navigation = useNavigation();
  const options = [
    {
      title: 'Prescription from a Tessaline Doctor',
      openScreen: () => navigation.navigate(ScreenNames.FileSelector, { selectedTab: 'select' }),
    },
    {
      title: 'Upload a File or Photo',
      openScreen: () => navigation.navigate(ScreenNames.FileSelector, { selectedTab: 'upload' }),
    },
    { title: 'Chose from the Catalog', openScreen: () => openPharmacyLanding(navigation) },
  ];

  return (
    <ModalPanel>
      <CloseButton onPress={close} />
      <ModalTitle>Add Items to Basket</ModalTitle>
      <View style={styles.options}>
        {options.map(({ title, openScreen }) => (
          <Button
            key={title}
            title={title}
            xClass={['btn008', 'btn004Unselected']}
            style={styles.option}
            onPress={() => {
              // None of the `openScreen` functions closes the modal, so it has to happen here,
              // before the navigation starts.
              close();
              openScreen();
            }}
          />
        ))}
      </View>
    </ModalPanel>
  );
}

/**
 * `ModalSettings` pairs the component with the name that identifies it, so callers need only this
 * object.
 */
export const addMoreModal: ModalSettings = { name: 'Modal__AddMoreModal', component: AddMoreModal };

const styles = StyleSheet.create({ options: { gap: 10, marginTop: 20 }, option: { height: 48 } });
