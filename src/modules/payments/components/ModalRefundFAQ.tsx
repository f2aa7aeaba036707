/*
 * Shows a modal with the expected refund time for each payment method and a link to the help
 * articles. The sections are rendered from the constant `refundTimes`; the link closes the modal
 * and then opens the articles in the in-app web view. Other code opens the modal through the
 * exported settings object.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { settings } from '@/core/config';
import { useModal } from '@/core/modalStack/contexts';
import type { ModalSettings } from '@/core/modalStack/types';
import { navigationRef } from '@/core/navigation/references';

/**
 * `paymentMethod` is both the heading and the React key, so it must be unique. A "\n" in `text`
 * starts a new line on the screen.
 */
const refundTimes = [
  { paymentMethod: 'GCash / Digital Payment Account', text: 'Should be almost instant or within 24 hours.' },
  {
    paymentMethod: 'Debit or Credit Card',
    text: 'On average, banks may take 30-45 business days until it reflects on your account.\nContact your card provider for more info.',
  },
  {
    paymentMethod: 'Directly to provider and NOT via Tessaline',
    text: "Please reach out to the healthcare provider or the provider's secretary through the Tessaline app via messages.\nWe do not have visibility on payments not made via Tessaline.",
  },
];

function ModalRefundFAQ() {
  const { close } = useModal();
  const { width: windowWidth } = useWindowDimensions();
  // The hook renders the panel again when the window changes, for example on rotation. A window
  // 400 wide gives a panel of 360.
  const panelWidth = 0.9 * windowWidth;
  const openHelpArticles = () => {
    // Closes before navigating, so that the modal doesn't stay open over the web view.
    close();
    // Nothing is inserted between the two parts, so `helpCentreURL` must end with a slash.
    const url = `${settings.helpCentreURL}collection/6-payments-refunds`;
    navigationRef.navigate('Flow__Viewers/Webview', { url, title: 'Payments & Refunds' });
  };

  return (
    <View style={[styles.panel, { width: panelWidth }]}>
      <View style={styles.section}>
        <Text role="heading" xClass="Title1">
          Refund FAQs
        </Text>
        <Text xClass="Paragraph1">Expected wait time varies depending on the payment method used.</Text>
      </View>
      {refundTimes.map(({ paymentMethod, text }) => (
        <View key={paymentMethod} style={styles.section}>
          <Text xClass="Title3">{paymentMethod}</Text>
          <Text xClass="Paragraph1">{text}</Text>
        </View>
      ))}
      <Touchable role="link" onPress={openHelpArticles}>
        <Text xClass={['Hyperlink1', 'linkColor']}>Read more help articles about payments & refunds here</Text>
      </Touchable>
    </View>
  );
}

export const refundFAQModal: ModalSettings = { name: 'RefundFAQ', component: ModalRefundFAQ };

/**
 * The `gap` comes after the spread, so it wins over a gap in the shared modal style.
 */
const styles = StyleSheet.create({ panel: { ...modalContainerBaseContentV3, gap: 18 }, section: { gap: 4 } });
