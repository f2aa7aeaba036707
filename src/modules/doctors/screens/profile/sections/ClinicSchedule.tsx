/*
 * Draws one clinic of a profile as a card, from its schedules to its fees and booking.
 * `ClinicSchedule` keeps no state and hands the booking props through, while `HealthCardArea`
 * remembers for its own card whether the list of health cards is expanded. The card is an
 * accessible group labelled with the clinic's name, and the profile tests find it by this label.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import type { Clinic } from '@/modules/queueTokens/types';
import { SchedulesList } from '@/modules/selectors/schedules/SchedulesList';
import { Language } from '@/texts/Language';

import { type BookAction, FeesAndBooking } from '../../../components/schedule/FeesAndBooking';
import { ScheduleHeader } from '../../../components/schedule/ScheduleHeader';

type Props = {
  data: Clinic;
  /** The codes of the insurers that the clinic accepts. */
  hmos?: string[];
  primaryAction: BookAction;
  preventBooking: boolean;
};

/**
 * `hmos` is taken out here, so that `bookingProps` holds just the booking action and the block on
 * booking.
 */
export function ClinicSchedule({ data: clinic, hmos, ...bookingProps }: Props) {
  const { name, address, image, virtual, schedule } = clinic;
  return (
    <ShadowPanel role="group" aria-label={name} style={styles.card}>
      <ScheduleHeader title={name} subtitle={address} image={image} virtual={virtual} />
      <SchedulesList schedules={schedule} virtual={virtual} />
      <HealthCardArea hmos={hmos} />
      <FeesAndBooking {...bookingProps} data={clinic} isVirtual={virtual} componentAnalyticsID="ClinicCard" />
    </ShadowPanel>
  );
}

/** The number of health cards that are shown before the patient presses "See all health cards". */
const previewLimit = 3;

function HealthCardArea({ hmos: healthCardCodes = [] }: { hmos?: string[] }) {
  const [areAllCardsShown, setAllCardsShown] = useState(false);
  // This return must stay below `useState`, because React needs the same hooks in each render,
  // even if the codes arrive later.
  if (!healthCardCodes.length) return null;
  // With the five codes A to E, this is 2 and the text is "A, B, C & 2 other...". With three codes
  // or fewer, it is zero or negative, so the full list appears without a link.
  const otherCount = healthCardCodes.length - previewLimit;
  const canShortenList = otherCount > 0;
  const isListShortened = canShortenList && !areAllCardsShown;
  const allCards = healthCardCodes.join(', ');
  const firstCards = healthCardCodes.slice(0, previewLimit).join(', ');
  const seeAllText = Language.get('txt941');
  return (
    <View style={styles.healthCards}>
      <Text xClass="Body2">{Language.get('txt939')}</Text>
      <Text xClass="Body3">{isListShortened ? `${firstCards} & ${otherCount} other...` : allCards}</Text>
      {canShortenList && (
        <Touchable hitSlop={12} onPress={() => setAllCardsShown(!areAllCardsShown)}>
          <Text xClass={['Hyperlink6', 'dodgerBlue']}>{isListShortened ? seeAllText : 'See less health cards'}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, padding: 15, borderRadius: 10 },
  healthCards: { alignItems: 'flex-start', gap: 5 },
});
