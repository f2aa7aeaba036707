import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { BillCard } from './BillCard';

const show = async (checkoutURL: string) => {
  await signIn();
  openComponent(() => <BillCard data={{ id: '7', status: 'unsettled', billDate: '2030-01-05', checkoutURL }} />);
  await screen.findByText('Unsettled');
};

it('leads to a payment page by https, whoever has it', async () => {
  const url = 'https://clinic.example/pay/7';
  await show(url);
  await press(/Unsettled/);
  await waitForRoute('Flow__Viewers/Webview', { url, isPayment: true });
});

it.each(['http://clinic.example/pay/7', 'javascript:alert(7)'])('never opens %s', async (url) => {
  await show(url);
  expect(screen.queryByRole('button')).toBeNull();
});
