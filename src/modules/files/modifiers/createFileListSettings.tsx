import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { snackBar_lang } from '@/core/snackbar/messages';
import { showMessage } from '@/core/snackbar/showMessage';
import type { RootState } from '@/core/store/rootReducer';
import { hasMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { ItemSelectorSettingsFactory, ParamsFor, RowProps } from '@/modules/selectors/items/types';
import { getReturnTarget } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';
import { Language } from '@/texts/Language';

import { FileCardV3 } from '../card/FileCardV3';
import { paramsPayload } from '../card/paramsPayload';
import {
  createGroupedReceivedFiles as createFileGrouper,
  type ReceivedFilesFilters,
} from '../received/createGroupedReceivedFiles';
import type { FileCardRecord } from '../received/fileCards';
import { getAllReceivedFilesBatched } from '../service';
import { AttachRow } from './AttachRow';

export type FileListSettingsFactory = ItemSelectorSettingsFactory<
  'LabTests' | 'Prescriptions',
  FileCardRecord,
  Options
>;

type Options = {
  filters: ReceivedFilesFilters;
  uploadTitle: string;
  buttonText: string;
  hideCoupons?: boolean;
  onChoose: (payload: ViewerParams) => void;
};

const selectFileData = (store: RootState) => ({
  receivedFiles: store.Files.session,
  doctorsAndPatients: store.DoctorPatientsList,
});

/** Creates the settings with which the item selector lists files from doctors. */
export function createFileListSettings(
  screen: Parameters<FileListSettingsFactory>[0],
  options: Options,
): ReturnType<FileListSettingsFactory> {
  const getPatientRecords = () => screen.storeState.Account.details.validTokenObjects ?? [];
  const createListedFiles = () => {
    const { receivedFiles, doctorsAndPatients } = selectFileData(screen.storeState);
    const groupFiles = createFileGrouper(getPatientRecords(), receivedFiles, doctorsAndPatients);
    return groupFiles(options.filters).files;
  };

  const fetchFiles = () =>
    fetchRows(screen, async () => {
      const failedRecords = await getAllReceivedFilesBatched(getPatientRecords());
      // A file is only listed if the app knows its doctor and patient, so missing details also count as a failure.
      if (failedRecords.length || hasMissingDetails(screen.storeState)) return Promise.reject();
    });

  return {
    defaultData: { data: createListedFiles(), refreshing: true },
    headerTopComponent: <UploadRow mediaChooserTitle={options.uploadTitle} />,
    extraRenderItemProps: options,
    renderItem: FileRow,
    keyExtractor: ({ uploadid }) => uploadid,
    retry: fetchFiles,
    watch: selectFileData,
    didMount: fetchFiles,
    didUpdate(previousSnapshot) {
      const previousData = selectFileData(previousSnapshot.storeState);
      const currentData = selectFileData(screen.storeState);
      const haveFilesChanged = previousData.receivedFiles !== currentData.receivedFiles;
      const haveDetailsChanged = previousData.doctorsAndPatients !== currentData.doctorsAndPatients;
      if (haveFilesChanged || haveDetailsChanged) screen.setState({ data: createListedFiles() });
    },
  };
}

const useItemSelectorParams = () => useRoute().params as ParamsFor<'LabTests' | 'Prescriptions'>;

/** Lets the patient upload a file, unless the files in the order have coupons. An uploaded file has no coupons. */
function UploadRow({ mediaChooserTitle }: { mediaChooserTitle: string }) {
  const navigation = useNavigation();
  const params = useItemSelectorParams();
  const { hasCoupons, __internalGroupKey } = params;
  const openMediaChooser = () =>
    navigation.navigate(ScreenNames.MediaChooser, {
      ...getReturnTarget(params),
      __internalGroupKey,
      cloudFileType: 'prescription',
      targetCloudType: 'prescription',
      excludedOptions: ['CLOUD'],
      title: mediaChooserTitle,
    });
  // The disabled row still reacts to a press, so that the patient learns the reason.
  const showCouponError = () => showMessage(snackBar_lang.addPrescription_Error);
  return (
    <AttachRow
      title={Language.get('txt215')}
      disabled={hasCoupons}
      onPress={hasCoupons ? showCouponError : openMediaChooser}
    />
  );
}

function FileRow({ item: file, buttonText, hideCoupons, onChoose }: RowProps<FileCardRecord> & Options) {
  const { prevState, extraScreenParams } = useItemSelectorParams();
  const viewerParams = {
    // The viewer returns its own params as the result, and the result must contain these fields.
    ...extraScreenParams,
    prevState,
    // Like other selectors, the viewer also gets these fields as one param.
    extraScreenParams,
  };
  const card = {
    ...file,
    hideCoupons,
    primaryButtonText: buttonText,
    source: ScreenNames.ItemSelector,
    extraProps: viewerParams,
  };
  const chooseFile = () => {
    if (file.disablePrimaryButton) showMessage(snackBar_lang.addPrescription_Error);
    else onChoose(paramsPayload(card));
  };
  return (
    <View style={styles.row}>
      <FileCardV3 {...card} primaryOnPress={chooseFile} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { paddingBottom: 20 } });
