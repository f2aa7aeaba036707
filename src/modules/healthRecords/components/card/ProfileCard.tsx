import { useNavigation } from '@react-navigation/native';
import ArrowDown from '@tabler/icons/outline/chevron-down.svg';
import BabyPicture from 'fluentui-emoji/icons/flat/baby-medium.svg';
import { memo, useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

import { useBabyBookAnalytics } from '../../analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '../../analytics/loggers';
import { useBabyReport } from '../../analytics/useBabyReport';
import { useSelectedBaby } from '../../babies/useSelectedBaby';
import {
  BabyProfileSelectorBottomSheet,
  type BabySelectorRef,
  useSelectedPreview,
} from '../BabyProfileSelectorBottomSheet';
import { Decorations } from './Decorations';
import { Panel } from './Panel';
import { inks } from './previews';
import { cardPadding, type Entrance, pictureSize, useEntrance } from './useEntrance';

export const ProfileCard = memo(function ProfileCard(props: Entrance) {
  const navigation = useNavigation();
  const sheet = useRef<BabySelectorRef>(null);
  const entrance = useEntrance(props);
  usePreviewEvent();
  const open = () => navigation.navigate(ScreenNames.profileDashboard, { source: 'vxhome_babybookcard' });

  // The sheet stands beside the card: within it, a press on the sheet would reach the card too.
  return (
    <View onLayout={entrance.onLayout}>
      <ShadowPanel {...pressableGroupProps} onPress={open} style={styles.card}>
        <Decorations />
        <View style={styles.body}>
          <Animated.View style={entrance.picture}>
            <BabyPicture aria-hidden width={pictureSize} height={pictureSize} />
          </Animated.View>
          <Animated.View style={[styles.content, entrance.content]}>
            <BabyProfileSelector onPress={() => sheet.current?.present()} />
            <Panel />
          </Animated.View>
        </View>
        <Animated.View style={entrance.buttons}>
          <Button xClass="btn004SolidPurpleSelected" title="VIEW HEALTH RECORDS" onPress={open} style={styles.button} />
        </Animated.View>
      </ShadowPanel>
      <BabyProfileSelectorBottomSheet ref={sheet} isCard />
    </View>
  );
});

function BabyProfileSelector({ onPress }: { onPress: () => void }) {
  const { selectedBaby, ageString } = useSelectedBaby();
  const name = usePatientName(selectedBaby, 'firstName');
  return (
    <Touchable onPress={onPress} style={styles.header}>
      <View style={styles.title}>
        <Text xClass="Body2" numberOfLines={2} style={styles.name}>
          {`${name}'s Baby Book`}
        </Text>
        <ArrowDown aria-hidden width={18} height={18} color={inks.value} />
      </View>
      <Text xClass="Label1" style={styles.age}>{`${ageString} old`}</Text>
    </Touchable>
  );
}

function usePreviewEvent() {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const { selectedBabyToken: token } = useSelectedBaby();
  const { selectedPreview } = useSelectedPreview();
  useBabyReport();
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
  name: { flexShrink: 1, color: inks.value },
  age: { color: inks.caption },
  button: { alignSelf: 'stretch' },
});
