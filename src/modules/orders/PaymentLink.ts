import { genericCopy } from '@/core/genericCopy';
import { LinkingOpen } from '@/core/links';
import { navigationRef } from '@/core/navigation/references';
import { findSchemaPattern, isSecureURL } from '@/core/urls';

const appLinkPattern = /^(tel|mailto|paymaya|gcash):/i;

/**
 * Returns how the app can open a link that a pharmacist has typed:
 *
 * - "page": in the app's web view.
 * - "otherApp": in another app. For example, a phone number opens in the phone app.
 * - "text": not at all. The patient can only copy the link.
 */
export function getLinkType(link: string): 'page' | 'otherApp' | 'text' {
  if (isSecureURL(link)) return 'page';
  if (appLinkPattern.test(link)) return 'otherApp';
  if (link.includes(':')) return 'text';
  const isPhoneOrEmail = ['phonecall', 'email'].includes(findSchemaPattern(link).type);
  return isPhoneOrEmail ? 'otherApp' : 'text';
}

/**
 * Returns the press handler for a payment or tracking link. `link` can also be a phone number to which the patient
 * sends money.
 */
export const PaymentLink = (link?: string | null) => (): void => {
  if (!link) return;
  switch (getLinkType(link)) {
    case 'page':
      navigationRef.current?.navigate('Flow__Viewers/Webview', { url: link, title: 'Payment', isPayment: true });
      break;
    case 'otherApp':
      openInOtherApp(link);
      // Copy the link too, in case no app has opened it.
      genericCopy(link);
      break;
    case 'text':
      genericCopy(link);
  }
};

function openInOtherApp(link: string): void {
  const isPhoneNumber = /^\+?\d/.test(link);
  // Show no error for a phone number. `PaymentLink` also copies the number, which is enough to send money to it.
  LinkingOpen({ url: link, tagName: 'UTILS__PaymentLink', suppressError: isPhoneNumber });
}
