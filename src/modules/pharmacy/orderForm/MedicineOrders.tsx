import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { showError } from '@/core/snackbar/showMessage';
import type { RootState } from '@/core/store/rootReducer';
import { namesCombinerArgs } from '@/core/text';
import { BaseForm } from '@/modules/forms/BaseForm';
import { LogEventNames as Events } from '@/modules/forms/constants';
import type { FormDraft } from '@/modules/forms/drafts/drafts';
import { getResultKey } from '@/modules/forms/engine/createEngine';
import { defaultButtonSetup } from '@/modules/forms/host/buttons';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { HostProps, HostState } from '@/modules/forms/host/types';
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
  configurePrescriptionsInstances,
  finalValue,
  getCouponFlags,
  getPrescriptions,
  getSelectedFiles,
} from './prescriptionList';

type Opened = { route: { params: { prescriptionDetails?: { token?: string } } } };

const mapStateToProps = (state: RootState, { route }: Opened) => {
  const { details } = state.Account;
  return {
    accountFirstName: details.firstname,
    accountLastName: details.lastname,
    mobilenumber: details.mobilenumber,
    tokenObjects: details.validTokenObjectsByToken,
    partnersData: state.Partner.partners,
    tokenObject: recordOfAnother(state, route.params.prescriptionDetails?.token),
  };
};

/** Who isn't the account's owner has a draft of their own: no child's order goes out with her grandmother's discount. */
function recordOfAnother({ Account: { details }, DoctorPatientsList: { data, patients } }: RootState, token = '') {
  const patient = patients[data[token]?.patient ?? ''];
  return patient && !isSamePerson(patient, details) ? details.validTokenObjectsByToken[token] : undefined;
}

type Kind = {
  name: typeof FormName;
  props: ReturnType<typeof mapStateToProps>;
  data: MedicineItems;
  shared: SharedData;
};
type Host = FormHost<Kind>;
type State = HostState<Kind>;
type Props = HostProps<Kind>;

const isAllowedToPost = ({ data }: State): boolean =>
  getPrescriptions(data).length > 0 || !!data[FormFields.addotheritems]?.value?.some(isComplete);

/** The booklet has a new last entry after every order. */
const withoutEntryPage = (draft: FormDraft, item: DiscountItem): DiscountItem => ({
  ...item,
  value: (draft[item.id] ?? []).map(({ bookletlast: _, ...set }: IDPictures) => set),
});

/** Orders medicines without a basket: prescriptions and other items, discount IDs, and where it all goes. */
export class MedicineOrders extends BaseForm<Kind> {
  static cacheEnabled = true;
  static mapStateToProps = mapStateToProps;
  static subject = ['prescriptionDetails', 'item', 'quantity'];

  loadFailure = 'Failed to fetch data';
  storeValueHandler = { discount__pwd: withoutEntryPage, discount__sc: withoutEntryPage };

  getState(_previous: State, { route: { params }, partnersData, ...account }: Props) {
    const prescriptions = finalValue([params.prescriptionDetails]);
    const data = createFormItems({
      contactperson: namesCombinerArgs(account.accountFirstName, account.accountLastName),
      mobilenumber: account.mobilenumber,
      prescriptions,
      lines: createInitialItems(params.item, params.quantity),
    });
    return {
      ...configurePrescriptionsInstances(data, BasePages),
      title: Language.get('txt070'),
      sharedData: { partnersData, ...getCouponFlags(prescriptions) },
    };
  }

  buttonSetup(state: State) {
    const isLast = state.currentStep === state.steps.length - 1;
    const pBtn__title = Language.get(isLast ? 'txt110' : 'txt099');
    return { ...defaultButtonSetup(state), pBtn__title, pBtn__disabled: !isAllowedToPost(state) };
  }

  exitModalConfiguration() {
    return { subheading: Language.get('txt128') };
  }

  async load() {
    const [hasMaps] = await Promise.all([hasGoogleServices().catch(() => false), getPartnerData(1)]);
    return { sharedData: { ...this.context.state.sharedData, hasMaps } };
  }

  private share(change: Partial<SharedData>) {
    this.context.setState(({ sharedData }) => ({ sharedData: { ...sharedData, ...change } }));
  }

  componentDidUpdate(host: Host, previousProps: Props, previous: State) {
    const { partnersData } = host.props;
    if (partnersData !== host.state.sharedData.partnersData) this.share({ partnersData });
    this.logChangedPrescription(previousProps, previous);
    if (previous.ready) this.followData(previous);
    const pBtn__disabled = !isAllowedToPost(host.state);
    if (pBtn__disabled !== host.state.pBtn__disabled) host.setState({ pBtn__disabled });
  }

  private logChangedPrescription(previousProps: Props, previous: State) {
    const answerIn = ({ route }: Props) => (route.params as Record<string, unknown>)[getResultKey(FormName)];
    const answer = answerIn(this.context.props) as ItemResult | undefined;
    if (!answer || answer === answerIn(previousProps)) return;
    if (!PrescriptionSelectors.includes(answer.__selectorSource) || !PrescriptionSources.includes(answer.fieldName))
      return;
    const { uploadid, token } = getSelectedFiles(answer)[0] ?? {};
    if (!uploadid || uploadid === getPrescriptions(previous.data)[0]?.uploadid) return;
    this.context.triggerLogEvent(LogEventNames.RxChange, { uploadid, token });
  }

  private followData(previous: State) {
    const host = this.context;
    const { data, steps } = host.state;
    const hasMoved = [FormFields.city, FormFields.street].some((id) => data[id]?.value !== previous.data[id]?.value);
    if (hasMoved) host._formRef.current?.setValue('data', FormFields.googlemaplink)(null, { valid: undefined }, true);

    const [before, now] = [previous.data, data].map((items) =>
      getPrescriptions(items)
        .map(({ uploadid }) => uploadid)
        .join(),
    );
    if (before === now) return;
    host.setState(configurePrescriptionsInstances(host.state.data, steps));
    this.share(getCouponFlags(getPrescriptions(data)));
  }

  /** The patient record that all listed prescriptions belong to. Without one the account itself orders. */
  private _getFinalTokenObject() {
    const [token, ...others] = new Set(getPrescriptions(this.context.state.data).map((entry) => entry.token));
    return token && !others.length ? this.context.props.tokenObjects?.[token] : undefined;
  }

  onPressPrimary(host: Host) {
    if (!isAllowedToPost(host.state)) return showError('Please add a prescription or an item.');
    const uploadid = getPrescriptions(host.state.data)[0]?.uploadid;
    host.onPressDefaults.primary({ uploadid, token: this._getFinalTokenObject()?.token });
  }

  private errorToast(message = 'An unknown error has occurred. Please try again later.') {
    this.context.setState({ showLoading: false, submitting: false });
    showError(message);
  }

  async submitForm(host: Host) {
    const { data, sharedData } = host.state;
    const { partnersData, navigation, route } = host.props;
    host.setState({ showLoading: true });
    const hasPharmacy = partnersData.some(({ partnercode }) => partnercode === defaultPharmacies.VX_PHARMACY);
    if (!isAllowedToPost(host.state) || !hasPharmacy) return this.errorToast();

    const record = this._getFinalTokenObject();
    const token = record?.token;
    const order = createOrderPayload(data);
    const { hasBlockedDates, blockedDates } = getPartnerBlockedDatesStatus(partnersData, defaultPharmacies.VX_PHARMACY);
    if (hasBlockedDates) {
      host.triggerLogEvent(Events.Blocked, { token, partnercode: order.partnercode });
      host.setState({ showLoading: false, submitting: false });
      return navigation.navigate(Alert, { __modifierKey: ModalKeys.Orders__UnavailableBlockedDates, blockedDates });
    }

    const attempt = { token, partnercode: order.partnercode, city: order.address.city };
    const redemption = createCouponOrderPayload(order, data, sharedData);
    host.triggerLogEvent(Events.Attempt, attempt);
    const placing = redemption ? availRedeemable(record, redemption) : submitDeliveryForm(record, order);
    const placed = await placing.catch(() => undefined);
    if (!placed) {
      host.triggerLogEvent(Events.Fail, attempt);
      return this.errorToast('Unable to submit form. Please try again later.');
    }
    const { orderid } = placed;
    host.triggerLogEvent(Events.Success, { orderid, token });
    const params = { orderid, selectedToken: token, __fromSuccessfulOrder: true };
    dispatchFrom(route, StackActions.replace(ScreenNames.OrderScreen, params));
  }
}
