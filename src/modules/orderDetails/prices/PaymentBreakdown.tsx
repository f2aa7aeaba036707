import { addAmounts, formatMoney } from '@/core/money';
import { PC_vxhomeservicelabsStatusCodes as s } from '@/modules/orders/constants';
import { calculateHomeServiceLabsFees } from '@/modules/orders/service';
import { Language } from '@/texts/Language';

import { PartnerProcessors } from './PartnerProcessors';
import {
  ItemsHeading,
  moneyText,
  NoPrices,
  OpenPriceRow,
  Partnership,
  PaymentHeading,
  PricePanel,
  PriceRow,
  Rule,
} from './panelParts';
import {
  type HomeBooking,
  processedByList,
  providersEnumerator,
  SpecificTestID__OtherLabTests,
  testsOf,
} from './providers';
import { useFees } from './useFees';

/** So that a burst of changes costs one request. */
const settlingTime = 1000;

/** What tests at home cost, by the back end's figures. */
export function PaymentBreakdown({ bookingPayload }: { bookingPayload: HomeBooking }) {
  const { providers, hasTests } = providersEnumerator(bookingPayload);
  const { fees, ...request } = useFees(
    calculateHomeServiceLabsFees,
    hasTests ? bookingPayload : undefined,
    settlingTime,
  );
  if (!hasTests) return null;
  if (!fees) return <NoPrices {...request} />;

  const { status = 0, amount } = bookingPayload;
  // What the laboratory asks for, or was paid: an order's own figures are the ones that add up to it.
  const asked = status > s.PENDING ? amount : undefined;
  const { subtotal, vatdiscount = 0, salesdiscount = 0 } = asked ? { ...fees, ...bookingPayload } : fees;
  const hsFee = bookingPayload.homeservicefee ?? fees.homeservicefee ?? 0;
  const transpofee = bookingPayload.transpofee ?? fees.transpofee ?? 0;
  const total = asked || addAmounts(subtotal, -vatdiscount, -salesdiscount, hsFee, transpofee);
  const items = calculateTestItems(bookingPayload);
  const unknown = !asked && items.some(({ isOpen }) => isOpen) && ({ value: '--', colour: 'carrotOrange' } as const);

  return (
    <PricePanel {...request}>
      {processedByList(providers).length > 0 && (
        <Partnership>
          <PartnerProcessors providers={providers} />
        </Partnership>
      )}
      <ItemsHeading />
      {items.map(({ key, name, unitPrice, quantity, isOpen }) =>
        isOpen ? (
          <OpenPriceRow key={key} label={name} value={`To be determined upon confirmation / x${quantity}`} isLong />
        ) : (
          <PriceRow key={key} label={name} value={`${formatMoney(unitPrice) || '--'} x ${quantity}`} />
        ),
      )}
      <PaymentHeading />
      <PriceRow label={Language.get('txt801')} value={moneyText(subtotal)} {...unknown} />
      <PriceRow label={Language.get('txt802')} value={moneyText(vatdiscount, true)} />
      <PriceRow label={Language.get('txt803')} value={moneyText(salesdiscount, true)} />
      <PriceRow label={Language.get('txt800')} value={moneyText(hsFee)} />
      <PriceRow label="Transportation Fee" value={moneyText(transpofee)} />
      <Rule />
      <PriceRow
        label={Language.get('txt468')}
        value={moneyText(total)}
        look="Title3"
        colour="mountainGreen"
        {...unknown}
      />
    </PricePanel>
  );
}

type Item = { key: string; name: string; unitPrice?: number; quantity: number; isOpen: boolean };

/** Each test once, counted over all patients; what is still to be priced comes last. */
function calculateTestItems(booking: HomeBooking): Item[] {
  const items = new Map<string, Item>();
  for (const { testId, id = '', name, title, unitPrice } of testsOf(booking)) {
    const key = testId || id;
    const quantity = (items.get(key)?.quantity ?? 0) + 1;
    const isOpen = key === SpecificTestID__OtherLabTests || unitPrice === 0;
    items.set(key, { key, name: name || title || 'Unknown', unitPrice, quantity, isOpen });
  }
  return [...items.values()].sort((one, other) => Number(one.isOpen) - Number(other.isOpen));
}
