import { Component, memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { VisuallyHidden } from '@/components/text/VisuallyHidden';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { logCrash } from '@/core/logging/logging';

import { dateExtractor } from '../chatItem';
import { hasFailedToSend } from '../sendingStatus';
import { useChatProfilesSelector } from './contexts';
import { getBubbleStyle, MAX_BUBBLE_WIDTH } from './DefaultBubble';
import { getParticipantName, getSpeakerName } from './personas';
import type { Bubble, BubbleProps, ChatProfile } from './types';

type Props = Omit<BubbleProps, 'avatarID' | 'position' | 'currDate' | 'bubbleTheme'> & {
  rowKey: string;
  Bubble?: Bubble;
  senders: 'avatars' | 'names';
  isFirst: boolean;
  /** The day that begins with this message. */
  newDay: string;
};

/** It is told about its neighbours only what it shows, so a new message leaves the other rows alone. */
export const MessageRow = memo(function MessageRow(props: Props) {
  const { rowKey, Bubble = UnknownBubble, senders, isFirst, newDay, ...given } = props;
  const { avatarProfile, currentMessage, isNextUserDifferent } = given;
  const profile = useChatProfilesSelector((profiles) => profiles[avatarProfile]) ?? {};
  const { position = 'left', bubbleTheme = 'default' } = profile;
  const showsName = senders === 'names' && given.isPrevUserDifferent && !profile.hideName;
  const bubble = { ...given, position, bubbleTheme, avatarID: profile.id, currDate: dateExtractor(currentMessage) };

  return (
    <View style={[styles.frame, isFirst && styles.first, isNextUserDifferent && styles.groupEnd]}>
      {newDay ? (
        <Text xClass={['Label1', 'gray400', 'textCenter']} style={styles.day}>
          {newDay}
        </Text>
      ) : null}
      <View style={[styles.row, position === 'right' && styles.mirrored]}>
        {senders === 'avatars' && !profile.hideAvatar && (
          <View style={styles.margin}>{isNextUserDifferent && <ChatAvatar {...profile} />}</View>
        )}
        <View style={styles.bubble}>
          {showsName ? (
            <Text style={styles.name}>{getParticipantName(profile, avatarProfile)}</Text>
          ) : (
            <VisuallyHidden>{getSpeakerName(profile, avatarProfile)}</VisuallyHidden>
          )}
          {/* The key keeps a reused row from showing what its last bubble had loaded. */}
          <OneBubble key={rowKey} fallback={<UnknownBubble {...bubble} />}>
            <Bubble {...bubble} />
          </OneBubble>
          {hasFailedToSend(currentMessage) && (
            <Text xClass="Label1" style={[styles.unsent, { textAlign: position }]}>
              Not sent
            </Text>
          )}
        </View>
        <View style={styles.farMargin} />
      </View>
    </View>
  );
});

function ChatAvatar({ avatar, drawing: Drawing, noAvatarBorder }: ChatProfile) {
  if (avatar || !Drawing) return <DoctorAvatar size="normal" avatar_url={avatar} noBorder={noAvatarBorder} />;
  return (
    <View aria-hidden style={styles.drawing}>
      <Drawing width={32} height={32} />
    </View>
  );
}

/** For a message of a kind that the app doesn't know, or whose content it can't read. */
export const UnknownBubble = (props: BubbleProps) => (
  <View style={[getBubbleStyle(props), styles.unknown]}>
    <Text allowFontScaling={false} xClass="Body3">
      <Text allowFontScaling={false} xClass="bold" style={styles.system}>
        [SYSTEM]
      </Text>{' '}
      Unable to show this message
    </Text>
  </View>
);

/** A bubble that fails to be drawn costs only itself. */
class OneBubble extends Component<{ fallback: ReactNode; children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(failure: Error) {
    logCrash('ChatBubble')(failure);
  }

  override render() {
    return this.state.hasFailed ? this.props.fallback : this.props.children;
  }
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  frame: { paddingHorizontal: 12, paddingBottom: 5 },
  first: { paddingTop: 15 },
  groupEnd: { paddingBottom: 15 },
  day: { marginBottom: 15 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  mirrored: { flexDirection: 'row-reverse' },
  margin: { width: 36 },
  // On a small phone it gives way, so that coupons and covers stay within their bubbles.
  farMargin: { width: 36, flexShrink: 1 },
  bubble: { flex: 1, minWidth: 238, maxWidth: MAX_BUBBLE_WIDTH },
  name: { marginBottom: 5, fontWeight: '700', fontSize: 12, color: brand.gray400 },
  unsent: { marginTop: 3, color: brand.crimson },
  drawing: {
    width: 36,
    height: 36,
    borderRadius: 18,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'flex-end',
    backgroundColor: brand.translucentBlue,
  },
  unknown: { borderWidth: 2, borderStyle: 'dashed', borderColor: brand.gray200, backgroundColor: brand.gray10 },
  system: { fontSize: 10 },
});
