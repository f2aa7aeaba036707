import { useNavigation } from '@react-navigation/native';
import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useModalController } from '@/core/modalStack/contexts';
import { Language } from '@/texts/Language';

import { getCancelParams } from '../../bookingSteps';
import { cancelRequestModal } from '../../components/ModalCancelRequest';
import { openStatuses } from '../../constants';
import type { ConsultationDetailsParams } from '../../routeNames';
import type { Consultation } from '../../types';

type Props = { params: ConsultationDetailsParams; record: Consultation; style?: StyleProp<ViewStyle> };

/** Cancels the request, or explains why it no longer can be. */
export function CancelButton({ params, record, style }: Props) {
  const navigation = useNavigation();
  const modals = useModalController();
  const isCancellable = openStatuses.includes(record.status);
  const cancel = () => {
    if (!isCancellable) return modals.push(cancelRequestModal);
    const form = { formType: 'AppointmentCancellation', ...getCancelParams(params.data, record) } as const;
    navigation.navigate('FormScreen', form, { pop: true });
  };
  return (
    <Button
      xClass={isCancellable ? 'btn004Unselected' : 'btn004Disabled'}
      style={style}
      title={Language.get('txt650')}
      onPress={cancel}
    />
  );
}
