import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';

import { type FileSource, paramsPayload } from '../card/paramsPayload';

/** A file by its name, with one button. */
export function PlainFileRow({ primaryOnPress, ...file }: FileSource & { primaryOnPress: () => void }) {
  const navigation = useNavigation();
  const hasInternet = useAppSelector((state) => state.Connection.hasInternet);
  const view = () => navigation.navigate('Rezid__Viewers/FileViewer', paramsPayload(file));
  return (
    <View style={styles.row}>
      <Touchable onPress={file.viewDisabled ? undefined : view} style={styles.words}>
        <Text xClass="Title3">{file.title}</Text>
        <Text xClass="Body3">{file.patientName}</Text>
      </Touchable>
      <Button
        xClass={file.disablePrimaryButton ? 'btn004Disabled' : 'btn004Blue'}
        title={file.primaryButtonText}
        onPress={hasInternet ? primaryOnPress : () => navigation.navigate('Modal__NoInternet')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 10,
    padding: 15,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.gray100,
  },
  words: { flex: 1, gap: 5 },
});
