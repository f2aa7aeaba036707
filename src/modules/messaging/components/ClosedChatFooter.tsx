import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorDeletedNotice } from '@/modules/doctors/components/DoctorNotice';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import type { ChatClosure } from '@/modules/queueTokens/people/useChatClosure';

type Props = {
  notice: ReactNode;
  /** The text that the patient was typing when the chat was closed. */
  text: string;
  style?: StyleProp<ViewStyle>;
};

/** Replaces the text field of a closed chat. The patient can still read and copy the typed text. */
export function ClosedChatFooter({ notice, text, style }: Props) {
  if (!notice && !text) return null;
  return (
    <View style={[styles.footer, style]}>
      {notice}
      {text ? (
        <Text selectable xClass={['Label1', 'textCenter']} style={styles.typedText}>
          Not sent: {text}
        </Text>
      ) : null}
    </View>
  );
}

/** Explains why the patient can no longer write to a clinic. */
export const ClosureNotice = ({ closure }: { closure: ChatClosure }) =>
  closure === 'merged' ? <ArchivedOrMergedIndicator merged /> : <DoctorDeletedNotice />;

const styles = StyleSheet.create({
  footer: { minHeight: 50, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  typedText: { paddingBottom: 15 },
});
