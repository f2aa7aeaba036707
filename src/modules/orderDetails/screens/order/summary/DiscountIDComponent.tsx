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
import { isPicture, useUploadRecord } from '@/modules/pharmacy/prescriptions/files';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { OrderIds } from '../../../components/OrderIds';
import type { DiscountIDs } from '../../../documents';
import { FoldingBox } from './Box';

type Picture = { itemtype?: string; uploadid: string };

const isFront = ({ itemtype }: Picture) => itemtype === idTypes.idfront;

/** The discount IDs that went with an order. */
export function DiscountIDComponent({ ids }: { ids: DiscountIDs }) {
  const [isOpen, setOpen] = useState(false);
  const files = ids.filter((entry) => typeof entry === 'string');
  const sets = ids.flatMap((set) => (typeof set === 'object' && set.ids?.length ? { ...set, ids: set.ids } : []));
  const sc = sets.filter((set) => set.ids.length === 1 && set.ids.every(isFront)).length;
  const summary = formatDiscountSummary({ sc, pwd: sets.length - sc, files: files.length });
  if (!summary) return <FoldingBox title="IDs Attached" summary="No Discount IDs attached" />;

  return (
    <FoldingBox title="IDs Attached" summary={summary} isOpen={isOpen} onToggle={() => setOpen(!isOpen)}>
      {files.length > 0 && <OrderIds files={files} hideLabel />}
      {sets.map(({ setid, setname, ids: pictures }, place) => (
        <Fragment key={setid ?? place}>
          {place > 0 && <DashDivider />}
          <View>
            <Text xClass="Body2">{setname}</Text>
            <Text xClass={['Body3', 'gray600']}>{pictures.every(isFront) ? 'Senior Citizen' : 'PWD & Booklet'}</Text>
          </View>
          {pictures.map((picture) => (
            <IDItem key={picture.itemtype ?? picture.uploadid} id={picture} setID={setid} />
          ))}
        </Fragment>
      ))}
    </FoldingBox>
  );
}

const labels: Partial<Record<string, string>> = {
  idfront: 'ID Front',
  idback: 'ID Back',
  bookletfirst: 'Information Page',
  bookletlast: 'Entry Page',
};

function IDItem({ id: { itemtype = '', uploadid }, setID = '' }: { id: Picture; setID?: string }) {
  const navigation = useNavigation();
  const stored = useAppSelector(({ Profile: { idSets, idSetsIDs } }) => {
    const profileid = idSetsIDs.find(({ idsetid }) => idsetid === setID)?.profileid;
    return idSets[profileid ?? '']?.[setID]?.ids?.[itemtype];
  });
  // The set's picture may have been replaced since the order.
  const record = { ...useUploadRecord(uploadid), ...(stored?.uploadid === uploadid && stored) };
  const label = labels[itemtype] ?? '';
  const view = () =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { ...record, uploadid, cloudFileType: CloudFilesTypes.id, itemtype: label },
      { merge: true },
    );
  return (
    <Touchable onPress={view} style={styles.row}>
      {record.url && isPicture(uploadid) ? (
        <Image accessibilityLabel="" source={{ uri: record.url }} cachePolicy="memory" style={styles.thumbnail} />
      ) : (
        <FileIcon aria-hidden width={40} height={40} strokeWidth={1} color={Theme.Colors.brand.gray400} />
      )}
      <Text xClass={['Body1', 'flex']}>{label}</Text>
      <Text xClass={['Hyperlink6', 'uppercase']}>View</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  thumbnail: { width: 40, height: 40, borderRadius: 5 },
});
