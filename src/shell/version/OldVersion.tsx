import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { openStore } from '@/core/version/versionCheck';

export function OldVersion() {
  const navigation = useNavigation();
  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={styles.content}>
          <Text role="heading" xClass={['Title1', 'textCenter']}>
            New update available!
          </Text>
          <Text xClass={['Body1', 'textCenter']}>Click the button below to update!</Text>
          <View style={styles.warning}>
            <Text xClass={['Body3', 'error', 'textCenter']}>
              Some features may not work properly if you don't update the app.
            </Text>
          </View>
          <Text xClass={['Body3', 'textCenter']}>
            <Text xClass={['Body5', 'uppercase']} style={styles.note}>
              Note!
            </Text>{' '}
            Make sure to restart the app store to fetch the latest update! Sometimes the app store shows you the last
            information it saved!
          </Text>
          <Button xClass="primary" title="Update to a new version" onPress={openStore} />
          <Button xClass="textOnly" title="Later" onlyOnce onPress={navigation.goBack} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  content: { gap: Theme.Spacing.MEDIUM },
  warning: { padding: Theme.Spacing.MEDIUM, borderWidth: 1, borderRadius: 5, borderColor: Theme.Colors.brand.error },
  note: { color: Theme.Colors.brand.warning },
});
