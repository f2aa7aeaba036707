import { useNavigation } from '@react-navigation/native';
import Link from 'fluentui-emoji/icons/flat/link.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { ScreenNames } from '@/modules/inviteCodes/routeNames';
import { Language } from '@/texts/Language';

/** Asks whether the patient has an invite code, and opens the screen to enter it. */
export const InviteCodeBanner = memo(function InviteCodeBanner() {
  const navigation = useNavigation();
  const openExplanation = () =>
    navigation.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: 'InviteCodeInfo' });
  return (
    <ShadowPanel style={styles.panel}>
      <View style={styles.header}>
        <ColorIllustration picture={Phone} badge={Link} size={44} />
        <Headings heading={Language.get('txt509')} containerStyle={styles.heading} />
      </View>
      <View style={styles.buttons}>
        <Button xClass="btn005Left" title={Language.get('txt511')} onPress={openExplanation} />
        <Button
          xClass="btn005Right"
          title={Language.get('txt512')}
          onPress={() => navigation.navigate(ScreenNames.InviteCodeScreen)}
        />
      </View>
    </ShadowPanel>
  );
});

const styles = StyleSheet.create({
  panel: { borderRadius: 10 },
  header: { flexDirection: 'row', gap: 10, padding: 20 },
  heading: { flex: 1, minHeight: 44, justifyContent: 'center' },
  buttons: { flexDirection: 'row' },
});
