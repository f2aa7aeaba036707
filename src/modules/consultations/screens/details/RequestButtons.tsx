import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Language } from '@/texts/Language';

import { type chatOf, openChat } from '../../navigation';
import type { ConsultationDetailsParams } from '../../routeNames';
import { CancelButton } from './CancelButton';
import type { Details } from './setUp';
import { styles } from './styles';

type Props = { params: ConsultationDetailsParams; details: Details; chat: ReturnType<typeof chatOf> };

export function RequestButtons({ params, details: { data }, chat }: Props) {
  return (
    <View style={styles.buttons}>
      {!params.__fromSuccessfulBooking && <CancelButton params={params} record={data} style={styles.half} />}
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
