/*
 * Renders an advertisement that stays locked until a countdown ends. `useAdvertisement` owns the
 * countdown and the rules for closing, and hands over `skipCount` and `skip`. The modal wrapper
 * and the corner button both receive the same `skip`, so one condition decides for both. A press
 * on the poster opens the form but leaves this modal open.
 */
import DropOfBlood from 'fluentui-emoji/icons/flat/drop-of-blood.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';

import { openDudezeForm } from './openDudezeForm';
import { useAdvertisement } from './useAdvertisement';

/** A partner's advertisement. A press on the advertisement opens the partner's sign-up form. */
export function AdvertisementModal({ route: { params = {} } }: ScreenProps<'Modal__Advertisement'>) {
  // With an advertisement id, the count shows 2 and then 1 for two seconds each, so skipping
  // becomes possible after about four seconds.
  const { skipCount, skip } = useAdvertisement(params);
  const { width: windowWidth } = useWindowDimensions();
  // A window 359 wide gets the picture of size 130, one 360 wide gets 200.
  const isNarrowWindow = windowWidth < 360;

  return (
    <ModalWrapper label="Advertisement" disableBackgroundExit={skipCount > 0} goBack={skip}>
      <View style={styles.card}>
        <ScrollView>
          <Touchable activeOpacity={0.4} style={styles.poster} onPress={() => openDudezeForm('AdvertisementModal')}>
            <ColorIllustration picture={Stethoscope} badge={DropOfBlood} size={isNarrowWindow ? 130 : 200} />
            <Text xClass={['Headline', 'textCenter']}>Know your sugar, live your day</Text>
            <Text xClass={['Paragraph1', 'textCenter']}>Learn how Dudeze helps you keep track of your glucose.</Text>
            <View style={styles.signUpButton}>
              <Text xClass={['Button2', 'white']}>Sign up now</Text>
            </View>
          </Touchable>
        </ScrollView>
        {/* `skip` does nothing until the countdown has ended. */}
        <Touchable onPress={skip} style={styles.skipButton}>
          <Text xClass="Button4">{skipCount ? `Skip in... ${skipCount}` : 'SKIP'}</Text>
        </Touchable>
      </View>
    </ModalWrapper>
  );
}

const { white, dodgerblue } = Theme.Colors.brand;

/**
 * The poster's height follows from its width: 280 wide gives about 479 high. `flexShrink` lets the
 * card get lower than that in a short window, where the poster then scrolls. The skip button lies
 * outside the scroll view, so it keeps its corner.
 */
const styles = StyleSheet.create({
  card: { ...modalContainerBaseV3, flexShrink: 1, overflow: 'hidden', backgroundColor: 'transparent' },
  poster: {
    width: '100%',
    minWidth: 280,
    aspectRatio: 1 / 1.7111,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 20,
    backgroundColor: white,
  },
  signUpButton: {
    height: 48,
    justifyContent: 'center',
    paddingHorizontal: 40,
    borderRadius: 24,
    backgroundColor: dodgerblue,
  },
  skipButton: { position: 'absolute', top: 0, right: 0, padding: 15 },
});
