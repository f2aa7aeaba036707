import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useModalController } from '@/core/modalStack/contexts';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { showSuccess } from '@/core/snackbar/showMessage';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabies, useTokenAfterRecordMerge } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { findEntryOfDay } from '@/modules/healthRecords/growth/parentEntries';
import type { ChartType } from '@/modules/healthRecords/growth/types';
import { BabyBookService } from '@/modules/healthRecords/service';

import { discardChangesModal } from '../../components/discardChangesModal';
import { formatDaysFromNow } from '../../growth/chartTypes';
import { showUnexpectedError } from '../../showUnexpectedError';
import { deleteEntryModal } from './DeleteGrowthDataEntry';
import {
  createFormValues,
  createRequestBody,
  describeReplacedValues,
  type FormValues,
  formatApiDay,
  getChangedMeasurementFields,
  validateHeightWeight,
} from './formValues';
import { replaceEntryModal } from './ReplaceGrowthDataEntry';

type FormParams = NonNullable<RouteParams['profile/growthdatainput']>;

export function useMeasurementForm({ chartType = 'height', item: measurementToEdit }: FormParams = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const modals = useModalController();
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const isNoteEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook_AB);

  const { selectedBaby, selectedBabyToken } = useSelectedBaby();
  const [initialBaby] = useState(selectedBaby);
  // If the clinic merges the baby's patient record, the baby gets a new token. `babiesObj` still finds the baby by the
  // old token.
  const baby = useBabies().babiesObj[initialBaby?.token ?? ''] ?? initialBaby;
  const token = baby?.token ?? '';

  const originalValues = createFormValues(chartType, measurementToEdit);
  const [formValues, setFormValues] = useState(originalValues);
  const changedFields = getChangedMeasurementFields(formValues, originalValues);
  const isDayChanged = formValues.day !== originalValues.day;
  const isChanged = measurementToEdit
    ? changedFields.length > 0 || isDayChanged
    : Object.values(formValues).some(Boolean);

  // The values of the form belong to the initial baby. If a notification selects another baby, close the form.
  const selectedToken = useTokenAfterRecordMerge(selectedBabyToken);
  useGoBackWhenEmpty(selectedToken !== token);

  async function closeFormWithMessage(chartTypeToShow: ChartType) {
    const isFormOpen = await waitUntilFocusedOrClosed(route);
    if (!isFormOpen) return;
    const openRoutes = navigation.getState()?.routes ?? [];
    const formIndex = openRoutes.findIndex(({ key }) => key === route.key);
    const previousRoute: OpenRoute<{ type: ChartType; chartType: ChartType }> | undefined = openRoutes[formIndex - 1];
    returnTo(previousRoute, { type: chartTypeToShow, chartType: chartTypeToShow });
    const message = `${measurementToEdit ? 'Changes' : 'Measurements'} have been saved.`;
    showSuccess(message, { pointerEvents: 'auto', fallbackToRoot: true });
  }

  function logFormEvent(eventName: string, params?: object) {
    const date = formValues.day ? new Date(`${formValues.day}T00:00:00`).toISOString() : undefined;
    babyBookEventLogger(eventName, {
      ...generateAnalyticsBabyParams(),
      date,
      status: formatDaysFromNow(date),
      ...params,
    });
  }

  function logSave() {
    const insertParams = { name: isNoteEnabled ? 'A' : 'B', type: 'insert' };
    const updateParams = { name: null, type: 'update' };
    logFormEvent('growth_save', measurementToEdit ? updateParams : insertParams);
  }

  async function sendMeasurement(requestBody: ReturnType<typeof createRequestBody>) {
    // If the user has changed only the height or only the weight, show the chart of the changed value.
    const [changedField, otherChangedField] = changedFields;
    const chartTypeToShow = changedField && !otherChangedField ? changedField : chartType;
    const request = BabyBookService.setPatientGrowthData({ token, ...requestBody });
    await request.then(() => closeFormWithMessage(chartTypeToShow), showUnexpectedError);
    logSave();
  }

  async function save() {
    const fetchMeasurements = () => BabyBookService.getPatientGrowthData(token);
    const parentMeasurements = await retryWithTimeout(fetchMeasurements).catch(() => undefined);
    if (!parentMeasurements) {
      showUnexpectedError();
      logSave();
      return;
    }

    const currentMeasurement =
      measurementToEdit && findEntryOfDay(parentMeasurements, formatApiDay(originalValues.day));
    // If the other parent has deleted the measurement, save the values as a new measurement.
    const valuesToUpdate = currentMeasurement ? originalValues : createFormValues(chartType);
    const requestBody = createRequestBody(formValues, valuesToUpdate, currentMeasurement);

    const replacedValues = describeReplacedValues(requestBody, parentMeasurements);
    if (!replacedValues.length) return sendMeasurement(requestBody);
    const day = toInstant(formValues.day).format(dateFormatShortMonth);
    const replaceValues = () => runAction(() => sendMeasurement(requestBody));
    modals.push(replaceEntryModal, { params: { day, replacedValues }, options: { primaryAction: replaceValues } });
  }

  async function deleteMeasurement() {
    const request = BabyBookService.deletePatientGrowthData({ token, date: formatApiDay(originalValues.day) });
    await request.then(() => closeFormWithMessage(chartType), showUnexpectedError);
    logFormEvent('growth_delete');
  }

  const [runAction, isBusy] = useAsyncAction((action: () => Promise<void>) => action());
  usePreventLeaving(isBusy);

  /** If the form has changes, opens a modal to confirm the discard. Returns whether it did. */
  function confirmDiscard(leaveForm: () => void) {
    if (isChanged) modals.push(discardChangesModal, { options: { primaryAction: leaveForm } });
    return isChanged;
  }
  function leave() {
    const isConfirmationOpen = confirmDiscard(navigation.goBack);
    if (!isConfirmationOpen) navigation.goBack();
  }
  useBackKey(leave, isChanged);
  useConfirmLeaveOnceSaved(isBusy, confirmDiscard);

  return {
    baby,
    formValues,
    updateValues: (newValues: Partial<FormValues>) =>
      setFormValues((previousValues) => ({ ...previousValues, ...newValues })),
    isNoteVisible: isNoteEnabled && !measurementToEdit,
    canSave: isChanged && !!formValues.day && validateHeightWeight(formValues.height, formValues.weight),
    isBusy,
    save: () => runAction(save),
    confirmDelete: () =>
      modals.push(deleteEntryModal, { options: { primaryAction: () => runAction(deleteMeasurement) } }),
    leave,
  };
}
