import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';

import { acceptedColourPairs } from './acceptedColourPairs.ts';

const axeCode = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');
const checkedStandards = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

/**
 * Finds the elements of a page that are hard to use for patients who can't see well or can't use a touchscreen. Returns
 * one line for each problem.
 */
export async function findAccessibilityProblems(page: Page): Promise<string[]> {
  let problems = await checkPage(page);
  // Animations change colours and positions for a short time, so only return the problems that remain.
  for (let repetition = 0; problems.length && repetition < 2; repetition++) {
    await page.waitForTimeout(400);
    const remainingProblems = await checkPage(page);
    problems = problems.filter((problem) => remainingProblems.includes(problem));
  }
  return [...new Set(problems)];
}

/** Runs axe, a library for accessibility checks, in the page. Returns one line for each severe problem. */
async function checkPage(page: Page): Promise<string[]> {
  const hasAxe = await page.evaluate(() => 'axe' in window);
  if (!hasAxe) await page.evaluate(axeCode);
  const violations = await page.evaluate(async (runOnly) => {
    const { run } = (window as unknown as { axe: typeof axe }).axe;
    const results = await run({ runOnly, iframes: false, resultTypes: ['violations'] });
    return results.violations;
  }, checkedStandards);

  const problems: string[] = [];
  for (const { id: rule, nodes: violatingElements } of violations) {
    for (const { impact, html, any: failedChecks } of violatingElements) {
      const isSevere = impact === 'serious' || impact === 'critical';
      if (!isSevere) continue;

      const element = html.replace(/ (class|style|dir)="[^"]*"/g, '').slice(0, 160);
      if (rule !== 'color-contrast') {
        problems.push(`${rule}: ${element}`);
        continue;
      }
      // For this rule, axe adds the colours of the element to the failed check.
      const { fgColor: textColour, bgColor: backgroundColour } = failedChecks[0]?.data ?? {};
      const colours = `${textColour} on ${backgroundColour}`;
      if (!acceptedColourPairs.includes(colours)) problems.push(`${rule}: ${colours}: ${element}`);
    }
  }
  return problems;
}
