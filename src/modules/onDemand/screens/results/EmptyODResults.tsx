import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { logEvent } from '@/core/logging/logging';
import { openResults } from '@/modules/directory/search/openResults';

import type { ODSpecialty } from '../../available/flag';
import { ScreenNames } from '../../routeNames';

export function EmptyODResults({ specialty }: { specialty?: ODSpecialty }) {
  const navigation = useNavigation();
  const id = specialty?.odBookingID;
  const bookLater = () => {
    logEvent('OnDemand__BookLater')({ id });
    openResults({ specializations: specialty?.specializations ?? [] });
  };
  const notifyMe = () => {
    logEvent('OnDemand__NotifyMe')({ id });
    navigation.navigate(ScreenNames.NotifyMe);
  };
  return (
    <View style={styles.whole}>
      {specialty && (
        <>
          <View style={styles.frame}>
            <Image
              accessibilityLabel=""
              source={specialty.imageURL}
              contentFit="contain"
              style={[styles.picture, specialty.imageStyle]}
            />
          </View>
          <Text xClass={['Body2', 'uppercase']} style={styles.title}>
            {specialty.title}
          </Text>
        </>
      )}
      <Text xClass={['Title1', 'textCenter']}>All providers are busy right now.</Text>
      <Text xClass={['Paragraph1', 'textCenter']} style={styles.advice}>
        You may want to book an appointment for a later time.
      </Text>
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Book for Later" onPress={bookLater} />
        <Button xClass="btn004Blue" title="Notify Me" onPress={notifyMe} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { alignItems: 'center' },
  frame: {
    width: 108,
    height: 108,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderRadius: 54,
    borderColor: 'rgba(0, 0, 0, 0.10)',
  },
  picture: { width: 68, height: 68 },
  title: { marginTop: 11, marginBottom: 50 },
  advice: { marginTop: 18, marginBottom: 50 },
  buttons: { flexDirection: 'row', gap: 10 },
});
