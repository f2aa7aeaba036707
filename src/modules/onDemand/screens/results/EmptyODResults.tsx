/*
 * Fills the results page when a specialty has no doctors to list, and offers two ways on. One
 * opens the directory search with the specialty's specializations, the other opens the `NotifyMe`
 * modal. Both handlers log the campaign ID before they leave the page.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { logEvent } from '@/core/logging/logging';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';

import type { ODSpecialty } from '../../available/flag';
import { ScreenNames } from '../../routeNames';

/**
 * `specialty` may be undefined. Then the picture and title are left out, the events carry an
 * undefined ID, and the search opens with an empty list of specializations. The message and both
 * buttons still appear.
 */
export function EmptyODResults({ specialty }: { specialty?: ODSpecialty }) {
  const navigation = useNavigation();
  const campaignID = specialty?.odBookingID;
  const bookLater = () => {
    logEvent('OnDemand__BookLater')({ id: campaignID });
    openSearchResults({ specializations: specialty?.specializations ?? [] });
  };
  const notifyMe = () => {
    logEvent('OnDemand__NotifyMe')({ id: campaignID });
    navigation.navigate(ScreenNames.NotifyMe);
  };
  // In a style array the later entry wins, so `specialty.imageStyle` can override the default size
  // of 68 by 68.
  return (
    <View style={styles.container}>
      {specialty && (
        <>
          <View style={styles.imageFrame}>
            <Image
              accessibilityLabel=""
              source={specialty.imageURL}
              contentFit="contain"
              style={[styles.image, specialty.imageStyle]}
            />
          </View>
          <Text xClass={['Body2', 'uppercase']} style={styles.title}>
            {specialty.title}
          </Text>
        </>
      )}
      <Text xClass={['Title1', 'textCenter']}>All providers are busy right now.</Text>
      <Text xClass={['Paragraph1', 'textCenter']} style={styles.hint}>
        You may want to book an appointment for a later time.
      </Text>
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Book for Later" onPress={bookLater} />
        <Button xClass="btn004Blue" title="Notify Me" onPress={notifyMe} />
      </View>
    </View>
  );
}

/**
 * The frame's radius of 54 is half of 108, which makes a circle. Its 2-point border leaves 104
 * inside, so a 68-point image has 18 points free on each side.
 */
const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  imageFrame: {
    width: 108,
    height: 108,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderRadius: 54,
    borderColor: 'rgba(0, 0, 0, 0.10)',
  },
  image: { width: 68, height: 68 },
  title: { marginTop: 11, marginBottom: 50 },
  hint: { marginTop: 18, marginBottom: 50 },
  buttons: { flexDirection: 'row', gap: 10 },
});
