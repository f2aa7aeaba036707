/*
 * Pins down how status codes turn into icons, colours, labels, explanations and payment links.
 * Most cases call the pure functions directly with small partial orders; only the payment test
 * signs in and renders, because it has to follow a link to another screen.
 */
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';

import { getLinkType } from '../PaymentLink';
import { getStatusText } from './getStatusText';
import { getOrderStatusIcon, statusIcons } from './icons';
import { getStatusColour, getStatusInfo } from './stages';

// Icon and colour are decided separately and can differ in tone. An `hpexpress` order without a
// status gets the clock of a pending order, yet its text is green, since `getStatusColour` doesn't
// replace a missing status.
it.each([
  ['medicine', -12, 'cross', 'crimson'],
  ['medicine', 3, 'clock', 'orangeColor'],
  ['medicine', 7, 'package', 'orangeColor'],
  ['medicine', 6, 'checkmark', 'greenColor'],
  ['medicine', undefined, 'package', 'greenColor'],
  ['diagnostics', 4, 'flask', 'greenColor'],
  ['homeservicelabs', 9, 'progress', 'greenColor'],
  ['hpexpress', 4, 'calendar', 'greenColor'],
  ['hpexpress', undefined, 'clock', 'greenColor'],
] as const)('shows a %s order in status %s with the icon %s in %s', (ordertype, status, icon, colour) => {
  // `toBe` compares identity, which works because `statusIcons` holds one shared element per icon.
  expect(getOrderStatusIcon({ ordertype, status })).toBe(statusIcons[icon]);
  expect(getStatusColour({ status })).toBe(colour);
});

// Payment changes the label only in the "pricing" stage: codes 2 and 11 become "Confirmed",
// whereas code 3 keeps its label. Diagnostics orders keep theirs even when paid.
it.each([
  ['medicine', 2, 'unpaid', 'Processing'],
  ['medicine', 2, 'paid', 'Confirmed'],
  ['medicine', 11, 'paid', 'Confirmed'],
  ['medicine', 3, 'paid', 'For Follow-up'],
  ['diagnostics', 2, 'paid', 'Processing'],
])('labels a %s order in status %d that is %s as %s', (ordertype, status, paymentstatus, label) => {
  expect(getStatusInfo({ ordertype, paymentstatus, status })?.label).toBe(label);
});

it.each([
  ['didazedizu2', 1, true, /for order confirmation/],
  ['devudor', 8, false, /our delivery partner/],
  ['didazedizu', 5, false, /message our Pharmacists/],
  ['devudor', 5, false, /your next one/],
  ['didazedizu', 4, true, /nurse educator/],
  ['didazedizu', 7, true, /your next one/],
])('explains the next step at partner %s in status %d', (partnercode, status, hasSaxenda, text) => {
  // `toMatch` needs a string, so the own pharmacy's request for payment, which contains a link,
  // has a test of its own below.
  expect(getStatusText({ partnercode, status }, hasSaxenda)).toMatch(text);
});

it('asks for the payment with a link that opens the payment page', async () => {
  const paymentlink = 'https://pay.example/17';
  await signIn();
  openComponent(() => getStatusText({ partnercode: 'didazedizu', status: 8, amount: 1500, paymentlink }));
  expect(await screen.findByText('₱1500')).toBeVisible();
  fireEvent.click(screen.getByText(paymentlink));
  await waitForRoute('Flow__Viewers/Webview');
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ url: paymentlink, title: 'Payment', isPayment: true });
});

// Only the https link counts as a page. A bare phone number and the `paymaya:` scheme go to
// another app, and the rest stays plain text.
it.each([
  ['https://pay.example/17', 'page'],
  ['http://pay.example/17', 'text'],
  ['javascript:alert(1)', 'text'],
  ['intent://scan#Intent;end', 'text'],
  ['09175550100', 'otherApp'],
  ['paymaya://send', 'otherApp'],
])('classifies the link %s as %s', (link, type) => {
  expect(getLinkType(link)).toBe(type);
});
