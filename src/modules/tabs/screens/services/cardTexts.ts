import { toInstant } from '@/core/dates/instants';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import { namesCombinerArgs } from '@/core/text';
import { SpecificTestID__OtherLabTests } from '@/modules/orderDetails/prices/providers';
import { addressCombinerV2 } from '@/modules/orders/addressBook/addressText';
import { FulfillmentMode, OrderPaymentStatuses, OrderPaymentTypes } from '@/modules/orders/constants';
import { isTessalinePharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderItem } from '@/modules/orders/provider/orderLists';
import type { OrderRecord } from '@/modules/orders/schemas';
import {
  detailsSubtitleLang as detailLabels,
  subtitleLang as partnerNames,
} from '@/modules/orders/servicesTab/tileTexts';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { Language } from '@/texts/Language';

/** The props of a `TextWField`: `title` is the value, and `subtitle` the label above it. */
export type LabelledValue = { subtitle?: string; title?: string };

const createLabelledValue = (label: string | undefined, value: string): LabelledValue => ({
  subtitle: label,
  title: value,
});

const HOME_SERVICE = 'Home Service';

/** Returns the title of a home service: the name of the test, or "Home Service" if there are different tests. */
export function getServiceTitle({ ordertype, partnercode, orderData: patients = [] }: OrderRecord): string {
  if (ordertype !== 'homeservicelabs') return '';
  if (partnercode !== PartnerCodes.vxhomeservicelabs) return HOME_SERVICE;
  const tests = patients.flatMap(({ orderData: testsOfPatient }) => testsOfPatient ?? []);
  const [firstTest] = tests;
  if (!firstTest || firstTest.testId === SpecificTestID__OtherLabTests) return HOME_SERVICE;
  const areTestsSame = tests.every(({ testId }) => testId === firstTest.testId);
  const testName = firstTest.name || firstTest.title;
  return areTestsSame && testName ? testName : HOME_SERVICE;
}

/** Returns the provider of a lab booking, and an empty text for other orders. */
export function getServiceSubtitle({ ordertype, partnercode }: OrderRecord): string {
  if (ordertype === 'hpexpress') return Language.get('txt153');
  if (ordertype !== 'homeservicelabs') return '';
  return partnercode === PartnerCodes.vxhomeservicelabs ? 'Tessaline Home Service' : HOME_SERVICE;
}

export function getPartnerName({ partnercode = '', selectedBranch, fulfillmentmode }: OrderRecord) {
  const isLabHomeService = partnercode === PartnerCodes.variro && selectedBranch === 'HOMESERVICE';
  if (isLabHomeService) return 'Ve-Vuvuziziz Home Service';
  // This partner has different names for deliveries and pickups.
  if (partnercode === PartnerCodes.devudor) return partnerNames[fulfillmentmode || FulfillmentMode.delivery];
  return partnerNames[partnercode];
}

/** Returns the schedule and the contact person of a lab booking, and nothing for other orders. */
export function getSubFields(order: OrderRecord): LabelledValue[] | undefined {
  const isLabBooking = order.ordertype === 'homeservicelabs' || order.ordertype === 'hpexpress';
  if (!isLabBooking) return;
  const contactPerson = order.orderData?.[0];
  const fields = [
    { label: Language.get('txt811'), value: formatSchedule(order) },
    { label: 'Contact Person', value: namesCombinerArgs(contactPerson?.firstname, contactPerson?.lastname) },
  ];
  const filledFields = fields.filter(({ value }) => value);
  return filledFields.map(({ label, value }) => createLabelledValue(label, value));
}

function formatSchedule({ ordertype, timeOfAppointment: startTime }: OrderRecord): string {
  const hasHour = startTime && ordertype === 'hpexpress';
  if (!hasHour) return toPhil(startTime, 'MMM DD, YYYY');
  const endTime = toInstant(startTime).add(1, 'hour');
  const schedule = `${toPhil(startTime, 'MMM DD, YYYY, hh:mm A')} - ${toPhil(endTime, 'hh:mm A')}`;
  return withTimezoneNote(schedule, startTime);
}

/** Returns the delivery address or the pickup branch of medicines, or the patient of a lab test. */
export function getDestinationOrPatient(order: OrderRecord): LabelledValue | undefined {
  const { ordertype = '', firstname, middlename, lastname } = order;
  const isPickup = order.fulfillmentmode === FulfillmentMode.pickup;
  const label = isPickup ? detailLabels.pickup : detailLabels[ordertype];
  if (ordertype === 'diagnostics') {
    const patientName = namesCombinerArgs(firstname, middlename, lastname);
    return createLabelledValueUnlessEmpty(label, patientName);
  }
  if (ordertype !== 'medicine') return undefined;
  const destination = isPickup ? order.branchName : addressCombinerV2(order.address ?? {});
  return createLabelledValueUnlessEmpty(label, destination);
}

function createLabelledValueUnlessEmpty(
  label: string | undefined,
  value: string | undefined,
): LabelledValue | undefined {
  const trimmedValue = value?.trim();
  return trimmedValue ? createLabelledValue(label, trimmedValue) : undefined;
}

/** Whether the patient still has to pay for an order at the app's own pharmacy. */
export function isPaymentDue(order: OrderItem): boolean {
  if (!isTessalinePharmacy(order.partnercode) || !order.isAccountThatOrdered) return false;
  if (isInStage(order, 'awaitingPayment')) return true;
  // In the other stages, the patient may have paid already, or may pay on delivery.
  if (order.paymentstatus !== OrderPaymentStatuses.unpaid) return false;
  if (order.paymenttype === OrderPaymentTypes.cod) return false;
  const isOrderClosed = checkStatusInCancelledGroup(order.status) || isInStage(order, 'undelivered', 'completed');
  return !isOrderClosed;
}
