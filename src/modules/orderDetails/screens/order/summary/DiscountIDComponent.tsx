/*
 * Lists the ID cards attached to an order in a collapsible box and opens a picture in the file
 * viewer when it is pressed. The ids are split into bare upload ids and sets of pictures, which
 * are counted for the summary and rendered separately. For each picture in a set, the file comes
 * from the stored files, completed with data from the patient's profile if that still holds the
 * same upload.
 */
import { useNavigation } from '@react-navigation/native';
import FileIcon from '@tabler/icons/outline/file-text.svg';
import { Image } from 'expo-image';
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { useAppSelector } from '@/core/store/useAppSelector';
import { formatDiscountSummary } from '@/modules/checkout/formatDiscountSummary';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { idTypes } from '@/modules/orders/constants';
import { hasImageExtension, useStoredFile } from '@/modules/pharmacy/prescriptions/files';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { OrderIds } from '../../../components/OrderIds';
import type { DiscountIDs } from '../../../documents';
import { CollapsibleBox } from './Box';

type Picture = { itemtype?: string; uploadid: string };

/**
 * The front picture decides the type of a card, both in the summary and in the label of each set.
 */
const isFrontOfID = ({ itemtype }: Picture) => itemtype === idTypes.idfront;

/** The ID cards with which the patient gets a discount. Older orders contain only the upload ids of their pictures. */
export function DiscountIDComponent({ ids }: { ids: DiscountIDs }) {
  const [isBoxOpen, setIsBoxOpen] = useState(false);
  const uploadIDs = ids.filter((idSet) => typeof idSet === 'string');
  // Sets without pictures are dropped here, so they are neither counted nor shown.
  const idSets = ids
    .filter((idSet) => typeof idSet === 'object')
    .map(({ setid, setname, ids: pictures = [] }) => ({ setid, setname, pictures }))
    .filter(({ pictures }) => pictures.length > 0);
  // An order doesn't contain the types of its ID cards, so the pictures have to show the type. A senior citizen's card
  // has a single picture, its front. Other cards have more pictures.
  const seniorIDSets = idSets.filter(({ pictures }) => pictures.length === 1 && pictures.every(isFrontOfID));
  // Sets that aren't counted as senior citizen cards count as `pwd`. For example, a set with just
  // a front, a set with four pictures and two bare upload ids give sc 1, pwd 1 and files 2.
  const summary = formatDiscountSummary({
    sc: seniorIDSets.length,
    pwd: idSets.length - seniorIDSets.length,
    files: uploadIDs.length,
  });
  // With nothing to list, the box gets no `onToggle` and can't be opened.
  if (!summary) return <CollapsibleBox title="IDs Attached" summary="No Discount IDs attached" />;

  // The index serves as the key for sets without an id. Dividers start with the second set, so
  // none appears above the first.
  return (
    <CollapsibleBox title="IDs Attached" summary={summary} isOpen={isBoxOpen} onToggle={() => setIsBoxOpen(!isBoxOpen)}>
      {uploadIDs.length > 0 && <OrderIds files={uploadIDs} hideLabel />}
      {idSets.map(({ setid, setname, pictures }, index) => (
        <Fragment key={setid ?? index}>
          {index > 0 && <DashDivider />}
          <View>
            <Text xClass="Body2">{setname}</Text>
            <Text xClass={['Body3', 'gray600']}>
              {pictures.every(isFrontOfID) ? 'Senior Citizen' : 'PWD & Booklet'}
            </Text>
          </View>
          {pictures.map((picture) => (
            <IDItem key={picture.itemtype ?? picture.uploadid} picture={picture} setID={setid} />
          ))}
        </Fragment>
      ))}
    </CollapsibleBox>
  );
}

/**
 * The record is partial so that the compiler makes callers handle a type without a label.
 */
const pictureLabels: Partial<Record<string, string>> = {
  idfront: 'ID Front',
  idback: 'ID Back',
  bookletfirst: 'Information Page',
  bookletlast: 'Entry Page',
};

/**
 * Shows one picture as a row. The upload id belongs to the order, while the set id and the type
 * are needed to find the matching picture in the profile.
 */
function IDItem({ picture, setID = '' }: { picture: Picture; setID?: string }) {
  const { itemtype = '', uploadid } = picture;
  const navigation = useNavigation();
  // The current picture of this type in the patient's profile.
  const savedPicture = useAppSelector(({ Profile: { idSets, idSetsIDs } }) => {
    // Sets are stored by profile, so the owner of the set has to be found first. If the profile,
    // the set or the picture is missing, the result is undefined and the stored file is used
    // alone.
    const profileid = idSetsIDs.find(({ idsetid }) => idsetid === setID)?.profileid;
    return idSets[profileid ?? '']?.[setID]?.ids?.[itemtype];
  });
  const storedFile = useStoredFile(uploadid);
  // The patient may have replaced the saved picture since the order was placed.
  const isSamePicture = savedPicture?.uploadid === uploadid;
  // Fields of the saved picture override those of the stored file. If the uploads differ, `false`
  // is spread, which adds nothing, so a replacement card never appears in an old order.
  const pictureFile = { ...storedFile, ...(isSamePicture && savedPicture) };
  const pictureLabel = pictureLabels[itemtype] ?? '';
  // `uploadid` follows the spread so that the viewer opens the order's own upload. `itemtype` is
  // replaced with the readable label.
  const openPicture = () =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { ...pictureFile, uploadid, cloudFileType: CloudFilesTypes.id, itemtype: pictureLabel },
      { merge: true },
    );
  // A thumbnail needs both a URL and an upload id with an image extension. Other files, and
  // pictures whose URL isn't known yet, get the icon. The memory policy keeps ID pictures out of
  // the image library's disk cache.
  return (
    <Touchable onPress={openPicture} style={styles.row}>
      {pictureFile.url && hasImageExtension(uploadid) ? (
        <Image accessibilityLabel="" source={{ uri: pictureFile.url }} cachePolicy="memory" style={styles.thumbnail} />
      ) : (
        <FileIcon aria-hidden width={40} height={40} strokeWidth={1} color={Theme.Colors.brand.gray400} />
      )}
      <Text xClass={['Body1', 'flex']}>{pictureLabel}</Text>
      <Text xClass={['Hyperlink6', 'uppercase']}>View</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  thumbnail: { width: 40, height: 40, borderRadius: 5 },
});
