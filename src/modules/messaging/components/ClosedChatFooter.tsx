import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorDeletedNotice } from '@/modules/doctors/components/DoctorNotice';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import type { Closure } from '@/modules/queueTokens/people/useChatClosure';

type Props = { notice: ReactNode; text: string; style?: StyleProp<ViewStyle> };

/** In place of the field. What the patient was just writing can still be read and copied. */
export const ClosedChatFooter = ({ notice, text, style }: Props) =>
  notice || text ? (
    <View style={[styles.closed, style]}>
      {notice}
      {text ? (
        <Text selectable xClass={['Label1', 'textCenter']} style={styles.draft}>
          Not sent: {text}
        </Text>
      ) : null}
    </View>
  ) : null;

/** Why nothing can be written to a clinic any more. */
export const ClosureNotice = ({ closure }: { closure: Closure }) =>
  closure === 'merged' ? <ArchivedOrMergedIndicator merged /> : <DoctorDeletedNotice />;

const styles = StyleSheet.create({
  closed: { minHeight: 50, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  draft: { paddingBottom: 15 },
});
