/*
 * Tells the patient that a doctor can be consulted online right now, and passes presses on to the
 * caller. The full form has a footer with the fee and a button, whereas the compact form moves the
 * fee into the line of details. The fee comes from the given consultation, and the banner keeps no
 * state of its own.
 */
import Video from '@tabler/icons/outline/video.svg';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatMoney } from '@/core/money';

import { getConsultationFee, type OnDemandConsultation } from '../sessions';
import { OnDemandHeroContainer } from './OnDemandHeroContainer';

type Props = {
  campaign: OnDemandConsultation;
  /** Whether the text says "provider" instead of "doctor". */
  isProvider?: boolean;
  clinic?: { name: string };
  /** Hides the "Consult Now" button. */
  compact?: boolean;
  /**
   * Called by the banner and by its button, so both must lead to the same place.
   */
  onPress: () => void;
};

const { green } = Theme.Colors.brand;

export function AvailabilityBanner({ campaign: consultation, isProvider, clinic, compact, onPress }: Props) {
  const fee = getConsultationFee(consultation);
  // Without a fee, the text is empty instead of showing a price of zero.
  const feeText = fee ? `Fee: ${formatMoney(fee)}` : '';
  // `filter(Boolean)` drops a missing clinic, an empty fee text and the `false` of the full form,
  // so no stray separator appears. A compact banner with a clinic and a fee shows "Name • Fee: …",
  // and with the clinic alone just "Name". If nothing remains, the line isn't rendered.
  const detailsText = [clinic?.name, compact && feeText].filter(Boolean).join(' • ');
  const hasConsultButton = !compact;
  // The "Consult Now" button does the same as the banner, so screen readers only need the button.
  const accessibilityProps = hasConsultButton ? accessibleGroupProps : {};
  const doctorTerm = isProvider ? 'The provider' : 'Doctor';
  return (
    <Touchable {...accessibilityProps} onPress={onPress} style={styles.banner}>
      <View aria-hidden style={styles.icon}>
        <OnDemandHeroContainer backgroundType="success">
          <Video width={44} height={44} color={green} />
        </OnDemandHeroContainer>
      </View>
      <View style={styles.texts}>
        <Text xClass={['Body5', 'green']}>{`${doctorTerm} is available now for online consultation`}</Text>
        {detailsText ? <Text xClass="Body3">{detailsText}</Text> : null}
      </View>
      {hasConsultButton && (
        <View style={styles.footer}>
          <Text xClass={['Body1', 'flex']}>{feeText}</Text>
          <Button xClass="btn004Green" title="Consult Now" onPress={onPress} />
        </View>
      )}
    </Touchable>
  );
}

/**
 * The icon is scaled to about 73% and reaches beyond the top right corner, where `overflow:
 * 'hidden'` clips it. The right margin of `texts` keeps the words clear of it, and `pointerEvents:
 * 'none'` lets presses there reach the banner.
 */
const styles = StyleSheet.create({
  banner: {
    minHeight: 78,
    justifyContent: 'center',
    gap: 15,
    padding: 12,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: green,
    backgroundColor: 'rgba(37,202,133,0.05)',
  },
  icon: { position: 'absolute', top: -56, right: -54, transform: [{ scale: 128 / 175 }], pointerEvents: 'none' },
  texts: { gap: 5, marginRight: 65 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
