import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useModalController } from '@/core/modalStack/contexts';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';

import { getPatientRecordToken } from '../../prescriptions/files';
import { openPrescriptionEditor } from '../../prescriptions/openEditing';
import { PrescriptionViewer } from '../../prescriptions/PrescriptionViewer';
import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { ScreenNames } from '../../routeNames';
import { OptionsFAB } from './OptionsFAB';
import { RenameSheet, SheetPositions } from './RenameSheet';

export function ViewPrescription({ route }: ScreenProps<'Pharmacy/ViewPrescription'>) {
  const navigation = useNavigation();
  const modals = useModalController();
  const { prescriptionID = '', docid, uploadid: initialUploadID } = route.params ?? {};
  const prescriptionActions = usePrescriptionActions(prescriptionID);
  const { details: prescription, prescriptionName } = prescriptionActions;
  const uploadid = prescription?.uploadid ?? initialUploadID;
  const [showOptions, setShowOptions] = useState(true);
  const [sheetPosition, setSheetPosition] = useState(SheetPositions.closed);

  const editPrescription = () =>
    openPrescriptionEditor(navigation, prescription, {
      prescriptionID,
      uploadid,
      docid,
      remarks: prescription?.remarks,
    });
  const openRenameSheet = () => {
    setShowOptions(false);
    setSheetPosition(SheetPositions.expanded);
  };
  const openFileSelector = () =>
    navigation.navigate(ScreenNames.FileSelector, { replace: { id: prescriptionID, uploadid } });
  const openRemoveModal = () => modals.push(removePrescriptionModal, { params: { prescriptionID } });

  const options = (
    <OptionsFAB
      showOptions={showOptions}
      onToggleOptions={() => setShowOptions(!showOptions)}
      onEdit={editPrescription}
      onRename={openRenameSheet}
      onReplace={openFileSelector}
      onRemove={openRemoveModal}
    />
  );

  return (
    <PlainScreen title={prescriptionName} topBarType="default" disableScroll>
      <PrescriptionViewer key={uploadid} uploadid={uploadid} token={getPatientRecordToken(prescription)} />
      <RenameSheet
        prescriptionActions={prescriptionActions}
        position={sheetPosition}
        onPositionChange={setSheetPosition}
        contentAbove={options}
      />
      <View style={styles.messages}>
        <SnackbarConsumer position="top" />
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ messages: { position: 'absolute', left: 0, right: 0, bottom: 50 } });
