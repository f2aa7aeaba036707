import { CommonActions, useNavigation } from '@react-navigation/native';
import Folder from '@tabler/icons/outline/folder.svg';
import Video from '@tabler/icons/outline/video.svg';
import { ScrollView, StyleSheet, View } from 'react-native';

import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Touchable } from '@/components/buttons/Touchable';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalBottomContainer } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { RouteName, ScreenProps } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';

const options = [
  { label: 'View Consultations', Icon: Video, name: 'Flow__Calls/Sessions' },
  { label: 'View Received Files', Icon: Folder, name: 'FileFolder' },
] as const;

const navigationDelayMs = 100;

/** A menu for a patient record. The patient can open the record's online consultations or its received files. */
export function ChatOptions({ route }: ScreenProps<'Modal__ChatOptions'>) {
  const navigation = useNavigation();
  const openScreen = (name: RouteName) => {
    const hasAlreadyClosed = !navigation.isFocused();
    if (hasAlreadyClosed) return;
    navigation.goBack();
    const params = { tokenObject: route.params?.tokenObject };
    // The next screen opens after the modal has closed. The modal's own `navigation` no longer works then, so use the
    // app's navigation.
    const openNextScreen = () => navigationRef.current?.dispatch(CommonActions.navigate(name, params));
    setTimeout(openNextScreen, navigationDelayMs);
  };
  return (
    <ModalWrapper label="Chat options">
      <View style={styles.panel}>
        <ScrollView>
          {options.map(({ label, Icon, name }) => (
            <Touchable key={name} onPress={() => openScreen(name)} style={styles.option}>
              <Icon aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />
              <Text xClass="_subheadMedium">{label}</Text>
            </Touchable>
          ))}
        </ScrollView>
        <SafeAreaBottom />
      </View>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalBottomContainer, paddingVertical: 10 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 15, minHeight: 52, paddingHorizontal: 20 },
});
