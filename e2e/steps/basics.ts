import type { Page } from 'playwright-core';

/** What a patient does on any screen. */
export function basicSteps(page: Page) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const choose = (name: string | RegExp) => page.getByRole('radio', { name, exact: true }).click();
  const fill = (name: string | RegExp, text: string) => page.getByRole('textbox', { name }).last().fill(text);
  const shown = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first();
  const sees = (text: string | RegExp) => shown(text).waitFor();
  const solveCaptcha = () => page.frameLocator('iframe').getByLabel('I am human').click();

  /** The bar lies below a screen's own tabs, which may have the same name. */
  const openTab = (name: string) => page.getByRole('tab', { name }).last().click();

  /** The wheel begins at today. */
  async function pickBirthday(name: RegExp, yearsAgo: number) {
    await page.getByRole('button', { name }).last().click();
    await page
      .getByLabel('Year')
      .getByText(String(new Date().getFullYear() - yearsAgo))
      .click();
    await press('Set Date');
    await page.getByLabel('Year').waitFor({ state: 'hidden' });
  }

  async function pickCity(row: string | RegExp, name: string) {
    await press(row);
    await page
      .getByRole('searchbox')
      .or(page.getByRole('textbox', { name: /search/i }))
      .fill(name);
    await page.getByRole('radio', { name }).first().click();
    await press('Select');
  }

  /** For an address on Timog Avenue, which has been typed. */
  async function pinLocation() {
    await press(/Pin Location/);
    await press(/^46 Timog Avenue/);
    await page.getByRole('application').getByText('Tomas Morato Avenue').waitFor();
    await press('Select');
  }

  return { press, choose, fill, shown, sees, solveCaptcha, openTab, pickBirthday, pickCity, pinLocation };
}
