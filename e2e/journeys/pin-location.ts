/*
 * Places the pin by suggestion, by drag, by tap and by the phone's position, and compares the
 * address text after each move. The gestures use fixed pixel positions and start from the map as
 * the previous one left it, so changing the order, the window size or one gesture changes the
 * addresses that follow.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient finds an address on the map, moves the pin to other addresses, and uses the phone's location. */
export default async function pinLocation(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);
  await page.context().grantPermissions(['geolocation']);
  // A fixed position makes the address in the last step predictable.
  await page.context().setGeolocation({ latitude: 14.5519, longitude: 121.0244 });

  beginStep('The patient searches for an address, and the map shows it');
  await startSignedIn(await sandbox.createAccount());
  await openScreen('Flow__Selectors/ItemSelector', { dataType: 'Geolocation', search: 'Timog Quezon City' });
  const suggestion = page.getByRole('button', { name: /^46 Timog Avenue/ });
  await suggestion.waitFor();
  await takeScreenshot('1-suggestions');
  await suggestion.click();
  // A street name inside the map shows that the map has drawn the area before the mouse touches
  // it.
  await page.getByRole('application').getByText('Tomas Morato Avenue').waitFor();
  await takeScreenshot('2-map');

  beginStep('The patient drags the map, and the pin is at another address');
  await page.mouse.move(240, 400);
  await page.mouse.down();
  // The pointer goes 120 pixels left and 170 up in ten small moves of 12 and 17 pixels, like a
  // finger and not like a jump. The map follows it, so the view shifts right and down.
  await page.mouse.move(120, 230, { steps: 10 });
  // Without this pause, the map would continue to move after the release.
  await page.waitForTimeout(200);
  await page.mouse.up();
  await waitForText(/^Kamuning Road, Quezon City/);

  beginStep('The patient taps on the map, and the pin moves there');
  await page.mouse.click(60, 350);
  await waitForText(/^14 Sampaguita Street, Quezon City/);
  await takeScreenshot('3-moved');

  beginStep("The patient uses the phone's location instead");
  // The button for the phone's location is used after leaving the map.
  await press('Back');
  await press('Use Current Location');
  await waitForText(/^6750 Ayala Avenue, Makati City/);
  await takeScreenshot('4-own-position');
}
