import { toInstant } from '@/core/dates/instants';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import { namesCombinerArgs } from '@/core/text';
import { SpecificTestID__OtherLabTests } from '@/modules/orderDetails/prices/providers';
import { addressCombinerV2 } from '@/modules/orders/addressBook/addressText';
import { FulfillmentMode, OrderPaymentStatuses, OrderPaymentTypes } from '@/modules/orders/constants';
import { isOwnPharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderItem } from '@/modules/orders/provider/orderLists';
import type { OrderRecord } from '@/modules/orders/schemas';
import { detailsSubtitleLang, subtitleLang } from '@/modules/orders/servicesTab/tileTexts';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { Language } from '@/texts/Language';

/** A value, and the label over it. */
export type Field = { subtitle?: string; title?: string };

const HOME_SERVICE = 'Home Service';

/** A visit at home is named after its test, where it is for just one. */
export function getServiceTitle({ ordertype, partnercode, orderData = [] }: OrderRecord): string {
  if (ordertype !== 'homeservicelabs') return '';
  if (partnercode !== PartnerCodes.vxhomeservicelabs) return HOME_SERVICE;
  const tests = orderData.flatMap((patient) => patient.orderData ?? []);
  const [first] = tests;
  if (!first || first.testId === SpecificTestID__OtherLabTests) return HOME_SERVICE;
  return (tests.every(({ testId }) => testId === first.testId) && (first.name || first.title)) || HOME_SERVICE;
}

export function getServiceSubtitle({ ordertype, partnercode }: OrderRecord): string {
  if (ordertype === 'hpexpress') return Language.get('txt153');
  if (ordertype !== 'homeservicelabs') return '';
  return partnercode === PartnerCodes.vxhomeservicelabs ? 'Tessaline Home Service' : HOME_SERVICE;
}

export function getPartnerName({ partnercode = '', selectedBranch, fulfillmentmode }: OrderRecord) {
  if (partnercode === PartnerCodes.variro && selectedBranch === 'HOMESERVICE') return 'Ve-Vuvuziziz Home Service';
  return subtitleLang[partnercode === PartnerCodes.devudor ? fulfillmentmode || FulfillmentMode.delivery : partnercode];
}

/** When and for whom a laboratory was booked; nothing for other orders. */
export function getSubFields({ ordertype, timeOfAppointment: time, orderData }: OrderRecord): Field[] | undefined {
  if (ordertype !== 'homeservicelabs' && ordertype !== 'hpexpress') return;
  const schedule =
    time && ordertype === 'hpexpress'
      ? withTimezoneNote(
          `${toPhil(time, 'MMM DD, YYYY, hh:mm A')} - ${toPhil(toInstant(time).add(1, 'hour'), 'hh:mm A')}`,
          time,
        )
      : toPhil(time, 'MMM DD, YYYY');
  return [
    { subtitle: Language.get('txt811'), title: schedule },
    { subtitle: 'Contact Person', title: namesCombinerArgs(orderData?.[0]?.firstname, orderData?.[0]?.lastname) },
  ].filter(({ title }) => title);
}

/** Where medicines go, or whom a test is for. */
export function getDetails(order: OrderRecord): Field | undefined {
  const { ordertype = '', firstname, middlename, lastname } = order;
  const isPickup = order.fulfillmentmode === FulfillmentMode.pickup;
  const values: Record<string, string | undefined> = {
    medicine: isPickup ? order.branchName : addressCombinerV2(order.address ?? {}),
    diagnostics: namesCombinerArgs(firstname, middlename, lastname),
  };
  const title = values[ordertype]?.trim();
  return title ? { subtitle: detailsSubtitleLang[isPickup ? FulfillmentMode.pickup : ordertype], title } : undefined;
}

export function isPaymentDue(order: OrderItem): boolean {
  const { status, paymentstatus, paymenttype } = order;
  if (!isOwnPharmacy(order.partnercode) || !order.isAccountThatOrdered) return false;
  if (isInStage(order, 'awaitingPayment')) return true;
  const isOver = checkStatusInCancelledGroup(status) || isInStage(order, 'undelivered', 'completed');
  return paymentstatus === OrderPaymentStatuses.unpaid && paymenttype !== OrderPaymentTypes.cod && !isOver;
}
