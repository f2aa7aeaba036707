import type { Context } from 'hono';
import { html, raw } from 'hono/html';

import { samplePatient, samplePatientFeature } from '../features/samplePatients/samplePatients.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Button, Row, Section } from './Control.ts';

/** The first sections of the control panel. All other sections follow alphabetically. */
const firstSections = [
  'Requests and appointments',
  'Chats with clinics',
  'Video consultations',
  'Files from doctors',
  'Orders',
  'Chats about open orders',
];

/** Responds to a browser with the control panel, and to other clients with the list of endpoints as JSON. */
export function respondWithControlPanel(sandbox: Sandbox, context: Context) {
  const { endpoints, sections } = sandbox.control;
  const isBrowser = context.req.header('accept')?.includes('text/html');
  if (!isBrowser) return context.json(endpoints);

  const { family } = sandbox.getFeature(samplePatientFeature);
  const sortedSections = [...sections].sort(compareSections);
  const sectionElements = sortedSections.map(({ title, createRows }, index) => {
    const rows = createRows(family);
    const content = rows.length ? rows.map(renderRow) : html`<p class="none">Nothing yet.</p>`;
    return html`<section id="section-${index}"><h2>${title}</h2>${content}</section>`;
  });
  const links = sortedSections.map(({ title }, index) => {
    const [titleWithoutNote] = title.split(' (');
    return html`<a href="#section-${index}">${titleWithoutNote}</a>`;
  });
  const endpointElements = endpoints.map(
    ({ method, path, sentence }) => html`<dt>${method} ${path}</dt><dd>${sentence}</dd>`,
  );
  return context.html(html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Tessaline: control panel</title>
<style>${raw(style)}</style>
<h1>Control panel</h1>
<p>Act as the clinic, the pharmacy and so on. The patient is the one who signs in to
<a href="${sandbox.getOrigin('app')}" target="_blank" rel="noopener">the app</a> with ${samplePatient.mobilenumber}.</p>
<nav>${links}</nav>
<main>${sectionElements}</main>
<details><summary>All endpoints</summary><dl>${endpointElements}</dl></details>
<p id="outcome" role="status"></p>
<script>${raw(script)}</script>
</html>`);
}

function compareSections(a: Section, b: Section): number {
  const getPosition = ({ title }: Section) => {
    const position = firstSections.indexOf(title);
    return position === -1 ? firstSections.length : position;
  };
  return getPosition(a) - getPosition(b) || a.title.localeCompare(b.title);
}

const renderRow = ({ text, buttons = [], isIndented }: Row) =>
  html`<div class="${isIndented ? 'indented' : 'row'}"><span>${text}</span>${buttons.map(renderButton)}</div>`;

function renderButton(button: Button) {
  if ('url' in button) return html`<a href="${button.url}" target="_blank" rel="noopener">${button.label}</a>`;
  if ('deletePath' in button) return renderForm({ method: 'DELETE', path: button.deletePath, label: button.label });
  const { label, postPath: path, fixedFields, editableFields } = button;
  return renderForm({ method: 'POST', path, label, fixedFields, editableFields });
}

type Form = Pick<Extract<Button, { postPath: string }>, 'label' | 'fixedFields' | 'editableFields'> & {
  method: string;
  path: string;
};

/** The page's `script` sends the request when this form is submitted. */
function renderForm({ method, path, label, fixedFields = {}, editableFields = {} }: Form) {
  const inputs = Object.entries(editableFields).map(([name, valueOrOptions]) => {
    if (typeof valueOrOptions === 'object') {
      const options = Object.entries(valueOrOptions).map(
        ([optionLabel, optionValue]) => html`<option value="${optionValue}">${optionLabel}</option>`,
      );
      return html`<label>${name} <select name="${name}">${options}</select></label>`;
    }
    const inputType = typeof valueOrOptions === 'number' ? 'number' : 'text';
    return html`<label>${name} <input name="${name}" type="${inputType}" step="any" value="${valueOrOptions}"></label>`;
  });
  return html`<form data-method="${method}" data-path="${path}" data-body="${JSON.stringify(fixedFields)}">
${inputs}<button>${label}</button></form>`;
}

const style = `
body { font: 15px/1.4 system-ui, sans-serif; color: #23313b; background: #f4f7f9; max-width: 960px; margin: auto; padding: 16px 16px 64px }
h2 { font-size: 17px; margin: 0 0 6px }
section, details { background: #fff; border: 1px solid #dde3e7; border-radius: 8px; padding: 12px 16px; margin: 12px 0 }
.row, form { display: flex; flex-wrap: wrap; align-items: center; gap: 6px 10px }
.row { border-top: 1px solid #eef1f3; padding: 6px 0 }
.row > span { flex: 1 1 260px; overflow-wrap: anywhere }
.row:has(form, a) > span { font-weight: 600 }
.row:has(input, select) > span { flex-basis: 100% }
.indented { margin: 0 0 6px; padding-left: 10px; border-left: 3px solid #dde3e7; color: #5b6770; overflow-wrap: anywhere }
a { color: #0b6fb8 }
.row > a { border: 1px solid; border-radius: 5px; padding: 3px 11px; text-decoration: none }
nav { display: flex; flex-wrap: wrap; gap: 2px 16px; font-size: 14px }
@media (min-width: 1000px) {
  body { padding-left: 230px }
  nav { position: fixed; top: 0; bottom: 44px; margin-left: -214px; padding-top: 24px; width: 200px; flex-flow: column; overflow-y: auto }
}
.none, label { color: #5b6770; margin: 0 }
input, select { font: inherit; width: 17em } input[name=time], input[name=day] { width: 6.5em } input[type=number] { width: 6.5em }
button { font: inherit; color: #fff; background: #0b6fb8; border: 0; border-radius: 5px; padding: 4px 12px; cursor: pointer }
dt { font-family: monospace; margin-top: 8px }
#outcome { position: fixed; inset: auto 0 0; margin: 0; padding: 10px; text-align: center; color: #fff; background: #23313b }
#outcome:empty { padding: 0 } #outcome.failed { background: #b3261e }`;

const script = `
const main = document.querySelector('main');
const outcome = document.querySelector('#outcome');
const lastReceivedHTML = [...main.children].map((section) => section.innerHTML);

// Updates only the sections that have changed. Skips a section while the user types in it, unless a button was pressed.
async function updateSections({ isButtonPressed }) {
  const response = await fetch('/control', { headers: { accept: 'text/html' } });
  const newPage = new DOMParser().parseFromString(await response.text(), 'text/html');
  [...newPage.querySelector('main').children].forEach(({ innerHTML: receivedHTML }, index) => {
    const section = main.children[index];
    const hasChanged = receivedHTML !== lastReceivedHTML[index];
    const isInUse = !isButtonPressed && section.querySelector('input:focus, select:focus');
    if (!hasChanged || isInUse) return;
    lastReceivedHTML[index] = receivedHTML;
    section.innerHTML = receivedHTML;
  });
}

document.addEventListener('submit', async (event) => {
  event.preventDefault();
  const { method, path, body } = event.target.dataset;
  const values = JSON.parse(body);
  for (const { name, type, value } of event.target.querySelectorAll('input, select'))
    values[name] = type === 'text' ? value : Number(value);
  const response = await fetch('/control' + path, { method, body: JSON.stringify(values) }).catch(() => undefined);
  const errorMessage = response ? !response.ok && (await response.json()).message : 'The sandbox does not respond.';
  const buttonLabel = event.target.querySelector('button').textContent;
  outcome.textContent = buttonLabel + ': ' + (errorMessage || 'done.');
  outcome.className = errorMessage ? 'failed' : '';
  if (response) updateSections({ isButtonPressed: true });
});
setInterval(() => updateSections({ isButtonPressed: false }).catch(() => {}), 2000);`;
