import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { KnownHMOPartnersInfo, slate } from '../../partners';
import type { usePartnerDoctors } from './usePartnerDoctors';

type DividerProps = { partnercode: string; reversed?: boolean; skipTransparent?: boolean };

/** A line in the insurer's colours, which fades at both ends. */
export function HMODirectDivider({ partnercode, reversed, skipTransparent }: DividerProps) {
  const own = KnownHMOPartnersInfo[partnercode]?.colors;
  const faded = own && !skipTransparent ? ([`${own[0]}00`, ...own, `${own[2]}00`] as const) : own;
  const [from, to] = reversed ? [1, 0] : [0, 1];
  return <LinearGradient colors={faded ?? [slate, slate]} start={[from, 0]} end={[to, 0]} style={styles.line} />;
}

type QuestionProps = {
  partnercode: string;
  busy: boolean;
  onLater: () => void;
  onConfirm: () => void;
  children: ReactNode;
};

export const BookNowQuestion = ({ partnercode, busy, onLater, onConfirm, children }: QuestionProps) => (
  <PlainScreen ready={!busy}>
    <View style={styles.page}>
      <HMODirectBanner partnerCode={partnercode} />
      <HMODirectDivider partnercode={partnercode} />
      <Text xClass={['Title2', 'textCenter']} numberOfLines={1} style={styles.words}>
        {children}
      </Text>
      <Text role="heading" xClass={['Title2', 'textCenter']} style={styles.words}>
        Would you like to book for a consultation now?
      </Text>
      <HMODirectDivider partnercode={partnercode} reversed />
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Later" onPress={onLater} />
        <Button xClass="btn004Blue" title="Confirm" onPress={onConfirm} />
      </View>
    </View>
  </PlainScreen>
);

/** While the doctors load, after that has failed, and where there are none. */
export const NoDoctors = ({ value, hasFailed, refresh }: ReturnType<typeof usePartnerDoctors>) => (
  <PlainScreen ready={value ? !value.length : hasFailed}>
    <View style={[styles.page, styles.centred]}>
      <ProblemNote
        message={value ? Language.get('HMODirect_Selection_2') : 'The doctors could not be loaded.'}
        onRetry={refresh}
      />
    </View>
  </PlainScreen>
);

const styles = StyleSheet.create({
  line: { width: '100%', height: 1, flexShrink: 1 },
  page: { flexGrow: 1, justifyContent: 'center', gap: 24, padding: 20, paddingBottom: 80 },
  centred: { alignItems: 'center' },
  words: { color: slate },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
