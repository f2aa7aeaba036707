import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import { openTab } from '@/core/navigation/openTab';
import { DummyDoctorAvatar } from '@/core/navigation/testCall';

import { ScreenNames } from '../../routeNames';
import { SingleCall } from './SingleCall';
import { useRingtone } from './useRinging';

/** Explains the test, then rings as a doctor's call does. Nothing is sent or stored. */
export function TestCall() {
  const navigation = useNavigation();
  const [isStarted, setIsStarted] = useState(false);
  const decline = () => openTab();
  const answer = () => navigateOrReplace(navigation, ScreenNames.Conference, { testMode: true });
  useRingtone(isStarted, decline);

  if (isStarted)
    return <SingleCall doctor={DummyDoctorAvatar} label="This is a test call" onAnswer={answer} onDecline={decline} />;
  return (
    <View style={styles.page}>
      <Text role="heading" xClass={['_displayBold', 'white', 'textCenter']}>
        Hi!
      </Text>
      <Text xClass={paragraph}>This is just a test call.</Text>
      <Text xClass={paragraph}>Don't worry, you're not calling anyone.</Text>
      <Text xClass={paragraph}>
        On the consultation day, the doctor will call you through the{' '}
        <Text xClass={[...paragraph, 'bold']}>Tessaline</Text> app.
      </Text>
      <View style={styles.buttons}>
        <Button xClass="primary" title="Start The Test" onPress={() => setIsStarted(true)} />
        <Touchable onPress={() => navigation.goBack()} style={styles.link}>
          <Text xClass={['Button2', 'white']}>Go back</Text>
        </Touchable>
      </View>
    </View>
  );
}

const paragraph = ['Paragraph1', 'white', 'textCenter'] as const;

const styles = StyleSheet.create({
  page: { gap: 16, padding: 30 },
  buttons: { marginTop: 24 },
  link: { alignItems: 'center', padding: 20 },
});
