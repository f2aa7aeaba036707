import { useNavigation } from '@react-navigation/native';
import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useModalController } from '@/core/modalStack/contexts';
import { Language } from '@/texts/Language';

import { getCancelParams } from '../../bookingSteps';
import { cannotCancelModal } from '../../components/ModalCancelRequest';
import { unansweredRequestStatuses } from '../../constants';
import type { Consultation } from '../../types';

type Props = {
  /** The consultation from the route params. */
  routeConsultation: Consultation;
  /** The fetched consultation. */
  consultation: Consultation;
  style?: StyleProp<ViewStyle>;
};

/** Opens the cancellation form. Once the clinic has accepted the request, explains why the patient can't cancel it. */
export function CancelButton({ routeConsultation, consultation, style }: Props) {
  const navigation = useNavigation();
  const modals = useModalController();
  const canCancel = unansweredRequestStatuses.includes(consultation.status);
  const openCancellationForm = () => {
    const cancelParams = getCancelParams(routeConsultation, consultation);
    navigation.navigate('FormScreen', { formType: 'AppointmentCancellation', ...cancelParams }, { pop: true });
  };
  const openExplanation = () => modals.push(cannotCancelModal);
  return (
    <Button
      xClass={canCancel ? 'btn004Unselected' : 'btn004Disabled'}
      style={style}
      title={Language.get('txt650')}
      onPress={canCancel ? openCancellationForm : openExplanation}
    />
  );
}
