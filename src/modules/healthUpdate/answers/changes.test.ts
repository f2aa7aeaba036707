import { withChanges } from './changes';
import type { Answers } from './wire';

const texts = (...words: string[]) => words.map((textValue, id) => ({ id, textValue }));
const ticks = (...ids: string[]) => ids.map((id) => ({ id }));
const no = { fieldMedications: 'id_option_no' };
const yes = { fieldMedications: 'id_option_yes' };

/** One question: what the server has now, what stands here, and what stood here before, the oldest first. */
it.each<[outcome: string, id: string, newest: unknown, here: unknown, earlier: unknown[], expected: unknown]>([
  [
    'adds what each has added',
    'allergies',
    texts('Milk', 'Egg'),
    texts('Milk', 'Nuts'),
    [texts('Milk')],
    texts('Milk', 'Nuts', 'Egg'),
  ],
  [
    'takes out what each has taken out',
    'allergies',
    texts('Milk', 'Egg'),
    texts('Egg', 'Nuts'),
    [texts('Milk', 'Egg', 'Nuts')],
    texts('Egg'),
  ],
  [
    'takes out what an earlier save has added',
    'allergies',
    texts('Egg'),
    texts(''),
    [undefined, texts('Egg')],
    texts(''),
  ],
  [
    'drops "None" for a concern',
    'feeding_concerns',
    ticks('c1-latching'),
    ticks('c5-no_feeding_concerns'),
    [undefined],
    ticks('c1-latching'),
  ],
])('%s', (_, id, newest, here, earlier, expected) => {
  const changes = new Map([[id, earlier.map((answer) => ({ answer }))]]);
  expect(withChanges({ [id]: { answer: newest } }, { [id]: { answer: here } }, changes)[id]?.answer).toEqual(expected);
});

it('takes no "No" over what the other parent has listed unseen', () => {
  const newest: Answers = {
    medications: { answer: texts('Paracetamol'), extradata: yes },
    has_allergies: { answer: 'c1-yes_allergies' },
    allergies: { answer: texts('Amoxicillin') },
  };
  const here = { medications: { answer: texts(''), extradata: no }, has_allergies: { answer: 'c2-no_allergies' } };
  const changes = new Map([
    ['medications', [{}]],
    ['has_allergies', [{}]],
  ]);
  expect(withChanges(newest, here, changes)).toEqual(newest);
  const seen = { ...here, allergies: newest.allergies ?? {} };
  expect(withChanges(newest, seen, changes).has_allergies).toEqual(here.has_allergies);
});
