/*
 * Lists the files of an order and picks the kind of card by where each file came from.
 * `OrderFiles` narrows the order's coupons down to those of the file, then hands over to one of
 * two components. The one for doctors' files looks up the patient record and the cached file by
 * token, and the one for patients' uploads passes the ids to the file viewer when pressed. Empty
 * entries and files from an unknown source render nothing.
 */
import { useNavigation } from '@react-navigation/native';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { Fragment } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { TextWField } from '@/components/widgets/TextWField';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { FileCard__CouponGroup } from '@/modules/files/card/FileCard__CouponGroup';
import { FileCardV3 } from '@/modules/files/card/FileCardV3';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { getTitleHeader } from '@/modules/files/titles';
import { partnerImages } from '@/modules/orders/partners/logos';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames } from '@/modules/viewers/routeNames';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';
import { Language } from '@/texts/Language';

import type { OrderFile } from '../documents';

type CommonProps = { orderid?: string; coupons?: ProgrammeCoupon[] };
/**
 * `selectedToken` is only used for files that are a bare upload id, because those carry no token
 * of their own.
 */
type Props = CommonProps & { files: (OrderFile | null | undefined)[]; title?: string; selectedToken?: string };
/**
 * `token` and `hideCoupons` are read only by the card for a doctor's file.
 */
type FileProps = CommonProps & { uploadid?: string; token?: string; remarks?: string; hideCoupons?: boolean };

/**
 * The values of `source` that `renderFile` recognises.
 */
const fileSources = { doctor: 'brv', patient: 'custom' };

/** The prescriptions or lab requests of an order. */
export function OrderFiles({ files, title, orderid, coupons, selectedToken }: Props) {
  // An empty list returns before the heading, so this message appears without `title`.
  if (!files.length) return <Text xClass="Body1">There are no files.</Text>;

  function createCommonProps(uploadid?: string) {
    // `uploadid` of the coupon takes priority, and `fileid` counts only if that is null or
    // undefined: a coupon with just `fileid: 'a1'` belongs to file 'a1'. The check on the file's
    // own id matters, because otherwise a file without an id would match every coupon that has
    // neither id (`undefined === undefined`).
    const isCouponOfFile = (coupon: ProgrammeCoupon) => !!uploadid && (coupon.uploadid ?? coupon.fileid) === uploadid;
    return { orderid, uploadid, coupons: coupons?.filter(isCouponOfFile) };
  }

  function renderFile(file: OrderFile) {
    // A file is either a bare upload id or an object with its own token, remarks and source. The
    // string has to be handled first: it has no `source`, so the switch below would render nothing
    // for it.
    const isUploadIDOfDoctorFile = typeof file === 'string';
    if (isUploadIDOfDoctorFile) return <OrderFileBRV {...createCommonProps(file)} token={selectedToken} />;

    const { uploadid, token, remarks, source } = file;
    const commonProps = createCommonProps(uploadid);
    switch (source) {
      case fileSources.doctor:
        // `hideCoupons` only hides the coupons on the file's card, not in the file viewer.
        return <OrderFileBRV {...commonProps} token={token} remarks={remarks} hideCoupons />;
      case fileSources.patient:
        return <OrderFileCustom {...commonProps} remarks={remarks} />;
      default:
        return null;
    }
  }

  return (
    <View style={styles.list}>
      {!!title && <Headings heading={title} />}
      {files.map((file, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a file can have no upload id
        <Fragment key={index}>{file ? renderFile(file) : null}</Fragment>
      ))}
    </View>
  );
}

type NotesProps = { notes: string; style?: StyleProp<ViewStyle> };

function Notes({ notes, style }: NotesProps) {
  const label = Language.get('txt058');
  return <TextWField subtitle={label} title={notes} style={style} />;
}

/** A file from a doctor. `token` identifies the patient's record at that doctor. */
function OrderFileBRV({ uploadid = '', token = '', remarks, coupons, hideCoupons, orderid }: FileProps) {
  const patientRecord = usePatientRecord(token);
  const { doctor, patient } = useDoctorAndPatient(token);
  // `cache.session` contains the files from doctors, by the token of the patient record.
  const cachedFile = useAppSelector((state) => state.Files.cache.session?.[token]?.[uploadid]) ?? {};
  // The patient record decides between these two sets of props, which are spread into the card
  // below. This one sets no `title`, while the other does.
  const accessThroughRecord = { cloudFileType: CloudFilesTypes.session, hidePatientName: false };
  // Accounts without access to the patient record get the file through the order.
  const accessThroughOrder = {
    cloudFileType: CloudFilesTypes.orderfile,
    hidePatientName: true,
    title: Language.get('txt327'),
  };
  // Until the store has the file, `cachedFile` is an empty object. The card then gets no
  // `pagetype` or `received`, but still has the ids with which to identify the file.
  return (
    <FileCardV3
      uploadid={uploadid}
      token={token}
      orderid={orderid}
      coupons={coupons}
      hideCoupons={hideCoupons}
      compact
      shouldAlwaysUpdate
      showButtons={false}
      {...(patientRecord ? accessThroughRecord : accessThroughOrder)}
      pagetype={cachedFile.pagetype}
      received={cachedFile.received}
      doctorName={doctor?.displayname}
      patientName={patient?.displayname}
      titleHeader={getTitleHeader(cachedFile)}
    >
      {remarks ? <Notes notes={remarks} /> : null}
    </FileCardV3>
  );
}

/** A file that the patient has uploaded. */
function OrderFileCustom({ uploadid, remarks, coupons, orderid }: FileProps) {
  const navigation = useNavigation();
  // No store lookup is needed here, unlike for a doctor's file: the viewer gets the file type and
  // both ids as route parameters.
  const viewerParams = { navigationPush: true, cloudFileType: CloudFilesTypes.prescription, orderid, uploadid };
  const openFile = () => navigation.navigate(ScreenNames.FileViewer, viewerParams, { merge: true });
  return (
    <ListSelection
      icon={<Paperclip aria-hidden width={28} height={28} color={Theme.Colors.brand.gray600} />}
      value={uploadid}
      title={Language.get('txt327')}
      onPress={openFile}
    >
      {!!coupons?.length && (
        <FileCard__CouponGroup couponContent={coupons} icon={partnerImages.tryit} containerStyle={styles.coupons} />
      )}
      {!!remarks && <Notes notes={remarks} style={styles.notes} />}
    </ListSelection>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  coupons: { alignSelf: 'center', width: '73%', minWidth: 204, marginBottom: 15 },
  notes: { paddingHorizontal: 20, paddingBottom: 15 },
});
