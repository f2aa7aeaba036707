import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useHasElapsed, useInterval, useTimeout } from '@/core/hooks/timers';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/** While the cards load, an empty placeholder fills the screen. After this time, the placeholder shrinks. */
const fullHeightMs = 3000;
/** After this time, the loaded cards replace the placeholder, even if other cards are still missing. */
const cardsTimeoutMs = 15_000;
/** After a touch, the content doesn't move for this time, because the patient may be about to press something. */
const touchPauseMs = 1000;
/** The height of the cards that most patients have: a notice and a consultation. */
const usualCardsHeight = 301;

type Props = {
  gap: number;
  lastTouchTimeRef: RefObject<number>;
  children: ReactNode;
};

/**
 * The section of Home with the patient's own cards. After a sign-in, the cards load one after the other, and each would
 * move the content below. A press could then hit the wrong button. So the section shows an empty placeholder until it
 * can show all cards at once:
 *
 * - At first, the placeholder is as high as the screen.
 * - On a slow connection, it shrinks to the height of the cards that most patients have.
 * - If the patient has fewer cards, the section keeps this height until the patient stops touching the page.
 */
export function PersonalSection({ gap, lastTouchTimeRef, children }: Props) {
  const { height: screenHeight } = useWindowDimensions();
  const hasAccountDetails = useAppSelector(({ Account }) => Boolean(Account.details.firstname));
  const hasRecords = useAppSelector(({ Account }) => Account.details.tokens.length > 0);
  // Don't wait for all consultations. They appear side by side, so the first one already has the final height.
  const hasLoadedCards = AppointmentData.useValue(
    ({ ready, failure, data }) => ready || Boolean(failure) || data.now.length + data.future.length > 0,
  );

  /** Determines the minimum height of the section. */
  const [reservedSpace, setReservedSpace] = useState<'screen' | 'usualCards' | 'none'>(
    hasAccountDetails ? 'none' : 'screen',
  );
  const hasReservedSpace = reservedSpace !== 'none';
  const isLoadingSlow = useHasElapsed(fullHeightMs, hasReservedSpace);
  const hasTimedOut = useHasElapsed(cardsTimeoutMs, hasReservedSpace);
  const mayHaveConsultations = hasRecords || !hasAccountDetails;
  const isWaitingForCards = hasReservedSpace && mayHaveConsultations && !hasLoadedCards && !hasTimedOut;

  // This state change during rendering can't cause an endless loop, because nothing sets "screen" again.
  if (reservedSpace === 'screen') {
    if (!isWaitingForCards) setReservedSpace('none');
    else if (isLoadingSlow && hasAccountDetails) setReservedSpace('usualCards');
  }

  const removeReservedSpace = () => {
    const millisecondsSinceTouch = Date.now() - lastTouchTimeRef.current;
    if (millisecondsSinceTouch > touchPauseMs) setReservedSpace('none');
  };
  const canRemoveSpace = reservedSpace === 'usualCards' && hasLoadedCards;
  // Try to remove the empty space immediately, and then repeatedly until the patient has stopped touching the page.
  useTimeout(0, removeReservedSpace, canRemoveSpace);
  useInterval(touchPauseMs, removeReservedSpace, canRemoveSpace);

  const reservedHeight = reservedSpace === 'screen' ? screenHeight : usualCardsHeight;
  const placeholderStyle = [styles.placeholder, { minHeight: reservedHeight }];
  const sectionStyle = { minHeight: hasReservedSpace ? reservedHeight + gap : 0, marginBottom: -gap };
  return (
    <View style={isWaitingForCards ? placeholderStyle : sectionStyle}>
      <View style={isWaitingForCards ? styles.hidden : { gap }}>
        {children}
        {/* Adds a gap after the last card, which the negative margin removes. Without cards, the margin removes the
            page's own gap instead, so that an empty section takes no space. */}
        <View />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
  hidden: { display: 'none' },
});
