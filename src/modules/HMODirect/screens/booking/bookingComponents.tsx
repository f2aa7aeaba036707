/*
 * Provides the parts that the booking and selection screens share: the colored divider, the yes/no
 * question before joining the queue, and the screen for a list of doctors that is loading, empty
 * or failed. None of them keeps state. The calling screens pass in the booking state, the handlers
 * and the result of `usePartnerDoctors`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { KnownHMOPartnersInfo, slateGray } from '../../partners';
import type { usePartnerDoctors } from './usePartnerDoctors';

type DividerProps = {
  partnercode: string;
  reversed?: boolean;
  /** Whether the line keeps its full color at both ends. */
  skipTransparent?: boolean;
};

/** A thin line with a gradient in the insurer's colors. By default, both ends are transparent. */
export function HMODirectDivider({ partnercode, reversed, skipTransparent }: DividerProps) {
  const colors = getDividerColors({ partnercode, hasTransparentEnds: !skipTransparent });
  // Swapping the start and end makes the colors run from right to left. Both points have y = 0, so
  // the gradient is strictly horizontal.
  const [startX, endX] = reversed ? [1, 0] : [0, 1];
  return <LinearGradient colors={colors} start={[startX, 0]} end={[endX, 0]} style={styles.divider} />;
}

function getDividerColors({ partnercode, hasTransparentEnds }: { partnercode: string; hasTransparentEnds: boolean }) {
  const partnerColors = KnownHMOPartnersInfo[partnercode]?.colors;
  // A gradient needs at least two colors, so an unknown insurer gets the same gray twice, which
  // looks like a plain line. It has no transparent ends, whatever the caller asked for.
  if (!partnerColors) return [slateGray, slateGray] as const;
  if (!hasTransparentEnds) return partnerColors;
  const [firstColor, , lastColor] = partnerColors;
  // Two more hex digits set the opacity, so "#7357A4" becomes "#7357A400", the same purple but
  // invisible. Fading to the same color avoids a tint at the ends. This needs the insurer's colors
  // to be in the six-digit form.
  const transparentStart = `${firstColor}00`;
  const transparentEnd = `${lastColor}00`;
  // Three colors become five: invisible first, first, middle, last, invisible last.
  return [transparentStart, ...partnerColors, transparentEnd] as const;
}

type QuestionProps = {
  partnercode: string;
  isBooking: boolean;
  onLater: () => void;
  onConfirm: () => void;
  children: ReactNode;
};

/**
 * Both buttons only call the handlers, so the caller decides what "Later" means: leaving the
 * screen or returning to the list. While `isBooking` is true, the screen isn't ready and shows its
 * spinner. The children are placed inside a one-line text, so they have to be text, and a long
 * doctor's name is cut off.
 */
export const BookingQuestion = ({ partnercode, isBooking, onLater, onConfirm, children }: QuestionProps) => (
  <PlainScreen ready={!isBooking}>
    <View style={styles.page}>
      <HMODirectBanner partnerCode={partnercode} />
      <HMODirectDivider partnercode={partnercode} />
      <Text xClass={['Title2', 'textCenter']} numberOfLines={1} style={styles.text}>
        {children}
      </Text>
      <Text role="heading" xClass={['Title2', 'textCenter']} style={styles.text}>
        Would you like to book for a consultation now?
      </Text>
      <HMODirectDivider partnercode={partnercode} reversed />
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Later" onPress={onLater} />
        <Button xClass="btn004Blue" title="Confirm" onPress={onConfirm} />
      </View>
    </View>
  </PlainScreen>
);

/** Shows a spinner until the doctors have been fetched. If there are none, says why the patient can't choose one. */
export function DoctorsLoadingScreen({ value: doctors, hasFailed, refresh }: ReturnType<typeof usePartnerDoctors>) {
  // While the list is undefined, this is false, so loading doesn't count as having no doctors.
  const hasNoDoctors = doctors?.length === 0;
  // A failure only counts without a list. If a later refresh fails, the doctors fetched before
  // remain usable.
  const hasLoadFailed = !doctors && hasFailed;
  // If there are doctors, the next screen is about to open, so keep showing the spinner.
  const shouldShowMessage = hasNoDoctors || hasLoadFailed;
  // During loading this already holds the failure text, but the screen isn't ready then, so the
  // patient doesn't see it.
  const message = hasNoDoctors ? Language.get('HMODirect_Selection_2') : 'The doctors could not be loaded.';
  return (
    <PlainScreen ready={shouldShowMessage}>
      <View style={[styles.page, styles.centered]}>
        <ProblemNote message={message} onRetry={refresh} />
      </View>
    </PlainScreen>
  );
}

/**
 * `flexShrink` lets the full-width divider give way when it shares a row with other content, such
 * as the greeting on the selection screen.
 */
const styles = StyleSheet.create({
  divider: { width: '100%', height: 1, flexShrink: 1 },
  page: { flexGrow: 1, justifyContent: 'center', gap: 24, padding: 20, paddingBottom: 80 },
  centered: { alignItems: 'center' },
  text: { color: slateGray },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
