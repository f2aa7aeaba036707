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
import { getAnnouncedName, getParticipantName } from './personas';
import type { Bubble, BubbleProps, ChatProfile } from './types';

type Props = Omit<BubbleProps, 'avatarID' | 'position' | 'currDate' | 'bubbleTheme'> & {
  rowKey: string;
  Bubble?: Bubble;
  senderLabelType: 'avatar' | 'name';
  isFirst: boolean;
  /** The date to show above the message. Empty if the previous message was written on the same day. */
  dayHeading: string;
};

/**
 * A message with its sender. The props don't contain the previous and the next message, so a new message doesn't render
 * the other rows again.
 */
export const MessageRow = memo(function MessageRow(props: Props) {
  const { rowKey, Bubble = UnknownBubble, senderLabelType, isFirst, dayHeading, ...messageProps } = props;
  const { avatarProfile, currentMessage, isPrevUserDifferent, isNextUserDifferent } = messageProps;
  const profile = useChatProfilesSelector((profiles) => profiles[avatarProfile]) ?? {};
  const { position = 'left', bubbleTheme = 'default' } = profile;
  const hasVisibleName = senderLabelType === 'name' && isPrevUserDifferent && !profile.hideName;
  const hasAvatarColumn = senderLabelType === 'avatar' && !profile.hideAvatar;
  const bubbleProps = {
    ...messageProps,
    position,
    bubbleTheme,
    avatarID: profile.id,
    currDate: dateExtractor(currentMessage),
  };

  return (
    <View style={[styles.container, isFirst && styles.first, isNextUserDifferent && styles.groupEnd]}>
      {dayHeading ? (
        <Text xClass={['Label1', 'gray400', 'textCenter']} style={styles.day}>
          {dayHeading}
        </Text>
      ) : null}
      <View style={[styles.row, position === 'right' && styles.rightRow]}>
        {hasAvatarColumn && (
          <View style={styles.avatarColumn}>{isNextUserDifferent && <ChatAvatar {...profile} />}</View>
        )}
        <View style={styles.bubble}>
          {hasVisibleName ? (
            <Text style={styles.name}>{getParticipantName(profile, avatarProfile)}</Text>
          ) : (
            <VisuallyHidden>{getAnnouncedName(profile, avatarProfile)}</VisuallyHidden>
          )}
          {/* The list reuses rows for other messages. The key resets the bubble's state, such as a loaded picture. */}
          <BubbleErrorBoundary key={rowKey} fallback={<UnknownBubble {...bubbleProps} />}>
            <Bubble {...bubbleProps} />
          </BubbleErrorBoundary>
          {hasFailedToSend(currentMessage) && (
            <Text xClass="Label1" style={[styles.notSent, { textAlign: position }]}>
              Not sent
            </Text>
          )}
        </View>
        <View style={styles.emptyColumn} />
      </View>
    </View>
  );
});

function ChatAvatar({ avatar, avatarIcon: AvatarIcon, noAvatarBorder }: ChatProfile) {
  if (!avatar && AvatarIcon) {
    return (
      <View aria-hidden style={styles.avatarIcon}>
        <AvatarIcon width={32} height={32} />
      </View>
    );
  }
  return <DoctorAvatar size="normal" avatar_url={avatar} noBorder={noAvatarBorder} />;
}

/** For messages with an unknown type or invalid content. */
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

/** If a bubble throws an error, only this bubble is replaced and the rest of the chat stays visible. */
class BubbleErrorBoundary extends Component<{ fallback: ReactNode; children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: Error) {
    logCrash('ChatBubble')(error);
  }

  override render() {
    return this.state.hasFailed ? this.props.fallback : this.props.children;
  }
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  container: { paddingHorizontal: 12, paddingBottom: 5 },
  first: { paddingTop: 15 },
  groupEnd: { paddingBottom: 15 },
  day: { marginBottom: 15 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  rightRow: { flexDirection: 'row-reverse' },
  avatarColumn: { width: 36 },
  // Shrinks on a small phone, so that the bubble stays wide enough for coupons and pictures.
  emptyColumn: { width: 36, flexShrink: 1 },
  bubble: { flex: 1, minWidth: 238, maxWidth: MAX_BUBBLE_WIDTH },
  name: { marginBottom: 5, fontWeight: '700', fontSize: 12, color: brand.gray400 },
  notSent: { marginTop: 3, color: brand.crimson },
  avatarIcon: {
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
