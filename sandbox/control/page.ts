import type { Context } from 'hono';
import { html, raw } from 'hono/html';

import { samplePatient, samplePatients } from '../features/samplePatients/samplePatients.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Button, Row, Section } from './Control.ts';

/** What a patient's way needs stands first, in its order; the other sections follow by the alphabet. */
const leading = [
  'Requests and appointments',
  'Chats with clinics',
  'Video consultations',
  'Files from doctors',
  'Orders',
  'Chats about open orders',
];

/** A browser gets the page; anybody else the list of handles. */
export function answerControlPage(sandbox: Sandbox, call: Context) {
  const { handles, sections } = sandbox.control;
  if (!call.req.header('accept')?.includes('text/html')) return call.json(handles);

  const { family } = sandbox.use(samplePatients);
  const ordered = [...sections].sort(
    (one, other) => placeOf(one) - placeOf(other) || one.title.localeCompare(other.title),
  );
  const drawn = ordered.map(({ title, rowsOf }, index) => {
    const rows = rowsOf(family);
    const content = rows.length ? rows.map(row) : html`<p class="none">None now.</p>`;
    return html`<section id="section-${index}"><h2>${title}</h2>${content}</section>`;
  });
  // Without the remarks in brackets.
  const links = ordered.map(({ title }, index) => html`<a href="#section-${index}">${title.split(' (')[0]}</a>`);
  const listed = handles.map(({ method, path, sentence }) => html`<dt>${method} ${path}</dt><dd>${sentence}</dd>`);
  return call.html(html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Tessaline: the other side</title>
<style>${raw(style)}</style>
<h1>The other side</h1>
<p>Be the clinic, the pharmacy or the network for whoever signs in to
<a href="${sandbox.origin('app')}" target="_blank" rel="noopener">the app</a> with ${samplePatient.mobilenumber}.</p>
<nav>${links}</nav>
<main>${drawn}</main>
<details><summary>Every handle</summary><dl>${listed}</dl></details>
<p id="outcome" role="status"></p>
<script>${raw(script)}</script>
</html>`);
}

const placeOf = ({ title }: Section) => (leading.includes(title) ? leading.indexOf(title) : leading.length);

const row = ({ text, buttons = [], isSaid }: Row) =>
  html`<div class="${isSaid ? 'said' : 'row'}"><span>${text}</span>${buttons.map(button)}</div>`;

function button(given: Button) {
  if ('open' in given) return html`<a href="${given.open}" target="_blank" rel="noopener">${given.label}</a>`;
  const { method, path, body, fields } =
    'post' in given
      ? { method: 'POST', path: given.post, body: given.body, fields: given.fields }
      : { method: 'DELETE', path: given.delete };
  const inputs = Object.entries(fields ?? {}).map(([name, value]) => {
    if (typeof value === 'object') {
      const choices = Object.entries(value).map(([label, number]) => html`<option value="${number}">${label}</option>`);
      return html`<label>${name} <select name="${name}">${choices}</select></label>`;
    }
    const type = typeof value === 'number' ? 'number' : 'text';
    return html`<label>${name} <input name="${name}" type="${type}" step="any" value="${value}"></label>`;
  });
  return html`<form data-method="${method}" data-path="${path}" data-body="${JSON.stringify(body ?? {})}">
${inputs}<button>${given.label}</button></form>`;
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
.said { margin: 0 0 6px; padding-left: 10px; border-left: 3px solid #dde3e7; color: #5b6770; overflow-wrap: anywhere }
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
#outcome:empty { padding: 0 } #outcome.refused { background: #b3261e }`;

const script = `
const main = document.querySelector('main');
const outcome = document.querySelector('#outcome');
const shown = [...main.children].map((section) => section.innerHTML);

// Only what has changed is drawn again, and nothing under the hands of somebody who types.
async function redraw(isPressed) {
  const answer = await fetch('/control', { headers: { accept: 'text/html' } });
  const fresh = new DOMParser().parseFromString(await answer.text(), 'text/html').querySelector('main');
  [...fresh.children].forEach(({ innerHTML }, index) => {
    const section = main.children[index];
    if (innerHTML === shown[index] || (!isPressed && section.querySelector('input:focus, select:focus'))) return;
    section.innerHTML = shown[index] = innerHTML;
  });
}

document.addEventListener('submit', async (event) => {
  event.preventDefault();
  const { method, path, body } = event.target.dataset;
  const sent = JSON.parse(body);
  for (const { name, type, value } of event.target.querySelectorAll('input, select'))
    sent[name] = type === 'text' ? value : Number(value);
  const answer = await fetch('/control' + path, { method, body: JSON.stringify(sent) }).catch(() => undefined);
  const refusal = answer ? !answer.ok && (await answer.json()).message : 'The sandbox does not answer.';
  outcome.textContent = event.target.querySelector('button').textContent + ': ' + (refusal || 'done.');
  outcome.className = refusal ? 'refused' : '';
  if (answer) redraw(true);
});
setInterval(() => redraw().catch(() => {}), 2000);`;
