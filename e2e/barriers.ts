/*
 * Runs axe in a page and returns its serious and critical violations as lines of text.
 * `barriersOn` repeats the check in `look` up to two more times while something is found, and
 * keeps only the lines that come back.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';

import { fixedColours } from './fixedColours.ts';

const axeCode = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');
const standards = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

/** What seriously hinders somebody without sight or touch on the page, one line each. */
export async function barriersOn(page: Page): Promise<string[]> {
  let found = await look(page);
  // What is still fading or sliding in has other colours and places: only what stays counts.
  for (let again = 0; found.length && again < 2; again++) {
    await page.waitForTimeout(400);
    const still = await look(page);
    // Lines are compared as whole texts, and a barrier that first shows up in a repeated check
    // isn't added.
    found = found.filter((barrier) => still.includes(barrier));
  }
  // Similar elements can give equal lines, because `look` removes some attributes and cuts the
  // HTML to 160 characters.
  return [...new Set(found)];
}

async function look(page: Page): Promise<string[]> {
  // The code of axe stays in the page, so repeated checks don't add it again.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axeCode);
  const violations = await page.evaluate(async (runOnly) => {
    const { run } = (window as unknown as { axe: typeof axe }).axe;
    return (await run({ runOnly, iframes: false, resultTypes: ['violations'] })).violations;
  }, standards);

  return violations.flatMap(({ id, nodes }) =>
    nodes.flatMap(({ impact, html, any: [check] }) => {
      if (impact !== 'serious' && impact !== 'critical') return [];
      const element = html.replace(/ (class|style|dir)="[^"]*"/g, '').slice(0, 160);
      if (id !== 'color-contrast') return [`${id}: ${element}`];
      const colours = `${check?.data.fgColor} on ${check?.data.bgColor}`;
      return fixedColours.includes(colours) ? [] : [`${id}: ${colours}: ${element}`];
    }),
  );
}
