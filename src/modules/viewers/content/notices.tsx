/*
 * Shows the messages that replace or cover a file: it can't be shown, it needs a password, or it
 * has failed to load. All three put their content into `Notice`, a white panel in the middle of
 * the available space. They keep no loading state of their own; their buttons open the file
 * elsewhere, or pass the patient's choice to the callbacks of the caller.
 */
import Alert from '@tabler/icons/outline/exclamation-mark.svg';
import BrokenFile from '@tabler/icons/outline/file-broken.svg';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logCrash } from '@/core/logging/logging';
import { openFile } from '@/platform/files/saveFile';
import { Language } from '@/texts/Language';

import { openWebLink } from './openWebLink';
import type { FileLoader } from './useFileLoader';

const Notice = ({ children }: { children: ReactNode }) => (
  <View style={styles.container}>
    <View style={styles.panel}>{children}</View>
  </View>
);

export function UnsupportedFile({ loader, children }: { loader: FileLoader; children?: ReactNode }) {
  const { source, sourceType } = loader;
  // The two ways differ in who handles a failure. `openFile` returns a promise, so its rejection
  // has to be caught and logged here. `openWebLink` returns nothing and deals with failures
  // itself, by copying the URL.
  const openExternally = (uri: string) => {
    if (sourceType === 'local') openFile(uri).catch(logCrash('FileViewer', 'Not Supported'));
    else openWebLink(uri);
  };
  return (
    <Notice>
      <Text xClass={['Title2', 'textCenter']}>Unable to show file</Text>
      {children}
      {source && <Button xClass="btn004Green" title="Open Externally" onPress={() => openExternally(source.uri)} />}
    </Notice>
  );
}

export function PasswordPanel({ onSubmit }: { onSubmit: (password: string) => void }) {
  // The text lives only as long as this panel. `submitPassword` of the loader sets the state to
  // "LOADING", which unmounts the panel, so after a wrong password the patient starts again with
  // an empty field.
  const [password, setPassword] = useState('');
  // Shared by the submit key of the keyboard and the button, so both send the same text.
  const submit = () => onSubmit(password);
  return (
    <Notice>
      <Text xClass={['Title2', 'textCenter']}>Please enter the password</Text>
      <View style={styles.field}>
        <TextField
          aria-label="Password"
          autoFocus
          secureTextEntry
          autoCapitalize="none"
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={submit}
        />
      </View>
      <Button xClass="btn004Blue" title="Submit" onPress={submit} />
    </Notice>
  );
}

/** An error message that covers the file, with a button to load the file again. */
export const LoadFailure = ({ onReload, backgroundColor }: { onReload: () => void; backgroundColor: string }) => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor }]}>
    <Notice>
      <LineIllustration drawing={BrokenFile} badge={Alert} badgeColor={Theme.Colors.brand.error} size={120} />
      <Text role="alert" xClass={['Paragraph1', 'textCenter']}>
        {Language.get('txt293')}
      </Text>
      <Button xClass="btn004Green" title={Language.get('txt294')} onPress={onReload} />
    </Notice>
  </View>
);

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'center', padding: 30 },
  panel: { alignItems: 'center', gap: 20, padding: 20, borderRadius: 15, backgroundColor: 'white' },
  field: { width: '100%' },
});
