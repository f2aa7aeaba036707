import type { ApiResponse } from '../requests/requests';
import { parseAs } from './parseAs';
import { fallback, flag, listOf, number, objectOf, optional, text } from './schema';

const reply = (status: number, data: unknown) => ({ status, data, headers: {}, config: { url: '/x' } }) as ApiResponse;

const doctor = objectOf({
  id: text,
  name: fallback(text, 'Doctor'),
  fee: optional(number),
  clinics: fallback(listOf(objectOf({ open: flag })), []),
});

it.each([
  ['every field', { id: 'd', name: 'Ana', fee: 5 }, { id: 'd', name: 'Ana', fee: 5, clinics: [] }],
  ['what may be missing or wrong', { id: 'd', name: null, fee: 'five' }, { id: 'd', name: 'Doctor', clinics: [] }],
  ['fields that nobody named', { id: 'd', tag: 1 }, { id: 'd', name: 'Doctor', tag: 1, clinics: [] }],
  ['a list without its bad entries', { id: 'd', clinics: [{}, null, { open: true }] }, { clinics: [{ open: true }] }],
])('a reply is read with %s', (_, data, expected) => {
  const read = parseAs(doctor)(reply(200, data));
  expect(read).toMatchObject(expected);
  expect(read).not.toHaveProperty('fee', 'five');
});

it.each([
  ['another status', 201, { id: 'd' }],
  ['no body', 200, null],
  ['a field missing', 200, { name: 'Ana' }],
  ['another kind of body', 200, [{ id: 'd' }]],
])('a reply with %s is a failure', (_, status, data) => {
  expect(() => parseAs(doctor)(reply(status, data))).toThrow(
    expect.objectContaining({ status, data, _message: 'BAD_RESPONSE', _isCancel: false, _TARGURL: '/x' }),
  );
});
