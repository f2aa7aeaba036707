import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Theme } from '@/components/theme/Theme';

import { InfoBlock } from './InfoBlock';
import { Layout__Picture, type Person } from './Layout__Picture';
import { defaultProfileClass, getProfileClass, type ProfileClass } from './profileClasses';

type Props = {
  MainProfile?: Person & { mainspecialty?: string; secondaryProfile?: Person };
  xClass?: ProfileClass;
  /** Whether to use the compact variant of `xClass`, if there is one. */
  compact?: boolean;
  disabled?: boolean;
  showShadowPanel?: boolean;
  onPress?: () => void;
};

const defaultPictureSize = 70;
const pictureSizes: { [Name in ProfileClass]?: number } = { ChattyCompact: 36, ClaimedProfileCompact: 48 };

/** A card with a person's picture and name, and with a doctor's specialty. */
export function ProfileCard({
  MainProfile,
  xClass = defaultProfileClass,
  compact = false,
  disabled = false,
  showShadowPanel = true,
  onPress,
}: Props) {
  if (!MainProfile) return null;
  const { name, mainspecialty, secondaryProfile } = MainProfile;
  const profileClass = getProfileClass(xClass, { isCompact: compact });
  const pictureSize = pictureSizes[profileClass] ?? defaultPictureSize;
  const Container = showShadowPanel ? ShadowPanel : Touchable;
  return (
    <Container onPress={disabled ? undefined : onPress} style={[styles.row, showShadowPanel && styles.panelContent]}>
      <Layout__Picture profile={MainProfile} secondaryProfile={secondaryProfile} size={pictureSize} />
      <InfoBlock title={name} subtitle={mainspecialty} xClass={xClass} compact={compact} />
    </Container>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  panelContent: { padding: Theme.Spacing.BASE },
});
