import { Language } from '@/texts/Language';

/** What the partner laboratory offers for a lab request: a discount, or its express lane. */
export const labOffer = (isExpress: boolean, orderid?: string) =>
  isExpress
    ? { title: 'Zephrun Express Lane', buttonText: orderid ? 'View Lab Booking' : 'Book a Lab Test' }
    : { title: Language.get('txt155'), buttonText: Language.get(orderid ? 'txt253' : 'txt222') };
