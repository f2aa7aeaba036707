import Stopwatch from 'fluentui-emoji/icons/flat/stopwatch.svg';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View, type ViewProps } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { useOperatingHours } from '@/modules/orders/partners/useOperatingHours';

export const BANNER_HEIGHT = 112;
export const LOW_BANNER_HEIGHT = 30;

const getBannerHeight = (isExpanded: boolean) => (isExpanded ? BANNER_HEIGHT : LOW_BANNER_HEIGHT);

type FooterProps = ViewProps & { expand: boolean };

/** The bottom buttons of a screen, with a banner above them. The banner says how fast the pharmacists respond. */
export function FastResponseFooter({ expand: isBannerExpanded, children, ...viewProps }: FooterProps) {
  const { isBetweenOperatingHours } = useOperatingHours();
  // The banner disappears one hour before the pharmacists' operating hours end.
  const isResponseFast = isBetweenOperatingHours({ beforeEndOffset: { hour: -1, minute: 0 } });
  const spaceForBanner = { marginTop: getBannerHeight(isBannerExpanded) };
  return (
    <View {...viewProps} style={isResponseFast && [styles.footer, spaceForBanner]}>
      {isResponseFast && <FastResponseBanner expand={isBannerExpanded} />}
      {children}
    </View>
  );
}

function FastResponseBanner({ expand: isExpanded }: { expand: boolean }) {
  const targetHeight = getBannerHeight(isExpanded);
  const [animatedHeight] = useState(() => new Animated.Value(targetHeight));
  useEffect(() => {
    const animation = Animated.timing(animatedHeight, { toValue: targetHeight, duration: 200, useNativeDriver: false });
    animation.start();
    return () => animation.stop();
  }, [animatedHeight, targetHeight]);

  return (
    <Animated.View style={[styles.banner, { height: animatedHeight }]}>
      {/* The new key mounts the texts again, so that they fade in. */}
      <BannerTexts key={targetHeight} expand={isExpanded} />
    </Animated.View>
  );
}

function BannerTexts({ expand: isExpanded }: { expand: boolean }) {
  const iconSize = isExpanded ? { width: 54, height: 40 } : { width: 18, height: 18 };
  const separator = isExpanded ? '\n' : ' ';
  return (
    <FadeInOut isVisible duration={800} style={styles.texts}>
      <View style={styles.row}>
        <Stopwatch {...iconSize} />
        <Text xClass={[isExpanded ? 'Title3' : 'Body5', 'white', 'textCenter']} allowFontScaling={isExpanded}>
          {`Get your inquiry reviewed${separator}within 15 minutes`}
        </Text>
      </View>
      {isExpanded && (
        <Text xClass={['Body3', 'white', 'textCenter']}>
          {'Our pharmacist will provide you\nwith the complete pricing details'}
        </Text>
      )}
    </FadeInOut>
  );
}

const { purple } = Theme.Colors.brand;

const styles = StyleSheet.create({
  footer: { backgroundColor: purple },
  banner: {
    position: 'absolute',
    bottom: '100%',
    width: '100%',
    overflow: 'hidden',
    justifyContent: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: purple,
  },
  texts: { alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
