import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { getUniqueContents } from '@/core/lists';
import type { ScreenProps } from '@/core/navigation/Route';

import { CloseButton, ModalTitle } from '../../components/modalParts';
import type { PharmacistParams } from '../../routeNames';

const jobTitle = 'Tessaline Pharmacist';
const getGreeting = ({ firstName }: PharmacistParams) => (firstName ? `Hi, ${firstName}!` : 'Hi!');

export function PharmacistAssignedModal({ route: { params } }: ScreenProps<'Modal__PharmacyPharmacistAssigned'>) {
  const pharmacistName = params.pharmacistInfo?.name || 'your pharmacist';
  return (
    <Notice {...params} title="A pharmacist has been assigned to your order!" buttonTitle="Open Conversation">
      <Text xClass="Paragraph2">
        “{getGreeting(params)} I’m {pharmacistName} and I will be assisting you with your order today.
      </Text>
      <Text xClass="Paragraph2">
        In the meantime, you may also send your questions or concerns here and I’ll be glad to help you!”
      </Text>
    </Notice>
  );
}

export function PharmacistUnavailableItems({ route: { params } }: ScreenProps<'Modal__PharmacistUnavailableItems'>) {
  const itemNames = getUniqueContents(params.unavailableItems ?? []).filter((itemName) => itemName.trim());
  return (
    <Notice {...params} title="Your pharmacist is waiting for your response." buttonTitle="Reply to Message">
      <Text xClass="Paragraph2">
        “{getGreeting(params)} Unfortunately, the items below are unavailable. What would you like to do?”
      </Text>
      <View>
        {itemNames.map((itemName) => (
          <Text key={itemName} xClass="Paragraph2">
            • {itemName}
          </Text>
        ))}
      </View>
    </Notice>
  );
}

type NoticeProps = PharmacistParams & { title: string; buttonTitle: string; children: ReactNode };

/** A message from the pharmacist, with a button that opens the chat about the order. */
function Notice({ title, buttonTitle, orderid, pharmacistInfo, children }: NoticeProps) {
  const navigation = useNavigation();
  const closeNotice = () => navigation.goBack();
  const openChat = () => {
    closeNotice();
    // If the chat is already open, `pop` returns to the open chat.
    navigation.navigate('Flow__Chat/OrderChatScreen', { orderid }, { pop: true, merge: true });
  };
  return (
    <ModalWrapper>
      <ModalPanel>
        <CloseButton onPress={closeNotice} />
        <ModalTitle>{title}</ModalTitle>
        <ScrollView tabIndex={0} style={styles.box} contentContainerStyle={styles.message}>
          <View style={styles.sender}>
            <View style={styles.avatar}>
              <Logo width={28} height={28} />
            </View>
            <View style={styles.names}>
              <Text xClass="Body2">{pharmacistInfo?.name || jobTitle}</Text>
              {!!pharmacistInfo?.name && <Text xClass={['Body3', 'gray600']}>{jobTitle}</Text>}
            </View>
          </View>
          {children}
        </ScrollView>
        <Button title={buttonTitle} xClass="btn004Blue" onPress={openChat} />
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  box: { marginVertical: 16, borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
  message: { gap: 12, padding: 16 },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  names: { flex: 1 },
  avatar: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'white',
  },
});
