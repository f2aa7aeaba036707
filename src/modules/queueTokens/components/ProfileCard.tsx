import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Theme } from '@/components/theme/Theme';

import { InfoBlock } from './InfoBlock';
import { Layout__Picture, type Person } from './Layout__Picture';
import { classInEffect, defaultClass, type ProfileClass } from './profileClasses';

type Props = {
  MainProfile?: Person & { mainspecialty?: string; secondaryProfile?: Person };
  xClass?: ProfileClass;
  /** Takes the smaller form of the look. */
  compact?: boolean;
  disabled?: boolean;
  showShadowPanel?: boolean;
  onPress?: () => void;
};

const pictureSizes: { [Name in ProfileClass]?: number } = { ChattyCompact: 36, ClaimedProfileCompact: 48 };

/** A person in short: picture, name and, of a doctor, the specialty. */
export function ProfileCard({
  MainProfile,
  xClass = defaultClass,
  compact = false,
  disabled = false,
  showShadowPanel = true,
  onPress,
}: Props) {
  if (!MainProfile) return null;
  const { name, mainspecialty, secondaryProfile } = MainProfile;
  const size = pictureSizes[classInEffect(xClass, compact)] ?? 70;
  const Frame = showShadowPanel ? ShadowPanel : Touchable;
  return (
    <Frame onPress={disabled ? undefined : onPress} style={[styles.row, showShadowPanel && styles.onPanel]}>
      <Layout__Picture profile={MainProfile} secondaryProfile={secondaryProfile} size={size} />
      <InfoBlock title={name} subtitle={mainspecialty} xClass={xClass} compact={compact} />
    </Frame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  onPanel: { padding: Theme.Spacing.BASE },
});
