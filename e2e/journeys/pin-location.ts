import { goTo } from '../goTo.ts';
import type { Journey } from '../journey.ts';

/** From a typed address to a pin that is dragged and tapped, and from the phone's position to its address. */
export async function travel({ page, start, control, picture }: Journey) {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: 14.5519, longitude: 121.0244 });
  await start(await control.newAccount());
  await goTo(page, 'Flow__Selectors/ItemSelector', { dataType: 'Geolocation', search: 'Timog Quezon City' });
  const suggestion = page.getByRole('button', { name: /^46 Timog Avenue/ });
  await suggestion.waitFor();
  await picture('1-suggestions');
  await suggestion.click();

  await page.getByRole('application').getByText('Tomas Morato Avenue').waitFor();
  await picture('2-map');
  await page.mouse.move(240, 400);
  await page.mouse.down();
  await page.mouse.move(120, 230, { steps: 10 });
  // A hand that rests before it lets go doesn't fling the map.
  await page.waitForTimeout(200);
  await page.mouse.up();
  await page.getByText(/^Kamuning Road, Quezon City/).waitFor();
  await page.mouse.click(60, 350);
  await page.getByText(/^14 Sampaguita Street, Quezon City/).waitFor();
  await picture('3-moved');

  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Use Current Location' }).click();
  await page.getByText(/^6750 Ayala Avenue, Makati City/).waitFor();
  await picture('4-own-position');
}
