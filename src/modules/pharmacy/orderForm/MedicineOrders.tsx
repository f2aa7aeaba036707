import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { showError } from '@/core/snackbar/showMessage';
import type { RootState } from '@/core/store/rootReducer';
import { namesCombinerArgs } from '@/core/text';
import { BaseForm } from '@/modules/forms/BaseForm';
import { LogEventNames as Events } from '@/modules/forms/constants';
import { defaultButtonSetup } from '@/modules/forms/controller/buttons';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { FormScreenProps, FormScreenState } from '@/modules/forms/controller/types';
import type { FormDraft } from '@/modules/forms/drafts/drafts';
import { getResultKey } from '@/modules/forms/engine/createEngine';
import type { ItemResult } from '@/modules/forms/types';
import { ScreenName as Alert, ModalKeys } from '@/modules/modals/simpleAlert/constants';
import { defaultPharmacies } from '@/modules/orders/constants';
import { getPartnerBlockedDatesStatus } from '@/modules/orders/partners/hours';
import { getPartnerData } from '@/modules/orders/partners/service';
import { submitDeliveryForm } from '@/modules/orders/service';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import { availRedeemable } from '@/modules/wallet/programmes/service';
import { hasGoogleServices } from '@/platform/device/device';
import { Language } from '@/texts/Language';

import type { IDPictures } from '../discountIDs/idSets';
import type { DiscountItem } from '../discountIDs/RenderItem__DiscountPWD';
import { ScreenNames } from '../routeNames';
import {
  BasePages,
  FormFields,
  FormName,
  LogEventNames,
  PrescriptionSelectors,
  PrescriptionSources,
  type SharedData,
} from './definition';
import { createFormItems, type MedicineItems } from './formItems';
import { createInitialItems, isComplete } from './otherItems';
import { createCouponOrderPayload, createOrderPayload } from './payload';
import {
  finalValue as addToPrescriptions,
  configurePrescriptionsInstances,
  getCouponFlags,
  getPrescriptions,
  getSelectedFiles,
} from './prescriptionList';

type OwnProps = { route: { params: { prescriptionDetails?: { token?: string } } } };

const mapStateToProps = (state: RootState, { route }: OwnProps) => {
  const { details } = state.Account;
  return {
    accountFirstName: details.firstname,
    accountLastName: details.lastname,
    mobilenumber: details.mobilenumber,
    tokenObjects: details.validTokenObjectsByToken,
    partnersData: state.Partner.partners,
    // The form saves the patient's entries separately for each patient record.
    tokenObject: getRecordOfOtherPatient(state, route.params.prescriptionDetails?.token),
  };
};

/**
 * Returns the patient record to which the prescription belongs, or undefined if the patient is unknown or the account's
 * owner. The form keeps the entries for each patient separate, because they contain photos of the patient's ID card.
 */
function getRecordOfOtherPatient(state: RootState, recordToken = '') {
  const { details: accountDetails } = state.Account;
  const { data: patientRecords, patients } = state.DoctorPatientsList;
  const patient = patients[patientRecords[recordToken]?.patient ?? ''];
  if (!patient || isSamePerson(patient, accountDetails)) return undefined;
  return accountDetails.validTokenObjectsByToken[recordToken];
}

type FormTypes = {
  name: typeof FormName;
  props: ReturnType<typeof mapStateToProps>;
  data: MedicineItems;
  shared: SharedData;
};
type Controller = FormController<FormTypes>;
type State = FormScreenState<FormTypes>;
type Props = FormScreenProps<FormTypes>;

const isAllowedToPost = ({ data }: State): boolean => {
  const hasPrescription = getPrescriptions(data).length > 0;
  return hasPrescription || !!data[FormFields.addotheritems]?.value?.some(isComplete);
};

/** Restores the saved pictures, except the discount booklet's last page, because this page changes with every order. */
function restoreDiscountIDs(draft: FormDraft, item: DiscountItem): DiscountItem {
  const savedPictures: IDPictures[] = draft[item.id] ?? [];
  return { ...item, value: savedPictures.map(({ bookletlast: _entryPage, ...otherPictures }) => otherPictures) };
}

/**
 * The older form for ordering medicines, without the basket. The app only opens it if the feature flag
 * `app_vxpharmacyv35` is off.
 */
export class MedicineOrders extends BaseForm<FormTypes> {
  static cacheEnabled = true;
  static mapStateToProps = mapStateToProps;
  static restartParams = ['prescriptionDetails', 'item', 'quantity'];

  loadErrorTitle = 'Failed to fetch data';
  storeValueHandler = { discount__pwd: restoreDiscountIDs, discount__sc: restoreDiscountIDs };

  getState(_previousState: State, { route: { params }, partnersData, ...account }: Props) {
    const prescriptions = addToPrescriptions([params.prescriptionDetails]);
    const data = createFormItems({
      contactperson: namesCombinerArgs(account.accountFirstName, account.accountLastName),
      mobilenumber: account.mobilenumber,
      prescriptions,
      typedMedicines: createInitialItems(params.item, params.quantity),
    });
    return {
      ...configurePrescriptionsInstances(data, BasePages),
      title: Language.get('txt070'),
      sharedData: { partnersData, ...getCouponFlags(prescriptions) },
    };
  }

  buttonSetup(state: State) {
    const isLastPage = state.currentStep === state.steps.length - 1;
    const pBtn__title = Language.get(isLastPage ? 'txt110' : 'txt099');
    return { ...defaultButtonSetup(state), pBtn__title, pBtn__disabled: !isAllowedToPost(state) };
  }

  exitModalConfiguration() {
    return { subheading: Language.get('txt128') };
  }

  async load() {
    const [hasMaps] = await Promise.all([hasGoogleServices().catch(() => false), getPartnerData(1)]);
    return { sharedData: { ...this.context.state.sharedData, hasMaps } };
  }

  private updateSharedData(changes: Partial<SharedData>) {
    this.context.setState(({ sharedData }) => ({ sharedData: { ...sharedData, ...changes } }));
  }

  componentDidUpdate(controller: Controller, previousProps: Props, previousState: State) {
    const { partnersData } = controller.props;
    if (partnersData !== controller.state.sharedData.partnersData) this.updateSharedData({ partnersData });
    this.logChangedPrescription(previousProps, previousState);
    if (previousState.ready) this.handleDataChange(previousState);
    const pBtn__disabled = !isAllowedToPost(controller.state);
    if (pBtn__disabled !== controller.state.pBtn__disabled) controller.setState({ pBtn__disabled });
  }

  private logChangedPrescription(previousProps: Props, previousState: State) {
    const getSelectorResult = ({ route }: Props) => {
      const params = route.params as Record<string, unknown>;
      return params[getResultKey(FormName)] as ItemResult | undefined;
    };
    const result = getSelectorResult(this.context.props);
    if (!result || result === getSelectorResult(previousProps)) return;
    const isPrescription =
      PrescriptionSelectors.includes(result.__selectorSource) && PrescriptionSources.includes(result.fieldName);
    if (!isPrescription) return;

    const [selectedFile] = getSelectedFiles(result);
    const [previousPrescription] = getPrescriptions(previousState.data);
    if (!selectedFile?.uploadid || selectedFile.uploadid === previousPrescription?.uploadid) return;
    const { uploadid, token } = selectedFile;
    this.context.triggerLogEvent(LogEventNames.RxChange, { uploadid, token });
  }

  /** Removes the map pin if the address has changed. Updates the form items if the prescriptions have changed. */
  private handleDataChange({ data: previousData }: State) {
    const controller = this.context;
    const { data, steps } = controller.state;
    const hasChanged = (id: 'city' | 'street') => data[id]?.value !== previousData[id]?.value;
    if (hasChanged(FormFields.city) || hasChanged(FormFields.street)) {
      const setMapPin = controller._formRef.current?.setValue('data', FormFields.googlemaplink);
      const skipCheck = true;
      setMapPin?.(null, { valid: undefined }, skipCheck);
    }

    const joinUploadIDs = (items: MedicineItems) =>
      getPrescriptions(items)
        .map(({ uploadid }) => uploadid)
        .join();
    if (joinUploadIDs(data) === joinUploadIDs(previousData)) return;
    controller.setState(configurePrescriptionsInstances(controller.state.data, steps));
    this.updateSharedData(getCouponFlags(getPrescriptions(data)));
  }

  /**
   * Returns the patient record to which all prescriptions belong. Without a common record, the order is placed for the
   * account.
   */
  private _getFinalTokenObject() {
    const prescriptions = getPrescriptions(this.context.state.data);
    const recordTokens = new Set(prescriptions.map(({ token }) => token));
    const [recordToken] = recordTokens;
    if (!recordToken || recordTokens.size > 1) return undefined;
    return this.context.props.tokenObjects?.[recordToken];
  }

  onPressPrimary(controller: Controller) {
    if (!isAllowedToPost(controller.state)) return showError('Please add a prescription or an item.');
    const [firstPrescription] = getPrescriptions(controller.state.data);
    const logData = { uploadid: firstPrescription?.uploadid, token: this._getFinalTokenObject()?.token };
    controller.onPressDefaults.primary(logData);
  }

  private errorToast(message = 'An unknown error has occurred. Please try again later.') {
    this.context.setState({ showLoading: false, submitting: false });
    showError(message);
  }

  async submitForm(controller: Controller) {
    const { data, sharedData } = controller.state;
    const { partnersData, navigation, route } = controller.props;
    controller.setState({ showLoading: true });
    const hasPharmacy = partnersData.some(({ partnercode }) => partnercode === defaultPharmacies.VX_PHARMACY);
    if (!isAllowedToPost(controller.state) || !hasPharmacy) return this.errorToast();

    const patientRecord = this._getFinalTokenObject();
    const token = patientRecord?.token;
    const order = createOrderPayload(data);
    const { partnercode } = order;
    const { hasBlockedDates, blockedDates } = getPartnerBlockedDatesStatus(partnersData, defaultPharmacies.VX_PHARMACY);
    if (hasBlockedDates) {
      controller.triggerLogEvent(Events.Blocked, { token, partnercode });
      controller.setState({ showLoading: false, submitting: false });
      return navigation.navigate(Alert, { __modifierKey: ModalKeys.Orders__UnavailableBlockedDates, blockedDates });
    }

    const logData = { token, partnercode, city: order.address.city };
    const couponOrder = createCouponOrderPayload(order, data, sharedData);
    controller.triggerLogEvent(Events.Attempt, logData);
    const request = couponOrder
      ? availRedeemable(patientRecord, couponOrder)
      : submitDeliveryForm(patientRecord, order);
    const placedOrder = await request.catch(() => undefined);
    if (!placedOrder) {
      controller.triggerLogEvent(Events.Fail, logData);
      return this.errorToast('Unable to submit form. Please try again later.');
    }
    const { orderid } = placedOrder;
    controller.triggerLogEvent(Events.Success, { orderid, token });
    const params = { orderid, selectedToken: token, __fromSuccessfulOrder: true };
    dispatchFromRoute(route, StackActions.replace(ScreenNames.OrderScreen, params));
  }
}
