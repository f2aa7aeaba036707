import type { Journey } from '../journey.ts';

/** From the results of a search to a doctor's profile, the questions and the saved doctors. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  await control.post('/directory/available', { usertag: 'cmanalo', available: false });
  await control.post('/directory/available', { usertag: 'rvillare' });
  await start(await control.newAccount());
  await goTo('Flow__NativeBooking/SearchResults');
  const card = page.getByRole('group', { name: /Villareal/ });
  await card.waitFor();
  await picture('1-results');

  await card.getByRole('button', { name: 'Save doctor' }).click();
  await card.getByRole('button', { name: 'View Profile' }).click();
  await page.getByRole('button', { name: 'Consult Now' }).waitFor();
  await picture('2-profile');
  await page.getByRole('button', { name: 'View Schedule' }).click();
  await page.waitForFunction(() => {
    const top = document.querySelector('[aria-label="Online Clinic"]')?.getBoundingClientRect().top;
    return Math.abs((top ?? 0) - 50) < 2;
  });
  await picture('3-clinics');
  await page.getByRole('button', { name: 'See all 5 questions' }).click();
  await page.getByText('What if I cannot make it?').waitFor();
  await picture('4-questions');

  await goTo('Flow__NativeBooking/SavedDoctors');
  await card.getByRole('button', { name: 'Remove saved doctor' }).waitFor();
  await picture('5-saved');
  await card.getByRole('button', { name: 'Remove saved doctor' }).click();
  await page.getByRole('button', { name: 'Yes, remove' }).click();
  await page.getByText('You have no saved doctors!').waitFor();
}
