import { ScrollView, StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { ProfileSectionItem } from '@/components/widgets/ProfileSectionItem';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { refundFAQModal } from '@/modules/payments/components/ModalRefundFAQ';

const topics = [
  [
    'Preferring in-person consultation instead of teleconsultation',
    'You may inquire with the provider or their secretary to confirm if this is an option. Please note that clinics and hospitals may charge an additional fee.',
  ],
  [
    'Change of Mind or Schedule Conflicts',
    'Message the provider or their secretary as soon as possible if the schedule is not suitable for you.',
  ],
];

function ModalCancelRequest({ modal }: ModalContentProps) {
  return (
    <ModalPanel>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.topic}>
          <Text role="heading" xClass="Title1">
            Cancel Request
          </Text>
          <Text xClass="Paragraph1">
            As the request has been accepted by the provider, only they can modify the details or the status of this
            consultation request.
          </Text>
        </View>
        {topics.map(([heading, advice]) => (
          <View key={heading} style={styles.topic}>
            <Text role="heading" xClass="Title3">
              {heading}
            </Text>
            <Text xClass="Paragraph1">{advice}</Text>
          </View>
        ))}
        <ProfileSectionItem title="Refund FAQs" onPress={() => modal.replace(refundFAQModal)} />
      </ScrollView>
    </ModalPanel>
  );
}

/** Tells the patient to contact the clinic to change or cancel an accepted request. */
export const cannotCancelModal: ModalSettings = { name: 'CancelRequest', component: ModalCancelRequest };

const styles = StyleSheet.create({ content: { gap: 20 }, topic: { gap: 6 } });
