import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { logEvent } from '@/core/logging/logging';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { showMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { getOwnEntry } from '@/core/values';
import { BaseForm } from '@/modules/forms/BaseForm';
import { LogEventNames } from '@/modules/forms/constants';
import { defaultButtonSetup } from '@/modules/forms/host/buttons';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { HostState } from '@/modules/forms/host/types';
import type { FormItems } from '@/modules/forms/types';
import { ScreenName as GUIDE, getFinalKey, ModalKeys } from '@/modules/modals/instructions/constants';
import { LabServiceTypes } from '@/modules/orders/constants';
import { getHomeServiceCatalog } from '@/modules/orders/labs/service';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { getPartnerData } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { submitHomeServiceForm } from '@/modules/orders/service';

import { blockedAlert, tellIfTooLate } from '../blockedDates';
import { notFetched, unableToSubmit } from '../constants';
import { createFinalPrescriptionItem } from '../labRequests';
import { ScreenName as LAB_REQUEST } from '../routeNames';
import { bookingPayloadOf, getContactPersonFromFirstPatient, type HomeServiceOrderPayload } from './bookingPayload';
import { BranchVisitTypes, ButtonStrings, FormFields } from './definition';
import { entryOf } from './entry';
import { type HomeServiceItems, hpServiceTypeStepID, itemsFor, pagesFor } from './pages';
import { defaultData } from './patients/fields';
import type { PatientsItem } from './patients/PatientDetails';

type Kind = {
  name: 'Services__HomeService';
  data: HomeServiceItems;
  shared: { branchVisitType: string; getBookingPayload: () => HomeServiceOrderPayload; testid?: string[] };
};

const valuesIn = (items: FormItems) => JSON.stringify(Object.values(items).map(({ value }) => value || null));

const catalog = () => store.getState().HomeService.catalogDetails;

/** Books tests at home, or sends the patient on to a walk-in at a branch. */
export class Services__HomeService extends BaseForm<Kind> {
  static cacheEnabled = true;
  static subject = ['specialEntryPoints', 'prescriptionDetails', 'testid'];

  loadFailure = notFetched;

  private readonly isExpress = State_FeatureFlags.app_vxhpexpress;

  private get params() {
    return this.context.props.route.params;
  }

  getBookingPayload = () => bookingPayloadOf(this.context.state.data, catalog());

  getState() {
    const { specialEntryPoints, prescriptionDetails } = this.params;
    const entry = entryOf(specialEntryPoints);
    const branchVisitType = this.isExpress ? BranchVisitTypes.express : BranchVisitTypes.normal;
    return {
      title: entry.title,
      showSteps: entry.showSteps,
      steps: pagesFor(entry),
      data: itemsFor(entry, prescriptionDetails && [createFinalPrescriptionItem(prescriptionDetails)]),
      sharedData: { branchVisitType, getBookingPayload: this.getBookingPayload },
    };
  }

  async load() {
    await Promise.all([getHomeServiceCatalog(), getPartnerData(1)]);
    const testid = this.params.testid?.filter((id) => getOwnEntry(catalog(), id)) ?? [];
    return { sharedData: { ...this.context.state.sharedData, testid } };
  }

  buttonSetup(state: HostState<Kind>) {
    return { ...defaultButtonSetup(state), pBtn__title: this.primaryTitle(state), sBtn__title: ButtonStrings.back };
  }

  private primaryTitle({ data, currentStep, steps }: HostState<Kind>) {
    if (currentStep === steps.length - 1) return ButtonStrings.submit;
    const leadsToCode = data.servicetype?.value === LabServiceTypes.branch && !this.isExpress;
    return leadsToCode ? ButtonStrings.continueBranchVisit : ButtonStrings.continue;
  }

  /** The first patient is there from the start, with the tests that the way here has brought. */
  shouldShowExitModal() {
    const host = this.context;
    host._formRef.current?.writePending();
    const { currentStep, data, sharedData } = host.state;
    const { labRequests, value: patients = [] } = data[FormFields.patients] as PatientsItem;
    const untouched = valuesIn(defaultData(sharedData.testid, labRequests));
    const { value: type } = entryOf(this.params.specialEntryPoints).servicetype;
    return (
      currentStep > 0 ||
      data.servicetype?.value !== type ||
      Number(patients?.length) > 1 ||
      Boolean(patients?.some((patient) => valuesIn(patient.data) !== untouched))
    );
  }

  /** A walk-in has no further steps here. */
  componentDidUpdate(host: FormHost<Kind>) {
    const { state } = host;
    const type = state.data.servicetype?.value;
    const [showSteps, pBtn__title] = [type !== LabServiceTypes.branch, this.primaryTitle(state)];
    const differs = showSteps !== state.showSteps || pBtn__title !== state.pBtn__title;
    if (type && differs) host.setState({ showSteps, pBtn__title });
  }

  onPressPrimary(host: FormHost<Kind>) {
    const { data, steps, currentStep } = host.state;
    if (host.page?.id === hpServiceTypeStepID && data.servicetype?.value === LabServiceTypes.branch) {
      return this.goToWalkIn();
    }
    if (steps[currentStep + 1]?.id === 'booking' && !data.contactperson?.value) {
      const { finalValue } = getContactPersonFromFirstPatient(data);
      const contactperson = { ...data.contactperson, id: FormFields.contactperson, value: finalValue };
      // Not by the form's own `setValue`: the name is saved once a number or an address is typed for it.
      host.setState({ data: { ...data, contactperson } });
    }
    host.onPressDefaults.primary();
  }

  private goToWalkIn() {
    const { navigation } = this.context.props;
    const { token, uploadid } = this.params.prescriptionDetails ?? {};
    if (this.isExpress) {
      logEvent('HPExpress_Entry')({ source: this.params.__analyticsSource ?? 'unknown' });
      return navigation.navigate(GUIDE, { __modifierKey: ModalKeys.HPExpress, token, uploadid });
    }
    const hasRequest = token && uploadid;
    if (hasRequest && store.getState().System.settings[getFinalKey(ModalKeys.HPTwoStep)]) {
      return navigation.replace(LAB_REQUEST, { token, uploadid });
    }
    const __modifierKey = hasRequest ? ModalKeys.HPTwoStep : ModalKeys.HPThreeStep;
    navigation.replace(GUIDE, { __modifierKey, showSkipButton: true, token, uploadid });
  }

  async submitForm(host: FormHost<Kind>) {
    const { navigation, route } = host.props;
    const alert = blockedAlert(VXPartnerCodes.vxhomeservicelabs);
    if (alert) return host.setState({ submitting: false }, () => navigation.navigate(...alert));
    if (tellIfTooLate(host.state.data.preferredDate?.value)) {
      host._formRef.current?.setValue('data', FormFields.preferredDate)(null, { extraInfo: null });
      host.setState({ submitting: false });
      return host.goToStep(host.state.currentStep - 1);
    }

    host.setState({ showLoading: true });
    const placed = await submitHomeServiceForm(this.getBookingPayload()).catch(() => undefined);
    if (!placed) {
      host.triggerLogEvent(LogEventNames.Fail);
      host.setState({ showLoading: false, submitting: false });
      return showMessage(unableToSubmit);
    }
    const { orderid } = placed;
    host.triggerLogEvent(LogEventNames.Success, { orderid });
    const order = { orderid, __fromSuccessfulOrder: true };
    dispatchFrom(route, StackActions.replace(OrderScreenNames.OrderDetails_HomeServiceLabs, order));
  }
}
