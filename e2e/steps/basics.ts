import type { Page } from 'playwright-core';

import { runAndWaitForEvent } from './events.ts';

/** In milliseconds. Long enough for every animation that starts when the patient presses a button. */
const animationTime = 900;

/** Creates functions for what a patient does and sees on any screen. */
export function createBasicSteps(page: Page) {
  const press = (buttonName: string | RegExp) => page.getByRole('button', { name: buttonName, exact: true }).click();
  const choose = (optionName: string | RegExp) => page.getByRole('radio', { name: optionName, exact: true }).click();
  const fill = (fieldName: string | RegExp, text: string) =>
    page.getByRole('textbox', { name: fieldName }).last().fill(text);
  const findText = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first();
  const waitForText = (text: string | RegExp) => findText(text).waitFor();
  const waitForHome = () => page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  /** Waits until sheets, lists and charts no longer move, so that a screenshot shows their final state. */
  const waitForAnimations = () => page.waitForTimeout(animationTime);
  const solveCaptcha = () => page.frameLocator('iframe').getByLabel('I am human').click();

  async function acceptConsents() {
    const checkboxes = await page.getByRole('checkbox').all();
    // The checkboxes' texts contain links, so press the box next to the text.
    for (const checkbox of checkboxes) await checkbox.click({ position: { x: 10, y: 10 } });
  }

  /**
   * Opens a tab of the app's tab bar. A screen can contain a tab with the same name, but the tab bar comes last in the
   * DOM.
   */
  const openTab = (name: string) => page.getByRole('tab', { name }).last().click();

  /** Picks today's date in an earlier year. The date picker starts at today's date, so only the year has to change. */
  async function pickBirthday(buttonName: RegExp, { yearsAgo }: { yearsAgo: number }) {
    const year = new Date().getFullYear() - yearsAgo;
    await page.getByRole('button', { name: buttonName }).last().click();
    await page.getByLabel('Year').getByText(String(year)).click();
    await press('Set Date');
    await page.getByLabel('Year').waitFor({ state: 'hidden' });
  }

  async function pickCity(buttonName: string | RegExp, city: string) {
    await press(buttonName);
    const searchField = page.getByRole('searchbox').or(page.getByRole('textbox', { name: /search/i }));
    await searchField.fill(city);
    await page.getByRole('radio', { name: city }).first().click();
    await press('Select');
  }

  /** Pins a delivery address on the map. The patient must already have typed "46 Timog Avenue" as the address. */
  async function pinLocation() {
    await press(/Pin Location/);
    await press(/^46 Timog Avenue/);
    await page.getByRole('application').getByText('Tomas Morato Avenue').waitFor();
    await press('Select');
  }

  /**
   * Presses a button that opens the phone's file picker, and picks a file. `path` is relative to the project's folder.
   */
  async function pickFile(buttonName: string, path: string) {
    const filePicker = await runAndWaitForEvent(page.waitForEvent('filechooser'), () => press(buttonName));
    await filePicker.setFiles(`${import.meta.dirname}/../../${path}`);
  }

  return {
    press,
    choose,
    fill,
    findText,
    waitForText,
    waitForHome,
    waitForAnimations,
    solveCaptcha,
    acceptConsents,
    openTab,
    pickBirthday,
    pickCity,
    pinLocation,
    pickFile,
  };
}
