import { toISOString } from '@/core/dates/instants';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { hideMessage, showError } from '@/core/snackbar/showMessage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { BaseForm } from '@/modules/forms/BaseForm';
import { ButtonStrings } from '@/modules/forms/constants';
import { defaultButtonSetup } from '@/modules/forms/controller/buttons';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { FormScreenProps, FormScreenState } from '@/modules/forms/controller/types';
import { ScreenNames } from '@/modules/modals/terms/constants';
import { sendingState } from '@/modules/orders/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRejection, submitDiagnosticsForm } from '@/modules/orders/service';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';

import { dataPolicyWithSubmitParams, hasConsented } from '../consent';
import { labServicesTitle } from '../constants';
import { createFinalPrescriptionItem, createUploadedRequest } from '../labRequests';
import { createItems, FormFields, getLabRequest, layout, type WalkInItems } from './items';
import { createOrderDetailsParams, createWalkInPayload } from './payloads';

type FormTypes = { name: 'Services__BranchVisit_HP'; data: WalkInItems };

/**
 * The form for a walk-in at a branch of the partner laboratory. The patient sends a lab request, and gets a coupon to
 * present at the branch.
 */
export class Services__BranchVisit_HP extends BaseForm<FormTypes> {
  static restartParams = ['mediaPayload'];

  getState(_: FormScreenState<FormTypes>, { route }: FormScreenProps<FormTypes>) {
    const { mediaPayload } = route.params;
    const labRequests = mediaPayload ? [createUploadedRequest(mediaPayload)] : [];
    return {
      title: labServicesTitle,
      showSteps: false,
      steps: [{ name: 'Booking Details', order: layout, gaps: { gap: 10 } }],
      data: createItems(store.getState().Account.details, labRequests),
    };
  }

  buttonSetup(state: FormScreenState<FormTypes>) {
    return { ...defaultButtonSetup(state), pBtn__title: ButtonStrings.continue };
  }

  componentDidMount({ props }: FormController<FormTypes>) {
    const { markerKey } = props.route.params;
    if (markerKey) store.dispatch(ActionCreators.NewMarker.updateNewFeature(markerKey, toISOString()));
  }

  /** Opens the data policy. If the patient agrees, `componentDidUpdate` submits the form. */
  onPressPrimary({ props: { navigation, route } }: FormController<FormTypes>) {
    hideMessage();
    const returnTarget = { prevState: { key: route.key, name: route.name }, __sourceRequest: 'hp_tnc' };
    navigation.navigate(ScreenNames.TermsAndConditions, { ...returnTarget, ...dataPolicyWithSubmitParams });
  }

  /** Handles the results of other screens: a selected lab request, and the patient's consent. */
  componentDidUpdate(controller: FormController<FormTypes>, previousProps: FormScreenProps<FormTypes>) {
    const { prescriptionDetails: labRequest, hp_tnc: consent } = controller.props.route.params;
    const previousParams = previousProps.route.params;

    const hasNewLabRequest = labRequest !== previousParams.prescriptionDetails;
    if (hasNewLabRequest && labRequest?.token) {
      const setLabRequests = controller._formRef.current?.setValue('data', FormFields.labrequests);
      setLabRequests?.([createFinalPrescriptionItem(labRequest)]);
    }
    const hasNewConsent = consent !== previousParams.hp_tnc;
    if (hasNewConsent && consent && hasConsented(consent)) {
      controller.props.navigation.setParams({ hp_tnc: null });
      controller.submitForm();
    }
  }

  async submitForm(controller: FormController<FormTypes>) {
    const labRequest = getLabRequest(controller.state.data);
    const token = labRequest?.token;
    controller.setState({ showLoading: true });
    await ensureDoctorAndPatient(token);
    const patientRecord = getPatientRecord(token);
    const isRecordMissing = token && !patientRecord;
    const payload = labRequest && createWalkInPayload(labRequest, controller.state.data);
    if (!payload || isRecordMissing) return this.handleError();

    const placedOrder = await submitDiagnosticsForm(patientRecord, payload).catch(({ result }: OrderRejection) =>
      this.handleError(result),
    );
    if (!placedOrder) return;
    controller.setState({ submitting: false, showLoading: false });
    const isOpen = await waitUntilFocusedOrClosed(controller.props.route);
    if (!isOpen) return;
    const params = createOrderDetailsParams(placedOrder, token);
    controller.props.navigation.navigate(OrderScreenNames.LabOrderDetails, params);
  }

  /** `result` is the error code, if the back end has returned one. */
  private handleError(result?: number) {
    this.context.setState({ submitting: false, showLoading: false });
    const advice = result === sendingState.EXCEED ? 'Please try again later.' : 'Please try again.';
    const message = `Sorry, there was an error with the submission. ${advice}`;
    showError(message, { fallbackToRoot: true });
  }
}
