/*
 * Renders a panel with the reasons for tracking and a single button. The press marks the button as
 * loading, starts the permission request and closes the modal, without waiting for the patient's
 * answer. The result of the request isn't used here.
 */
import { useNavigation } from '@react-navigation/native';
import Bug from '@tabler/icons/outline/bug.svg';
import TrendingUp from '@tabler/icons/outline/trending-up.svg';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Button } from '@/components/buttons/Button';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { requestAppTrackPermissions } from '@/core/permissions';

import { ModalButtons } from '../ModalButtons';

/**
 * The list below uses `text` as the React key, so two reasons must not have the same text.
 */
const trackingReasons = [
  { Icon: Bug, text: 'Use error and crash data to diagnose any issues users may encounter' },
  { Icon: TrendingUp, text: 'Always provide app improvements by learning from how you use Tessaline' },
];

/** Explains why the app uses tracking, before the system asks the patient for permission. */
export function AppTrackingInfo() {
  const navigation = useNavigation();
  // Goes from false to true once and is never reset, because the modal closes in the same press.
  const [isContinuing, setIsContinuing] = useState(false);
  const requestPermissionAndClose = () => {
    setIsContinuing(true);
    // Not awaited, so the modal closes at once, however long the request takes. `void` marks the
    // ignored promise as intended.
    void requestAppTrackPermissions();
    navigation.goBack();
  };
  return (
    <ModalWrapper disableBackgroundExit>
      <ScrollView style={styles.panel} contentContainerStyle={styles.content}>
        <Logo aria-hidden width="100%" height={50} />
        <Text role="heading" xClass="Title1" style={styles.heading}>
          Please allow tracking on alert so we can continue to:
        </Text>
        {trackingReasons.map(({ Icon, text }) => (
          <View key={text} style={styles.reason}>
            <Text xClass={['Paragraph1', 'flex']}>{text}</Text>
            <Icon aria-hidden width={60} height={60} strokeWidth={1.2} color={Theme.Colors.brand.dodgerblue} />
          </View>
        ))}
        <ModalButtons>
          <Button
            onlyOnce
            xClass="btn004Blue"
            title="continue"
            isLoading={isContinuing}
            onPress={requestPermissionAndClose}
          />
        </ModalButtons>
      </ScrollView>
    </ModalWrapper>
  );
}

/**
 * `flexGrow: 0` has to follow the spread to win over a value from the shared style. It keeps the
 * scroll view as tall as its content, where the default of a `ScrollView` would stretch it.
 */
const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, flexGrow: 0 },
  content: { padding: 20 },
  heading: { marginVertical: 20 },
  reason: { flexDirection: 'row', alignItems: 'center', gap: 20, marginBottom: 10 },
});
