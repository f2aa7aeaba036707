import Video from '@tabler/icons/outline/video.svg';
import { StyleSheet, View } from 'react-native';

import { aroundButtons } from '@/components/buttons/aroundButtons';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatMoney } from '@/core/money';

import { feeOfCampaign, type ODCampaign } from '../sessions';
import { OnDemandHeroContainer } from './OnDemandHeroContainer';

type Props = {
  campaign: ODCampaign;
  isProvider?: boolean;
  clinic?: { name: string };
  /** As on a card of the search results: the strip itself is the only button. */
  compact?: boolean;
  onPress: () => void;
};

const { green } = Theme.Colors.brand;

/** Tells that a doctor can be consulted right now. */
export function AvailabilityBanner({ campaign, isProvider, clinic, compact, onPress }: Props) {
  const price = feeOfCampaign(campaign);
  const fee = price ? `Fee: ${formatMoney(price)}` : '';
  const detail = [clinic?.name, compact && fee].filter(Boolean).join(' • ');
  return (
    <Touchable {...(compact ? {} : aroundButtons)} onPress={onPress} style={styles.strip}>
      <View aria-hidden style={styles.hero}>
        <OnDemandHeroContainer backgroundType="success">
          <Video width={44} height={44} color={green} />
        </OnDemandHeroContainer>
      </View>
      <View style={styles.words}>
        <Text xClass={['Body5', 'green']}>
          {`${isProvider ? 'The provider' : 'Doctor'} is available now for online consultation`}
        </Text>
        {detail ? <Text xClass="Body3">{detail}</Text> : null}
      </View>
      {!compact && (
        <View style={styles.action}>
          <Text xClass={['Body1', 'flex']}>{fee}</Text>
          <Button xClass="btn004Green" title="Consult Now" onPress={onPress} />
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  strip: {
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
  hero: { position: 'absolute', top: -56, right: -54, transform: [{ scale: 128 / 175 }], pointerEvents: 'none' },
  words: { gap: 5, marginRight: 65 },
  action: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
