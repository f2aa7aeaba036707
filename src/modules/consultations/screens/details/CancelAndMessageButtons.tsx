import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Language } from '@/texts/Language';

import { type ChatParams, openChat } from '../../navigation';
import type { ConsultationDetailsParams } from '../../routeNames';
import { CancelButton } from './CancelButton';
import type { Details } from './createDetails';
import { styles } from './styles';

type Props = { routeParams: ConsultationDetailsParams; details: Details; chatParams: ChatParams };

export function CancelAndMessageButtons({ routeParams, details, chatParams }: Props) {
  const isJustBooked = routeParams.__fromSuccessfulBooking;
  return (
    <View style={styles.buttons}>
      {!isJustBooked && (
        <CancelButton routeConsultation={routeParams.data} fetchedConsultation={details.data} style={styles.button} />
      )}
      <Button
        xClass={chatParams ? 'btn004Unselected' : 'btn004Disabled'}
        style={styles.button}
        title={Language.get('txt651')}
        disabled={!chatParams}
        onPress={() => openChat(chatParams)}
      />
    </View>
  );
}
