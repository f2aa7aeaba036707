import { genericCopy } from '@/core/genericCopy';
import { LinkingOpen } from '@/core/links';
import { navigationRef } from '@/core/navigation/references';
import { findSchemaPattern, isSecureURL } from '@/core/urls';

const appLinkPattern = /^(tel|mailto|paymaya|gcash):/i;

/**
 * Classifies a link that a pharmacist typed: a "page" opens in the app's web view, an "external" link in another app, and
 * a "text" can only be copied.
 */
export function getLinkType(link: string): 'page' | 'external' | 'text' {
  if (isSecureURL(link)) return 'page';
  if (appLinkPattern.test(link)) return 'external';
  const isPhoneOrEmail = !link.includes(':') && ['phonecall', 'email'].includes(findSchemaPattern(link).type);
  return isPhoneOrEmail ? 'external' : 'text';
}

/** Returns the press handler for a payment or tracking link. `link` can also be a phone number to send money to. */
export const PaymentLink = (link?: string | null) => (): void => {
  if (!link) return;
  const type = getLinkType(link);
  if (type === 'page') {
    navigationRef.current?.navigate('Flow__Viewers/Webview', { url: link, title: 'Payment', isPayment: true });
    return;
  }
  if (type === 'external') {
    const isPhoneNumber = /^\+?\d/.test(link);
    LinkingOpen({ url: link, tagName: 'UTILS__PaymentLink', suppressError: isPhoneNumber });
  }
  genericCopy(link);
};
