import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useModalController } from '@/core/modalStack/contexts';
import { Language } from '@/texts/Language';

import { getCancelParams } from '../../bookingSteps';
import { cancelRequestModal } from '../../components/ModalCancelRequest';
import type { ConsultationDetailsParams } from '../../routeNames';
import { type chatOf, openChat } from '../../ways';
import type { Details } from './setUp';
import { styles } from './styles';

type Props = { params: ConsultationDetailsParams; details: Details; chat: ReturnType<typeof chatOf> };

/** Cancels the request, or explains why it no longer can be, and opens the chat. */
export function RequestButtons({ params, details: { data }, chat }: Props) {
  const navigation = useNavigation();
  const modals = useModalController();
  const isCancellable = data.status === 'Pending' || data.status === 'loapending';
  const cancel = () => {
    if (!isCancellable) return modals.push(cancelRequestModal);
    const form = { formType: 'AppointmentCancellation', ...getCancelParams(params.data, data) } as const;
    navigation.navigate('FormScreen', form, { pop: true });
  };
  return (
    <View style={styles.buttons}>
      {!params.__fromSuccessfulBooking && (
        <Button
          xClass={isCancellable ? 'btn004Unselected' : 'btn004Disabled'}
          style={styles.half}
          title={Language.get('txt650')}
          onPress={cancel}
        />
      )}
      <Button
        xClass={chat ? 'btn004Unselected' : 'btn004Disabled'}
        style={styles.half}
        title={Language.get('txt651')}
        disabled={!chat}
        onPress={() => openChat(chat)}
      />
    </View>
  );
}
