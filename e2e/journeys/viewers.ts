import { createPDF } from '../createPDF.ts';
import type { Journey } from '../journey.ts';

/** What only a real browser shows of the viewers: a password, a broken file, a link, the zoom and a video. */
export async function travel({ page, sandbox, start, goTo, control, picture }: Journey) {
  const account = await control.newAccount();
  const { token } = account.records.own;
  await start(account);
  await page
    .getByText(/Villareal/)
    .first()
    .waitFor();
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const back = () => button('Back').click();
  const open = async (kind: string) => {
    const file = await control.post<object>(`/records/${token}/files`, { kind });
    await goTo('Rezid__Viewers/FileViewer', { ...file, cloudFileType: 'session', url: '' });
  };
  const firstPage = page.getByRole('img', { name: 'Page 1', exact: true });

  await open('protected');
  await page.getByLabel('Password').fill('wrong');
  await picture('1-password');
  await button('Submit').click();
  await page.waitForFunction(() => document.querySelector<HTMLInputElement>('[type=password]')?.value === '');
  await page.getByLabel('Password').fill('03141986');
  await button('Submit').click();
  await firstPage.waitFor();
  await back();

  await control.fault({ host: 'files', path: '/stored/', status: 200, body: { no: 'document' } });
  await open('labRequest');
  await button('Reload File').waitFor();
  await picture('2-broken');
  const link = `${sandbox.origin('site')}/privacy`;
  const headers = { 'access-control-allow-origin': '*' };
  await page.route('**/stored/**', (route) => route.fulfill({ body: createPDF(3, link), headers }), { times: 1 });
  await button('Reload File').click();
  await firstPage.dblclick({ position: { x: 20, y: 200 } });
  await page.waitForFunction(() => (document.querySelector('canvas')?.clientWidth ?? 0) > 600);
  const verification = page.context().waitForEvent('page');
  await button(link).click();
  await (await verification).close();
  await button(link).waitFor();
  await back();

  await goTo('Flow__Viewers/EducMaterial', { uploadid: `bloodPressure${token}` });
  await firstPage.waitFor();
  await button('Next').click();
  const image = page.getByRole('img', { name: 'Picture' });
  await image.waitFor();
  await page.getByRole('progressbar').waitFor({ state: 'detached' });
  await page.mouse.dblclick(180, 350);
  await page.waitForFunction(
    () => (document.querySelector('[alt=Picture]')?.getBoundingClientRect().width ?? 0) > 1.9 * window.innerWidth,
  );
  await picture('3-zoomed');
  await button('Next').click();
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
  await page.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) > 0.5);
  await picture('4-video');
}
