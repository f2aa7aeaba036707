import { findSchemaPattern, isSecurePage } from '@/core/addresses';
import { genericCopy } from '@/core/genericCopy';
import { LinkingOpen } from '@/core/links';
import { navigationRef } from '@/core/navigation/references';

const otherApp = /^(tel|mailto|paymaya|gcash):/i;

/** What may be done with a link that a pharmacist typed: show it in the app, hand it to another app, or only copy it. */
export function kindOfLink(link: string): 'page' | 'outside' | 'text' {
  if (isSecurePage(link)) return 'page';
  if (otherApp.test(link)) return 'outside';
  const isContact = !link.includes(':') && ['phonecall', 'email'].includes(findSchemaPattern(link).type);
  return isContact ? 'outside' : 'text';
}

/** What a press on a payment or tracking link does. It may also be a number to send money to. */
export const PaymentLink = (link?: string | null) => (): void => {
  if (!link) return;
  const kind = kindOfLink(link);
  if (kind === 'page') {
    navigationRef.current?.navigate('Flow__Viewers/Webview', { url: link, title: 'Payment', isPayment: true });
    return;
  }
  if (kind === 'outside') LinkingOpen({ url: link, tagName: 'UTILS__PaymentLink', suppressError: /^\+?\d/.test(link) });
  genericCopy(link);
};
