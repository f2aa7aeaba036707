import { useNavigation } from '@react-navigation/native';
import Camera from '@tabler/icons/filled/video.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { StackActions } from '@/core/navigation/StackActions';
import { Language } from '@/texts/Language';

export function TestCallBanner({ children }: { children?: ReactNode }) {
  const navigation = useNavigation();
  const startTestCall = () => navigation.dispatch(StackActions.push('Flow__Calls/IncomingCall', { testMode: true }));
  return (
    <View style={styles.banner}>
      <Headings heading={Language.get('txt523')} />
      {children}
      <Button xClass={['btn008', 'primary']} onPress={startTestCall}>
        <View style={styles.buttonContent}>
          <Camera aria-hidden width={22} height={22} color="white" />
          <Text numberOfLines={2} xClass={['textCenter', 'Button1', 'white']}>
            {Language.get('txt524')}
          </Text>
        </View>
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { gap: 16 },
  buttonContent: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
