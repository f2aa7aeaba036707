import { useNavigation, useRoute } from '@react-navigation/native';
import House from 'fluentui-emoji/icons/flat/house-with-garden.svg';
import { StyleSheet, View } from 'react-native';

import { OrderedList } from '@/components/text/OrderedList';
import { Divider } from '@/components/widgets/dividers/Divider';
import { Note } from '@/components/widgets/notes/Note';
import { calendarDateFormat } from '@/core/dates/patterns';
import { useHasElapsed, useTimeout } from '@/core/hooks/timers';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { logEvent } from '@/core/logging/logging';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { snackBar_lang } from '@/core/snackbar/messages';
import { showMessage } from '@/core/snackbar/showMessage';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { GridTile } from '@/modules/directory/components/tiles/GridTile';
import { getDoctorAndPatient } from '@/modules/labs/labRequests';
import { getNextWalkInDay } from '@/modules/labs/orderFields';
import { partnerImages } from '@/modules/orders/partners/logos';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { submitDiagnosticsForm } from '@/modules/orders/service';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';
import { Language } from '@/texts/Language';

import { createLabRequestPayload } from './labRequest';
import { getPatientNames, useLabRequestForm } from './useLabRequestForm';

/** How long the screen shows a spinner after it has opened. */
const initialDelayMs = 550;
const instructionTextIDs = ['txt146', 'txt069', 'txt149'] as const;

/** Lets the patient choose where to take the tests of a doctor's lab request. */
export function LabServiceType({ route: { params } }: ScreenProps<typeof OrderScreenNames.LabServiceType>) {
  const { isReady, isSending, onPressBranch } = useLabRequest(params?.token, params?.uploadid);
  const branchLabel = Language.get('txt153');
  const homeServiceComingSoonLabel = Language.get('txt154');
  return (
    <PlainScreen headType="close" title="Ve-Vuvuziziz Lab Tests" ready={isReady} showLoading={isSending}>
      <View style={styles.content}>
        <OrderedList
          data={instructionTextIDs.map((textID) => Language.get(textID))}
          textProps={{ xClass: 'Title1' }}
          containerStyle={styles.steps}
        />
        <View style={styles.tile}>
          <GridTile label={branchLabel} icon={BranchLogo} onPress={onPressBranch} />
        </View>
        <Divider title={Language.get('txt214')} textProps={{ xClass: ['Body5', 'gray400'] }} />
        <View aria-disabled style={styles.tile}>
          <GridTile label={homeServiceComingSoonLabel} icon={House} labelTextProps={{ numberOfLines: 2 }} disabled />
        </View>
        <Note textString={Language.get('txt254')} />
      </View>
    </PlainScreen>
  );
}

const BranchLogo = () => <partnerImages.variro width="100%" height="100%" viewBox="-6 -8 60 60" />;

/** `token` identifies the patient's record at the doctor who sent the lab request. */
function useLabRequest(token?: string, uploadid?: string) {
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();
  const screenActions = useScreenActions();
  const isMounted = useIsMounted();
  const patientRecord = usePatientRecord(token);
  const { form } = useLabRequestForm(token, uploadid);
  useTimeout(initialDelayMs, () => logEvent('MedOrder_1')({ token: `_${token}`, uploadid: `_${uploadid}` }));
  const isReady = useHasElapsed(initialDelayMs);

  const [sendLabRequest, isSending] = useAsyncAction(async () => {
    // The request needs the patient's name, so wait until it is fetched.
    await ensureDoctorAndPatient(token);
    if (!isMounted()) return;
    const { patient } = getDoctorAndPatient(token);
    const appointmentDateString = getNextWalkInDay().format(calendarDateFormat);
    const payload = createLabRequestPayload({ ...form, ...getPatientNames(patient), appointmentDateString });
    const sendPayload = () => submitDiagnosticsForm(patientRecord, payload).catch(() => {});
    const placedOrder = patient ? await sendPayload() : undefined;
    if (!isMounted()) return;
    if (!placedOrder) return showMessage(snackBar_lang.services_suggestError);
    const order = { ...placedOrder, ...payload, selectedToken: token, __fromSuccessfulOrder: true };
    screenActions.replace(OrderScreenNames.LabOrderDetails, order);
  });

  const openLabRequestSelector = () =>
    navigation.navigate('Flow__Selectors/ItemSelector', {
      dataType: 'LabTests',
      prevState: { key: routeKey, name: routeName },
      __sourceRequest: 'LabServiceType',
    });
  const hasLabRequest = !!token && !!uploadid;
  return { isReady, isSending, onPressBranch: hasLabRequest ? sendLabRequest : openLabRequestSelector };
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 10, padding: 20 },
  steps: { alignSelf: 'stretch', gap: 8, marginBottom: 10 },
  tile: { width: 165, flexDirection: 'row', marginBottom: 5 },
});
