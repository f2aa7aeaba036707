import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

/** Links to the pictures of the ID cards with which the patient gets a discount. */
export function OrderIds({ files: uploadIDs, hideLabel }: { files: string[]; hideLabel?: boolean }) {
  const navigation = useNavigation();
  function openPicture(uploadid: string) {
    const viewerParams = { navigationPush: true, cloudFileType: CloudFilesTypes.id, uploadid };
    // Opens a new viewer, unless a viewer with this picture is already open.
    navigation.navigate(ScreenNames.FileViewer, viewerParams, { merge: true });
  }
  const uniqueUploadIDs = [...new Set(uploadIDs)];
  return (
    <View>
      {!hideLabel && <Headings heading={Language.get('txt126')} />}
      {uniqueUploadIDs.map((uploadid) => (
        <Touchable key={uploadid} role="link" onPress={() => openPicture(uploadid)} style={{ paddingVertical: 10 }}>
          <Text xClass={['Hyperlink1', 'linkColor']}>{Language.get('txt140')}</Text>
        </Touchable>
      ))}
    </View>
  );
}
