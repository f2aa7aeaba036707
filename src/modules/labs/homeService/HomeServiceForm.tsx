/*
 * Runs the multi-page form for lab tests at home, from the entry point's settings to the placed
 * order. `getState` builds the pages and fields, and `load` then fetches the catalogue and the
 * partner data. Each press of the primary button either moves on or, if the patient has chosen a
 * branch visit, leaves for the walk-in screens. `submitForm` checks the date again before it sends
 * the order. The pages share the booking payload and the available test IDs through `sharedData`.
 */
import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { logEvent } from '@/core/logging/logging';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { showMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';
import { BaseForm } from '@/modules/forms/BaseForm';
import { LogEventNames } from '@/modules/forms/constants';
import { defaultButtonSetup } from '@/modules/forms/controller/buttons';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { FormScreenState } from '@/modules/forms/controller/types';
import type { FormItems } from '@/modules/forms/types';
import { getFinalKey, ScreenName as InstructionsScreenName, ModalKeys } from '@/modules/modals/instructions/constants';
import { LabServiceTypes } from '@/modules/orders/constants';
import { getHomeServiceCatalog } from '@/modules/orders/labs/service';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { getPartnerData } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { submitHomeServiceForm } from '@/modules/orders/service';

import { getBlockedTodayAlert, showErrorIfTooLate } from '../blockedDates';
import { fetchErrorMessage, submitErrorSnackbar } from '../constants';
import { createFinalPrescriptionItem } from '../labRequests';
import { ScreenName as LabRequestScreenName } from '../routeNames';
import { createBookingPayload, getContactPersonFromFirstPatient, type HomeServiceOrderPayload } from './bookingPayload';
import { BranchVisitTypes, ButtonStrings, FormFields } from './constants';
import { getEntryPointSettings } from './entryPointSettings';
import { createItems, getPages, type HomeServiceItems, hpServiceTypeStepID } from './pages';
import { defaultData } from './patients/fields';
import type { PatientsItem } from './patients/PatientDetails';

type FormTypes = {
  name: 'Services__HomeService';
  data: HomeServiceItems;
  /**
   * `testid` is optional because it is missing until `load` has finished.
   */
  shared: { branchVisitType: string; getBookingPayload: () => HomeServiceOrderPayload; testid?: string[] };
};

const MAX_PARTNERS_AGE_MINUTES = 1;

/** Converts the items' values to text, to compare them with other values. An empty value counts as a missing value. */
const serializeValues = (items: FormItems) => JSON.stringify(Object.values(items).map(({ value }) => value || null));

/**
 * Reads the store on each call, so callers get the catalogue that is there at that moment.
 */
const getCatalog = () => store.getState().HomeService.catalogDetails;

/**
 * The form that books lab tests at the patient's home. Patients who prefer to visit a branch of the laboratory continue
 * on other screens.
 */
export class Services__HomeService extends BaseForm<FormTypes> {
  static cacheEnabled = true;
  static restartParams = ['specialEntryPoints', 'prescriptionDetails', 'testid'];

  loadErrorTitle = fetchErrorMessage;

  /** Whether patients can book a time at a branch. If not, they get a coupon for a walk-in. */
  private readonly isExpress = State_FeatureFlags.app_vxhpexpress;

  private get params() {
    return this.context.props.route.params;
  }

  /**
   * An arrow function keeps `this` when the pages call it through `sharedData`. It reads the state
   * when called, so the payload contains the latest values.
   */
  getBookingPayload = () => createBookingPayload(this.context.state.data, getCatalog());

  getState() {
    const { specialEntryPoints, prescriptionDetails } = this.params;
    const settings = getEntryPointSettings(specialEntryPoints);
    // Stays `undefined` without prescription details. Otherwise it is a list with a single lab
    // request.
    const labRequests = prescriptionDetails && [createFinalPrescriptionItem(prescriptionDetails)];
    const branchVisitType = this.isExpress ? BranchVisitTypes.express : BranchVisitTypes.normal;
    return {
      title: settings.title,
      showSteps: settings.showSteps,
      steps: getPages(settings),
      data: createItems(settings, labRequests),
      sharedData: { branchVisitType, getBookingPayload: this.getBookingPayload },
    };
  }

  /**
   * Both requests run at the same time, and if either fails, the whole load fails.
   */
  async load() {
    await Promise.all([getHomeServiceCatalog(), getPartnerData(MAX_PARTNERS_AGE_MINUTES)]);
    const catalog = getCatalog();
    // Drops tests that the catalogue doesn't contain, so it must run after the fetch. For example,
    // if only "a" is in the catalogue, ["a", "b"] becomes ["a"]. A missing param gives an empty
    // list.
    const availableTestIDs = this.params.testid?.filter((id) => getValueByKey(catalog, id)) ?? [];
    // The spread keeps `branchVisitType` and `getBookingPayload`, which `getState` has set.
    return { sharedData: { ...this.context.state.sharedData, testid: availableTestIDs } };
  }

  buttonSetup(state: FormScreenState<FormTypes>) {
    return { ...defaultButtonSetup(state), pBtn__title: this.getPrimaryTitle(state), sBtn__title: ButtonStrings.back };
  }

  private getPrimaryTitle({ data, currentStep, steps }: FormScreenState<FormTypes>) {
    // Steps count from 0, so with four steps the last page is step 3. This check comes first, so
    // the last page shows the submit title for any service type.
    const isLastPage = currentStep === steps.length - 1;
    if (isLastPage) return ButtonStrings.submit;
    const isWalkInWithCoupon = data.servicetype?.value === LabServiceTypes.branch && !this.isExpress;
    return isWalkInWithCoupon ? ButtonStrings.continueBranchVisit : ButtonStrings.continue;
  }

  /**
   * Returns true if the patient has changed anything. The initial patient, tests and lab requests don't count as
   * changes.
   */
  shouldShowExitModal() {
    const controller = this.context;
    // Text that the patient has just typed can still be missing from the state.
    controller._formRef.current?.writePending();
    const { currentStep, data, sharedData } = controller.state;
    const { labRequests, value: patients } = data[FormFields.patients] as PatientsItem;
    // Builds a fresh patient from the same tests and lab requests, so that these are equal on both
    // sides of the comparison.
    const initialValues = serializeValues(defaultData(sharedData.testid, labRequests));
    const initialSettings = getEntryPointSettings(this.params.specialEntryPoints);
    const hasOtherServiceType = data.servicetype?.value !== initialSettings.servicetype.value;
    // A missing list gives `NaN`, which is not greater than 1, so it counts as unchanged.
    const hasSeveralPatients = Number(patients?.length) > 1;
    const hasChangedPatient = Boolean(patients?.some((patient) => serializeValues(patient.data) !== initialValues));
    // Having left the first page is enough, even if all values are still the initial ones.
    return currentStep > 0 || hasOtherServiceType || hasSeveralPatients || hasChangedPatient;
  }

  /** If the patient selects a walk-in, hides the progress bar, because a walk-in has no further pages in this form. */
  componentDidUpdate(controller: FormController<FormTypes>) {
    const { state } = controller;
    const serviceType = state.data.servicetype?.value;
    // Until a service type is selected, the progress bar and the button keep their current setup.
    if (!serviceType) return;
    const showSteps = serviceType !== LabServiceTypes.branch;
    const pBtn__title = this.getPrimaryTitle(state);
    // `setState` causes another update, which calls this method again. The comparison ends that
    // cycle: on the second pass both values match and nothing is set.
    const hasChanged = showSteps !== state.showSteps || pBtn__title !== state.pBtn__title;
    if (hasChanged) controller.setState({ showSteps, pBtn__title });
  }

  onPressPrimary(controller: FormController<FormTypes>) {
    const { data: items, steps, currentStep } = controller.state;
    // The service type stays selected on later pages, so the page must be checked too.
    const isServiceTypePage = controller.page?.id === hpServiceTypeStepID;
    if (isServiceTypePage && items.servicetype?.value === LabServiceTypes.branch) return this.openWalkIn();

    // On the last page there is no next step, so this is false.
    const isBookingPageNext = steps[currentStep + 1]?.id === 'booking';
    // Suggests the first patient as the contact person, but keeps a name that is already there.
    if (isBookingPageNext && !items.contactperson?.value) {
      const { finalValue: firstPatientName } = getContactPersonFromFirstPatient(items);
      const contactperson = { ...items.contactperson, id: FormFields.contactperson, value: firstPatientName };
      // Use `setState`, because the form's `setValue` would save a draft that contains only this name.
      controller.setState({ data: { ...items, contactperson } });
    }
    // Runs after the name has been set, so that the default action finds the form prepared.
    controller.onPressDefaults.primary();
  }

  /** Opens the instructions for a walk-in, or for an express booking. */
  private openWalkIn() {
    const { navigation } = this.context.props;
    const { token, uploadid } = this.params.prescriptionDetails ?? {};
    // The express flow uses `navigate`, which leaves this form in the stack. The walk-in below
    // uses `replace`, so going back doesn't return to the form.
    if (this.isExpress) {
      logEvent('HPExpress_Entry')({ source: this.params.__analyticsSource ?? 'unknown' });
      return navigation.navigate(InstructionsScreenName, { __modifierKey: ModalKeys.HPExpress, token, uploadid });
    }

    // A lab request needs both its `token` and its `uploadid`. With only one of them, the patient
    // gets the three-step instructions.
    const hasLabRequest = token && uploadid;
    const { settings } = store.getState().System;
    const hasSeenInstructions = settings[getFinalKey(ModalKeys.HPTwoStep)];
    // Only patients who have a lab request and have seen its instructions go straight to the lab
    // request screen.
    if (hasLabRequest && hasSeenInstructions) return navigation.replace(LabRequestScreenName, { token, uploadid });
    const __modifierKey = hasLabRequest ? ModalKeys.HPTwoStep : ModalKeys.HPThreeStep;
    navigation.replace(InstructionsScreenName, { __modifierKey, showSkipButton: true, token, uploadid });
  }

  async submitForm(controller: FormController<FormTypes>) {
    const { navigation, route } = controller.props;
    // Time may have passed since the patient picked a date, so both checks run again before
    // anything is sent.
    const blockedTodayAlert = getBlockedTodayAlert(VXPartnerCodes.vxhomeservicelabs);
    if (blockedTodayAlert) {
      // Navigates in the callback, so that the form has already stopped submitting when the alert
      // opens.
      return controller.setState({ submitting: false }, () => navigation.navigate(...blockedTodayAlert));
    }
    const isTooLate = showErrorIfTooLate(controller.state.data.preferredDate?.value);
    if (isTooLate) {
      // Clears the date together with its `extraInfo`, so that no details of the rejected date
      // remain.
      const setDate = controller._formRef.current?.setValue('data', FormFields.preferredDate);
      setDate?.(null, { extraInfo: null });
      controller.setState({ submitting: false });
      // The patient can select another date on the previous page.
      return controller.goToStep(controller.state.currentStep - 1);
    }

    controller.setState({ showLoading: true });
    // Turns a failed request into `undefined`, so that it takes the same path as a response
    // without an order. The form stays open with its values, and the patient can submit again.
    const placedOrder = await submitHomeServiceForm(this.getBookingPayload()).catch(() => undefined);
    if (!placedOrder) {
      controller.triggerLogEvent(LogEventNames.Fail);
      controller.setState({ showLoading: false, submitting: false });
      return showMessage(submitErrorSnackbar);
    }
    const { orderid } = placedOrder;
    controller.triggerLogEvent(LogEventNames.Success, { orderid });
    // Replaces the form with the order's details, so that going back doesn't lead to a form that
    // was already submitted.
    const params = { orderid, __fromSuccessfulOrder: true };
    dispatchFromRoute(route, StackActions.replace(OrderScreenNames.OrderDetails_HomeServiceLabs, params));
  }
}
