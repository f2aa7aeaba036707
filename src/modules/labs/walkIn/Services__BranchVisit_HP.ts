import { toISOString } from '@/core/dates/instants';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { hideMessage, showError } from '@/core/snackbar/showMessage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { BaseForm } from '@/modules/forms/BaseForm';
import { ButtonStrings } from '@/modules/forms/constants';
import { defaultButtonSetup } from '@/modules/forms/host/buttons';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { HostProps, HostState } from '@/modules/forms/host/types';
import { ScreenNames } from '@/modules/modals/terms/constants';
import { sendingState } from '@/modules/orders/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRefusal, submitDiagnosticsForm } from '@/modules/orders/service';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';

import { dataPolicyToSubmit, hasConsented } from '../consent';
import { labServicesTitle } from '../constants';
import { createFinalPrescriptionItem, uploadedRequest } from '../labRequests';
import { FormFields, itemsFor, order, requestIn, type WalkInItems } from './items';
import { detailsOf, getDiagnosticsBranchPayload } from './payloads';

type Kind = { name: 'Services__BranchVisit_HP'; data: WalkInItems };

/** Sends an uploaded lab request to the laboratory, which answers with a coupon for its branches. */
export class Services__BranchVisit_HP extends BaseForm<Kind> {
  static subject = ['mediaPayload'];

  getState(_: HostState<Kind>, { route }: HostProps<Kind>) {
    const { mediaPayload } = route.params;
    return {
      title: labServicesTitle,
      showSteps: false,
      steps: [{ name: 'Booking Details', order, gaps: { gap: 10 } }],
      data: itemsFor(store.getState().Account.details, mediaPayload ? [uploadedRequest(mediaPayload)] : []),
    };
  }

  buttonSetup(state: HostState<Kind>) {
    return { ...defaultButtonSetup(state), pBtn__title: ButtonStrings.continue };
  }

  componentDidMount({ props }: FormHost<Kind>) {
    const { markerKey } = props.route.params;
    if (markerKey) store.dispatch(ActionCreators.NewMarker.updateNewFeature(markerKey, toISOString()));
  }

  onPressPrimary({ props: { navigation, route } }: FormHost<Kind>) {
    hideMessage();
    const request = { prevState: { key: route.key, name: route.name }, __sourceRequest: 'hp_tnc' };
    navigation.navigate(ScreenNames.TermsAndConditions, { ...request, ...dataPolicyToSubmit });
  }

  componentDidUpdate(host: FormHost<Kind>, { route: { params: before } }: HostProps<Kind>) {
    const { prescriptionDetails, hp_tnc } = host.props.route.params;
    if (prescriptionDetails?.token && prescriptionDetails !== before.prescriptionDetails) {
      host._formRef.current?.setValue(
        'data',
        FormFields.labrequests,
      )([createFinalPrescriptionItem(prescriptionDetails)]);
    }
    if (hp_tnc && hp_tnc !== before.hp_tnc && hasConsented(hp_tnc)) {
      host.props.navigation.setParams({ hp_tnc: null });
      host.submitForm();
    }
  }

  async submitForm(host: FormHost<Kind>) {
    const request = requestIn(host.state.data);
    const token = request?.token;
    host.setState({ showLoading: true });
    await ensureDoctorAndPatient(token);
    const tokenObject = getValidRecord(token);
    const payload = request && getDiagnosticsBranchPayload(request, host.state.data);
    if (!payload || (token && !tokenObject)) return this.failed();

    const fail = ({ result }: OrderRefusal) => this.failed(result);
    const placed = await submitDiagnosticsForm(tokenObject, payload).catch(fail);
    if (!placed) return;
    host.setState({ submitting: false, showLoading: false });
    if (await waitForFocus(host.props.route))
      host.props.navigation.navigate(OrderScreenNames.LabOrderDetails, detailsOf(placed, token));
  }

  private failed(result?: number) {
    this.context.setState({ submitting: false, showLoading: false });
    const advice = result === sendingState.EXCEED ? 'Please try again later.' : 'Please try again.';
    const message = `Sorry, there was an error with the submission. ${advice}`;
    showError(message, { fallbackToRoot: true });
  }
}
