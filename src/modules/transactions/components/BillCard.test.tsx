import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { BillCard } from './BillCard';

const openBill = async (checkoutURL: string) => {
  await signIn();
  openComponent(() => <BillCard data={{ id: '7', status: 'unsettled', billDate: '2030-01-05', checkoutURL }} />);
  await screen.findByText('Unsettled');
};

it('opens the payment page if its URL uses https', async () => {
  const url = 'https://clinic.example/pay/7';
  await openBill(url);
  await press(/Unsettled/);
  await waitForRoute('Flow__Viewers/Webview', { url, isPayment: true });
});

it.each(['http://clinic.example/pay/7', 'javascript:alert(7)'])('does not open the payment page %s', async (url) => {
  await openBill(url);
  expect(screen.queryByRole('button')).toBeNull();
});
