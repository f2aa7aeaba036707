/*
 * Shows a message with one button, by default about a missing connection. The route params can
 * replace the heading, the subheading and the action of the button, and whatever they leave out
 * falls back to the app's texts and to closing the modal.
 */
import { useNavigation } from '@react-navigation/native';
import Cloud from '@tabler/icons/outline/cloud.svg';
import WifiOff from '@tabler/icons/outline/wifi-off.svg';
import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Headings } from '@/components/text/Headings';
import type { ScreenProps } from '@/core/navigation/Route';
import { Language } from '@/texts/Language';

import { ModalButtons } from '../ModalButtons';

export function NoInternetModal({ route: { params = {} } }: ScreenProps<'Modal__NoInternet'>) {
  const navigation = useNavigation();
  // Without the focus check, a second press could close the screen below as well.
  const closeModal = () => {
    // After a double press, the modal can already be closing.
    if (navigation.isFocused()) navigation.goBack();
  };
  // A given `primaryAction` replaces `closeModal` completely, including its focus check, so it has
  // to close the modal itself if that is wanted. The default applies to `undefined`, while the
  // texts below also fall back when they are empty.
  const { heading, subheading, primaryAction = closeModal } = params;
  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={{ alignItems: 'center', marginTop: 9, marginBottom: 20 }}>
          <LineIllustration drawing={Cloud} badge={WifiOff} size={180} />
        </View>
        <Headings
          heading={heading || Language.get('txt161')}
          subheading={subheading || Language.get('txt074')}
          subheadingTextProps={{ xClass: 'Paragraph1' }}
        />
        <ModalButtons>
          <Button xClass="btn004Blue" title={Language.get('txt077')} onPress={primaryAction} />
        </ModalButtons>
      </ModalPanel>
    </ModalWrapper>
  );
}
