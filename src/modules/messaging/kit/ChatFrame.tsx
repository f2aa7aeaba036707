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

/** The screen around a chat in which the patient can write. */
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

/** One doctor may see several children of a family. */
function PatientLine({ patient }: { patient: AnyPerson }) {
  const name = usePatientName(patient);
  return name ? <Text xClass={['Label1', 'gray400']}>Patient: {name}</Text> : null;
}

type ErrorProps = { message?: string; onRetry?: () => void; isRetrying?: boolean };

/** In place of a chat that didn't come, or that the account can't reach: then without another try. */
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
