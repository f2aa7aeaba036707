/*
 * Renders a person's picture and texts in a row, inside either a shadow panel or a plain
 * touchable. The style and the compact flag are combined to find the picture's size, while
 * `InfoBlock` gets both values as the caller passed them.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Theme } from '@/components/theme/Theme';

import { type CardStyle, chooseCardStyle, defaultCardStyle } from './cardStyles';
import { InfoBlock } from './InfoBlock';
import { Layout__Picture, type Person } from './Layout__Picture';

type Props = {
  MainProfile?: Person & { mainspecialty?: string; secondaryProfile?: Person };
  xClass?: CardStyle;
  compact?: boolean;
  disabled?: boolean;
  showShadowPanel?: boolean;
  onPress?: () => void;
};

const defaultPictureSize = 70;
/**
 * Styles that aren't listed use the default size. A compact "Chatty" card becomes "ChattyCompact"
 * and gets 36, but a compact "ProfileItem" card becomes "ProfileItemCompact" and still gets 70.
 */
const pictureSizes: { [Name in CardStyle]?: number } = { ChattyCompact: 36, ClaimedProfileCompact: 48 };

/** A card with the picture and name of a patient or a doctor. For a doctor, also shows the specialty. */
export function ProfileCard({
  MainProfile,
  xClass = defaultCardStyle,
  compact = false,
  disabled = false,
  showShadowPanel = true,
  onPress,
}: Props) {
  // The person can be missing, and the destructuring below would throw on undefined.
  if (!MainProfile) return null;
  const { name, mainspecialty, secondaryProfile } = MainProfile;
  const cardStyle = chooseCardStyle(xClass, { isCompact: compact });
  const pictureSize = pictureSizes[cardStyle] ?? defaultPictureSize;
  const Container = showShadowPanel ? ShadowPanel : Touchable;
  // A disabled card passes no handler at all instead of one that does nothing, so that it is no
  // longer exposed as a button.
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
