import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

type Props = { title: ReactNode; patient?: AnyPerson; ready: boolean; children: ReactNode };

/** The screen of a chat in which the patient can write. */
export const ChatFrame = ({ title, patient, ready, children }: Props) => (
  <PlainScreen
    useCardish
    disableScroll
    ready={ready}
    title={title}
    topBarContent={patient && <PatientLine patient={patient} />}
  >
    {children}
  </PlainScreen>
);

/** Shows which patient the chat is about, because one doctor can treat several children of a family. */
function PatientLine({ patient }: { patient: AnyPerson }) {
  const name = usePatientName(patient);
  return name ? <Text xClass={['Label1', 'gray400']}>Patient: {name}</Text> : null;
}

type ErrorProps = {
  message?: string;
  /** Missing if a retry can't help, for example because the chat belongs to another account. */
  onRetry?: () => void;
  isRetrying?: boolean;
};

/** Shown instead of a chat that could not be opened. */
export function ChatError({ message = 'An error has occurred', onRetry, isRetrying }: ErrorProps) {
  const navigation = useNavigation();
  return (
    <View style={styles.error}>
      <Text role="heading" xClass={['subHeader', 'textCenter']}>
        {message}
      </Text>
      {onRetry && <Button xClass="btn004Blue" title="Try again" isLoading={isRetrying} onPress={() => onRetry()} />}
      <Touchable role="link" hitSlop={15} onPress={() => navigation.goBack()}>
        <Text xClass="linkColor">Go back</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  error: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 15, backgroundColor: 'white' },
});
