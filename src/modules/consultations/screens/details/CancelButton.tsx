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
  routeConsultation: Consultation;
  fetchedConsultation: Consultation;
  style?: StyleProp<ViewStyle>;
};

/**
 * Cancels a booking request that the clinic hasn't accepted yet. The patient can only cancel an accepted appointment by
 * responding to the clinic's reminder, in `ApptConfirmationCancelOrReschedule`.
 */
export function CancelButton({ routeConsultation, fetchedConsultation, style }: Props) {
  const navigation = useNavigation();
  const modals = useModalController();
  const canCancel = unansweredRequestStatuses.includes(fetchedConsultation.status);
  const openCancellationForm = () => {
    const cancelParams = getCancelParams(routeConsultation, fetchedConsultation);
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
