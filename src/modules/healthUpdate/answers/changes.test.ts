import { withChanges, withUnsaved } from './changes';

const answers = (values: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(values).map(([id, answer]) => [id, { answer }]));
const allergic = (...allergies: string[]) => answers({ has_allergies: 'c1-yes_allergies', allergies });
const notAllergic = (...allergies: string[]) => answers({ has_allergies: 'c2-no_allergies', allergies });
const taking = (...medications: string[]) => ({
  medications: { answer: medications, extradata: { fieldMedications: 'id_option_yes' } },
});
const takingNone = { medications: { answer: [''], extradata: { fieldMedications: 'id_option_no' } } };
const fed = (is_eating_solids: string, typical_food: string) => answers({ is_eating_solids, typical_food });

type Held = ReturnType<typeof withChanges>;

/** What the server has now, what stands here, and what is known to have stood there, the oldest first. */
it.each<[outcome: string, newest: Held, here: Held, known: Held[], expected: Held]>([
  [
    'adds what each has added',
    allergic('Milk', 'Egg'),
    allergic('Milk', 'Nuts'),
    [allergic('Milk')],
    allergic('Milk', 'Nuts', 'Egg'),
  ],
  [
    'takes out what each has taken out',
    allergic('Milk', 'Egg'),
    allergic('Egg', 'Nuts'),
    [allergic('Milk', 'Egg', 'Nuts')],
    allergic('Egg'),
  ],
  [
    'takes out what an earlier save may have added',
    allergic('Egg'),
    allergic(''),
    [answers({}), allergic('Egg')],
    allergic(''),
  ],
  [
    'keeps what a slip to "No" has hidden, but not what was taken out since',
    notAllergic('Milk', 'Nuts'),
    allergic('Milk'),
    [allergic('Milk', 'Nuts'), notAllergic('Milk', 'Nuts')],
    allergic('Milk'),
  ],
  [
    'lists an allergy though the other says "No" since',
    notAllergic('Milk'),
    allergic('Milk', 'Egg'),
    [allergic('Milk')],
    allergic('Egg'),
  ],
  [
    'lists an allergy that the "No" here didn’t know of',
    allergic('Milk', 'Egg'),
    notAllergic('Milk'),
    [allergic('Milk')],
    allergic('Egg'),
  ],
  ['keeps a "No" to what was known', allergic('Milk'), notAllergic('Milk'), [allergic('Milk')], notAllergic('Milk')],
  ['lists a medicine that the "No" here didn’t know of', taking('Iron'), takingNone, [answers({})], taking('Iron')],
  [
    'says "No" once nothing is left',
    takingNone,
    taking('Iron'),
    [taking('Iron', 'Zinc')],
    { ...takingNone, medications: { ...takingNone.medications, answer: [] } },
  ],
  [
    'drops "None" for a concern',
    answers({ feeding_concerns: ['c1-latching'] }),
    answers({ feeding_concerns: ['c5-no_feeding_concerns'] }),
    [answers({})],
    answers({ feeding_concerns: ['c1-latching'] }),
  ],
  [
    'keeps the words of both',
    answers({ specific_concerns: 'Rash\nSnores' }),
    answers({ specific_concerns: 'Rash on the arm' }),
    [answers({ specific_concerns: 'Rash' })],
    answers({ specific_concerns: 'Rash on the arm\nSnores' }),
  ],
  [
    'keeps the details that a "No" didn’t know of',
    fed('c2-no_solids', 'Rice'),
    fed('c1-yes_solids', 'Peanuts'),
    [fed('c1-yes_solids', 'Rice')],
    fed('c1-yes_solids', 'Peanuts'),
  ],
  [
    'takes a single value from whoever has changed it, and the later of two',
    answers({ highest_temp: 39, poop_frequency: 'c4-rarely' }),
    answers({ highest_temp: 38, poop_frequency: 'c1-everyday', frequency_per_day: 6 }),
    [answers({ highest_temp: 38 })],
    answers({ highest_temp: 39, poop_frequency: 'c1-everyday', frequency_per_day: 6 }),
  ],
])('%s', (_, newest, here, known, expected) => {
  expect(withChanges(newest, here, known)).toEqual(expected);
});

it('lays what is left from before over the newest answers, but not over what was answered since', () => {
  const known = [answers({ highest_temp: 37, poop_frequency: 'c4-rarely', screen_time: 'c1-0_hours' })];
  const here = answers({
    highest_temp: 38,
    poop_frequency: 'c1-everyday',
    screen_time: 'c1-0_hours',
    eating_drinking: 'c1-yes',
    symptoms: ['c1-fever'],
  });
  // The screen time was answered by the form alone.
  const newest = answers({ highest_temp: 39, poop_frequency: 'c4-rarely', symptoms: ['c2-cough'] });
  expect(withUnsaved(newest, { here, known })).toEqual(
    answers({
      highest_temp: 39,
      poop_frequency: 'c1-everyday',
      eating_drinking: 'c1-yes',
      symptoms: ['c1-fever', 'c2-cough'],
    }),
  );
});
