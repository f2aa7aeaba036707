/*
 * Lets the patient rehearse an incoming call. An introduction comes first, and its start button
 * switches to the same `RingingCall` view that real calls use, with a dummy doctor and the real
 * ringtone. Answering opens the conference screen in test mode, while declining or waiting too
 * long leads to the main tabs.
 */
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
import { RingingCall } from './RingingCall';
import { useRingtone } from './useIncomingCalls';

/** Rings like a call from a doctor, but sends and saves nothing. */
export function TestCall() {
  const navigation = useNavigation();
  const [isRinging, setIsRinging] = useState(false);
  const showMainTabs = () => openTab();
  // Only the flag is passed, where `answer` in `useIncomingCalls` passes the whole call record.
  const answer = () => navigateOrReplace(navigation, ScreenNames.Conference, { testMode: true });
  // Has to stay above the early return, because hooks must run on each render. It does nothing
  // until `isRinging` is true. Without a `ringStartTime`, the start is 0, which beats the initial
  // -1 and counts as a new ring. If the patient then leaves the app, 0 is no longer greater than
  // 0, and the phone stays silent.
  useRingtone({ isRinging, onTimeout: showMainTabs });

  if (isRinging) {
    return (
      <RingingCall doctor={DummyDoctorAvatar} label="This is a test call" onAnswer={answer} onDecline={showMainTabs} />
    );
  }
  return (
    <View style={styles.page}>
      <Text role="heading" xClass={['_displayBold', 'white', 'textCenter']}>
        Hi!
      </Text>
      <Text xClass={paragraphClasses}>This is just a test call.</Text>
      <Text xClass={paragraphClasses}>Don't worry, you're not calling anyone.</Text>
      <Text xClass={paragraphClasses}>
        On the consultation day, the doctor will call you through the{' '}
        <Text xClass={[...paragraphClasses, 'bold']}>Tessaline</Text> app.
      </Text>
      <View style={styles.buttons}>
        <Button xClass="primary" title="Start The Test" onPress={() => setIsRinging(true)} />
        <Touchable onPress={() => navigation.goBack()} style={styles.backButton}>
          <Text xClass={['Button2', 'white']}>Go back</Text>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * `as const` keeps the exact class names in the type instead of widening them to `string`. The
 * array is readonly, so the bold text spreads it into a new one.
 */
const paragraphClasses = ['Paragraph1', 'white', 'textCenter'] as const;

const styles = StyleSheet.create({
  page: { gap: 16, padding: 30 },
  buttons: { marginTop: 24 },
  backButton: { alignItems: 'center', padding: 20 },
});
