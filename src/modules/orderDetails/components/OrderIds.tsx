import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

/** A link to each picture of a discount ID, by its upload id. */
export function OrderIds({ files, hideLabel }: { files: string[]; hideLabel?: boolean }) {
  const navigation = useNavigation();
  const view = (uploadid: string) =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { navigationPush: true, cloudFileType: CloudFilesTypes.id, uploadid },
      { merge: true },
    );
  return (
    <View>
      {!hideLabel && <Headings heading={Language.get('txt126')} />}
      {[...new Set(files)].map((uploadid) => (
        <Touchable key={uploadid} role="link" onPress={() => view(uploadid)} style={{ paddingVertical: 10 }}>
          <Text xClass={['Hyperlink1', 'linkColor']}>{Language.get('txt140')}</Text>
        </Touchable>
      ))}
    </View>
  );
}
