import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { CloseCorner, ModalTitle } from '../../components/modalParts';
import { openLanding } from '../../openBasket';
import { ScreenNames } from '../../routeNames';

function AddMoreModal({ modal: { close } }: ModalContentProps) {
  const navigation = useNavigation();
  const way = (title: string, open: () => void) => (
    <Button
      title={title}
      xClass={['btn008', 'btn004Unselected']}
      style={styles.way}
      onPress={() => {
        close();
        open();
      }}
    />
  );
  const attach = (selectedTab: 'select' | 'upload') => () =>
    navigation.navigate(ScreenNames.FileSelector, { selectedTab });

  return (
    <ModalPanel>
      <CloseCorner onPress={close} />
      <ModalTitle>Add Items to Basket</ModalTitle>
      <View style={styles.ways}>
        {way('Prescription from a Tessaline Doctor', attach('select'))}
        {way('Upload a File or Photo', attach('upload'))}
        {way('Chose from the Catalog', () => openLanding(navigation))}
      </View>
    </ModalPanel>
  );
}

export const addMoreModal: ModalSettings = { name: 'Modal__AddMoreModal', component: AddMoreModal };

const styles = StyleSheet.create({ ways: { gap: 10, marginTop: 20 }, way: { height: 48 } });
