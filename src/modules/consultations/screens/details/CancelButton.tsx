import { useNavigation } from '@react-navigation/native';
import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useModalController } from '@/core/modalStack/contexts';
import { Language } from '@/texts/Language';

import { getCancelParams } from '../../bookingSteps';
import { cancelRequestModal } from '../../components/ModalCancelRequest';
import { requestedStatuses } from '../../constants';
import type { ConsultationDetailsParams } from '../../routeNames';
import type { Consultation } from '../../types';

type Props = { params: ConsultationDetailsParams; consultation: Consultation; style?: StyleProp<ViewStyle> };

/** Opens the cancellation form. Once the clinic has accepted the request, explains why the patient can't cancel it. */
export function CancelButton({ params, consultation, style }: Props) {
  const navigation = useNavigation();
  const modals = useModalController();
  const canCancel = requestedStatuses.includes(consultation.status);
  const openCancellationForm = () => {
    const cancelParams = getCancelParams(params.data, consultation);
    navigation.navigate('FormScreen', { formType: 'AppointmentCancellation', ...cancelParams }, { pop: true });
  };
  return (
    <Button
      xClass={canCancel ? 'btn004Unselected' : 'btn004Disabled'}
      style={style}
      title={Language.get('txt650')}
      onPress={canCancel ? openCancellationForm : () => modals.push(cancelRequestModal)}
    />
  );
}
