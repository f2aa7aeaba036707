import { useNavigation } from '@react-navigation/native';
import ArrowDown from '@tabler/icons/outline/chevron-down.svg';
import BabyPicture from 'fluentui-emoji/icons/flat/baby-medium.svg';
import { memo, useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

import { useBabyBookAnalytics } from '../../analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '../../analytics/loggers';
import { useStoreBabyForAnalytics } from '../../analytics/useBabyReport';
import { useSelectedBaby } from '../../babies/useSelectedBaby';
import {
  BabyProfileSelectorBottomSheet,
  type BabySelectorRef,
  useSelectedPreview,
} from '../BabyProfileSelectorBottomSheet';
import { Decorations } from './Decorations';
import { Panel } from './Panel';
import { textColors } from './previews';
import { type CardAnimationProps, cardPadding, pictureSize, useCardAnimation } from './useCardAnimation';

export const ProfileCard = memo(function ProfileCard(props: CardAnimationProps) {
  const navigation = useNavigation();
  const selectorRef = useRef<BabySelectorRef>(null);
  const { onLayout, pictureStyle, contentStyle, buttonStyle } = useCardAnimation(props);
  useLogSelectedPreview();
  const openDashboard = () => navigation.navigate(ScreenNames.profileDashboard, { source: 'vxhome_babybookcard' });

  return (
    <View onLayout={onLayout}>
      <ShadowPanel {...accessibleGroupProps} onPress={openDashboard} style={styles.card}>
        <Decorations />
        <View style={styles.body}>
          <Animated.View style={pictureStyle}>
            <BabyPicture aria-hidden width={pictureSize} height={pictureSize} />
          </Animated.View>
          <Animated.View style={[styles.content, contentStyle]}>
            <BabyProfileSelector onPress={() => selectorRef.current?.present()} />
            <Panel />
          </Animated.View>
        </View>
        <Animated.View style={buttonStyle}>
          <Button
            xClass="btn004SolidPurpleSelected"
            title="VIEW HEALTH RECORDS"
            onPress={openDashboard}
            style={styles.button}
          />
        </Animated.View>
      </ShadowPanel>
      {/* Outside the card, because a press on the sheet would also press the card. */}
      <BabyProfileSelectorBottomSheet ref={selectorRef} isCard />
    </View>
  );
});

function BabyProfileSelector({ onPress }: { onPress: () => void }) {
  const { selectedBaby, ageString } = useSelectedBaby();
  const babyName = usePatientName(selectedBaby, 'firstName');
  return (
    <Touchable onPress={onPress} style={styles.header}>
      <View style={styles.title}>
        <Text xClass="Body2" numberOfLines={2} style={styles.name}>
          {`${babyName}'s Baby Book`}
        </Text>
        <ArrowDown aria-hidden width={18} height={18} color={textColors.primary} />
      </View>
      <Text xClass="Label1" style={styles.age}>{`${ageString} old`}</Text>
    </Touchable>
  );
}

function useLogSelectedPreview() {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const { selectedBabyToken: token } = useSelectedBaby();
  const { selectedPreview } = useSelectedPreview();
  // First store the baby's data, because `generateAnalyticsBabyParams` reads it in the following effect.
  useStoreBabyForAnalytics();
  useEffect(() => {
    if (!token || !selectedPreview) return;
    const status = `selectedPreview: ${selectedPreview}`;
    babyBookEventLogger('babybook_preview', { ...generateAnalyticsBabyParams(), status });
  }, [token, selectedPreview, generateAnalyticsBabyParams]);
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: cardPadding, backgroundColor: '#ECF7FF' },
  body: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, zIndex: 1 },
  content: { flex: 1, gap: 10 },
  header: { gap: 2 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1, color: textColors.primary },
  age: { color: textColors.secondary },
  button: { alignSelf: 'stretch' },
});
