import { showsRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';

import { kindOfLink } from '../PaymentLink';
import { getStatusText } from './getStatusText';
import { getOrderStatusIcon, statusIcons } from './icons';
import { colourOf, standingOf } from './stages';

it.each([
  ['medicine', -12, 'cancelled', 'crimson'],
  ['medicine', 3, 'pending', 'orangeColor'],
  ['medicine', 7, 'processing', 'orangeColor'],
  ['medicine', 6, 'completed', 'greenColor'],
  ['medicine', undefined, 'processing', 'greenColor'],
  ['diagnostics', 4, 'labConfirmed', 'greenColor'],
  ['homeservicelabs', 9, 'inProgress', 'greenColor'],
  ['hpexpress', 4, 'confirmed', 'greenColor'],
  ['hpexpress', undefined, 'pending', 'greenColor'],
] as const)('shows a %s order in status %s as %s, %s', (ordertype, status, icon, colour) => {
  expect(getOrderStatusIcon({ ordertype, status })).toBe(statusIcons[icon]);
  expect(colourOf({ status })).toBe(colour);
});

it.each([
  ['medicine', 2, 'unpaid', 'Processing'],
  ['medicine', 2, 'paid', 'Confirmed'],
  ['medicine', 11, 'paid', 'Confirmed'],
  ['medicine', 3, 'paid', 'For Follow-up'],
  ['diagnostics', 2, 'paid', 'Processing'],
])('lists an order of %s in status %d that is %s as: %s', (ordertype, status, paymentstatus, label) => {
  expect(standingOf({ ordertype, paymentstatus, status })?.label).toBe(label);
});

it.each([
  ['didazedizu2', 1, true, /for order confirmation/],
  ['devudor', 8, false, /our delivery partner/],
  ['didazedizu', 5, false, /message our Pharmacists/],
  ['devudor', 5, false, /your next one/],
  ['didazedizu', 4, true, /nurse educator/],
  ['didazedizu', 7, true, /your next one/],
])('tells what comes next at %s in status %d', (partnercode, status, hasSaxenda, words) => {
  expect(getStatusText({ partnercode, status }, hasSaxenda)).toMatch(words);
});

it('asks for the payment with a link that opens its page', async () => {
  const paymentlink = 'https://pay.example/17';
  await signIn();
  openComponent(() => getStatusText({ partnercode: 'didazedizu', status: 8, amount: 1500, paymentlink }));
  expect(await screen.findByText('₱1500')).toBeVisible();
  fireEvent.click(screen.getByText(paymentlink));
  await showsRoute('Flow__Viewers/Webview');
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ url: paymentlink, title: 'Payment', isPayment: true });
});

it.each([
  ['https://pay.example/17', 'page'],
  ['http://pay.example/17', 'text'],
  ['javascript:alert(1)', 'text'],
  ['intent://scan#Intent;end', 'text'],
  ['09175550100', 'outside'],
  ['paymaya://send', 'outside'],
])('takes the link %s for: %s', (link, kind) => {
  expect(kindOfLink(link)).toBe(kind);
});
