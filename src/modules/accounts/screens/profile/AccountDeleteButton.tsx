import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { ModalKeys } from '@/modules/modals/confirmation/constants';
import { Language } from '@/texts/Language';

export function AccountDeleteButton() {
  const navigation = useNavigation();
  const openConfirmation = () =>
    navigation.navigate('Modal__Confirmation', { __modifierKey: ModalKeys.Accounts__AccountDeletion });
  return <Button xClass="btn004Unselected" title={Language.get('txt644')} onPress={openConfirmation} />;
}
