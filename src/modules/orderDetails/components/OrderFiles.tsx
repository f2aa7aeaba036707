import { useNavigation } from '@react-navigation/native';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { TextWField } from '@/components/widgets/TextWField';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { FileCard__CouponGroup } from '@/modules/files/card/FileCard__CouponGroup';
import { FileCardV3 } from '@/modules/files/card/FileCardV3';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { getTitleHeader } from '@/modules/files/titles';
import { partnerImages } from '@/modules/orders/partners/logos';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames } from '@/modules/viewers/routeNames';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';
import { Language } from '@/texts/Language';

import type { OrderFile } from '../documents';

type Shared = { orderid?: string; coupons?: ProgrammeCoupon[] };
type Props = Shared & { files: (OrderFile | null | undefined)[]; title?: string; selectedToken?: string };
type RowProps = Shared & { uploadid?: string; token?: string; remarks?: string; hideCoupons?: boolean };

/** The prescriptions or lab requests of an order. */
export function OrderFiles({ files, title, orderid, coupons, selectedToken }: Props) {
  if (!files.length) return <Text xClass="Body1">There are no files.</Text>;

  function rowOf(file: OrderFile) {
    const uploadid = typeof file === 'string' ? file : file.uploadid;
    const isOfFile = (one: ProgrammeCoupon) => !!uploadid && (one.uploadid ?? one.fileid) === uploadid;
    const own = { orderid, uploadid, coupons: coupons?.filter(isOfFile) };
    if (typeof file === 'string') return <OrderFileBRV {...own} token={selectedToken} />;
    if (file.source === 'brv') return <OrderFileBRV {...file} {...own} hideCoupons />;
    return file.source === 'custom' && <OrderFileCustom {...file} {...own} />;
  }

  return (
    <View style={styles.list}>
      {!!title && <Headings heading={title} />}
      {files.map((file, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry need not have an id
        <Fragment key={place}>{file ? rowOf(file) : null}</Fragment>
      ))}
    </View>
  );
}

/** A file from a doctor's record. */
function OrderFileBRV({ uploadid = '', token = '', remarks, coupons, hideCoupons, orderid }: RowProps) {
  const tokenObject = useValidRecord(token);
  const { doctor, patient } = useDoctorAndPatient(token);
  const file = useAppSelector((state) => state.Files.cache.session?.[token]?.[uploadid]) ?? {};
  return (
    <FileCardV3
      {...{ uploadid, token, orderid, coupons, hideCoupons }}
      compact
      shouldAlwaysUpdate
      showButtons={false}
      cloudFileType={tokenObject ? CloudFilesTypes.session : CloudFilesTypes.orderfile}
      pagetype={file.pagetype}
      received={file.received}
      doctorName={doctor?.displayname}
      patientName={patient?.displayname}
      titleHeader={getTitleHeader(file)}
      hidePatientName={!tokenObject}
      title={tokenObject ? undefined : Language.get('txt327')}
    >
      {remarks ? <TextWField subtitle={Language.get('txt058')} title={remarks} /> : null}
    </FileCardV3>
  );
}

/** A file that the patient has uploaded. */
function OrderFileCustom({ uploadid, remarks, coupons, orderid }: RowProps) {
  const navigation = useNavigation();
  const params = { navigationPush: true, cloudFileType: CloudFilesTypes.prescription, orderid, uploadid };
  const view = () => navigation.navigate(ScreenNames.FileViewer, params, { merge: true });
  const title = Language.get('txt327');
  return (
    <ListSelection
      icon={<Paperclip aria-hidden width={28} height={28} color={Theme.Colors.brand.gray600} />}
      value={uploadid}
      title={title}
      placeHolder={title}
      onPress={view}
      actionOnPress={view}
    >
      {!!coupons?.length && (
        <FileCard__CouponGroup couponContent={coupons} icon={partnerImages.tryit} containerStyle={styles.coupons} />
      )}
      {!!remarks && <TextWField subtitle={Language.get('txt058')} title={remarks} style={styles.notes} />}
    </ListSelection>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  coupons: { alignSelf: 'center', width: '73%', minWidth: 204, marginBottom: 15 },
  notes: { paddingHorizontal: 20, paddingBottom: 15 },
});
