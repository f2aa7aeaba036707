import { mergeAnswers, mergeBackup } from './mergeAnswers';

type AnswersById = ReturnType<typeof mergeAnswers>;

const createAnswers = (values: Record<string, unknown>): AnswersById =>
  Object.fromEntries(Object.entries(values).map(([questionID, answer]) => [questionID, { answer }]));
const yesToAllergies = (...allergies: string[]) => createAnswers({ has_allergies: 'c1-yes_allergies', allergies });
const noToAllergies = (...allergies: string[]) => createAnswers({ has_allergies: 'c2-no_allergies', allergies });
const yesToMedications = (...medications: string[]) => ({
  medications: { answer: medications, extradata: { fieldMedications: 'id_option_yes' } },
});
const noToMedications = { medications: { answer: [''], extradata: { fieldMedications: 'id_option_no' } } };
const createFoodAnswers = (is_eating_solids: string, typical_food: string) =>
  createAnswers({ is_eating_solids, typical_food });

type TestCase = {
  title: string;
  lastKnownRemoteAnswers: AnswersById[];
  localAnswers: AnswersById;
  remoteAnswers: AnswersById;
  expectedAnswers: AnswersById;
};

it.each<TestCase>([
  {
    title: 'keeps the entries that each parent has added',
    lastKnownRemoteAnswers: [yesToAllergies('Milk')],
    localAnswers: yesToAllergies('Milk', 'Nuts'),
    remoteAnswers: yesToAllergies('Milk', 'Egg'),
    expectedAnswers: yesToAllergies('Milk', 'Nuts', 'Egg'),
  },
  {
    title: 'removes the entries that each parent has removed',
    lastKnownRemoteAnswers: [yesToAllergies('Milk', 'Egg', 'Nuts')],
    localAnswers: yesToAllergies('Egg', 'Nuts'),
    remoteAnswers: yesToAllergies('Milk', 'Egg'),
    expectedAnswers: yesToAllergies('Egg'),
  },
  {
    title: 'removes an entry that a failed save may have added',
    lastKnownRemoteAnswers: [createAnswers({}), yesToAllergies('Egg')],
    localAnswers: yesToAllergies(''),
    remoteAnswers: yesToAllergies('Egg'),
    expectedAnswers: yesToAllergies(''),
  },
  {
    title: 'restores the list after an accidental "No", but not the entries that were removed since',
    lastKnownRemoteAnswers: [yesToAllergies('Milk', 'Nuts'), noToAllergies('Milk', 'Nuts')],
    localAnswers: yesToAllergies('Milk'),
    remoteAnswers: noToAllergies('Milk', 'Nuts'),
    expectedAnswers: yesToAllergies('Milk'),
  },
  {
    title: 'keeps a new allergy although the other parent has answered "No"',
    lastKnownRemoteAnswers: [yesToAllergies('Milk')],
    localAnswers: yesToAllergies('Milk', 'Egg'),
    remoteAnswers: noToAllergies('Milk'),
    expectedAnswers: yesToAllergies('Egg'),
  },
  {
    title: 'keeps the other parent’s new allergy although this parent has answered "No"',
    lastKnownRemoteAnswers: [yesToAllergies('Milk')],
    localAnswers: noToAllergies('Milk'),
    remoteAnswers: yesToAllergies('Milk', 'Egg'),
    expectedAnswers: yesToAllergies('Egg'),
  },
  {
    title: 'keeps a "No" if the other parent has not changed the list',
    lastKnownRemoteAnswers: [yesToAllergies('Milk')],
    localAnswers: noToAllergies('Milk'),
    remoteAnswers: yesToAllergies('Milk'),
    expectedAnswers: noToAllergies('Milk'),
  },
  {
    title: 'keeps the other parent’s new medication although this parent has answered "No"',
    lastKnownRemoteAnswers: [createAnswers({})],
    localAnswers: noToMedications,
    remoteAnswers: yesToMedications('Iron'),
    expectedAnswers: yesToMedications('Iron'),
  },
  {
    title: 'changes the answer to "No" if no medication is left',
    lastKnownRemoteAnswers: [yesToMedications('Iron', 'Zinc')],
    localAnswers: yesToMedications('Iron'),
    remoteAnswers: noToMedications,
    expectedAnswers: { medications: { ...noToMedications.medications, answer: [] } },
  },
  {
    title: 'removes "None" if the other parent has a concern',
    lastKnownRemoteAnswers: [createAnswers({})],
    localAnswers: createAnswers({ feeding_concerns: ['c5-no_feeding_concerns'] }),
    remoteAnswers: createAnswers({ feeding_concerns: ['c1-latching'] }),
    expectedAnswers: createAnswers({ feeding_concerns: ['c1-latching'] }),
  },
  {
    title: 'keeps the lines of both parents in a text',
    lastKnownRemoteAnswers: [createAnswers({ specific_concerns: 'Rash' })],
    localAnswers: createAnswers({ specific_concerns: 'Rash on the arm' }),
    remoteAnswers: createAnswers({ specific_concerns: 'Rash\nSnores' }),
    expectedAnswers: createAnswers({ specific_concerns: 'Rash on the arm\nSnores' }),
  },
  {
    title: 'keeps a changed text although the other parent has answered "No"',
    lastKnownRemoteAnswers: [createFoodAnswers('c1-yes_solids', 'Rice')],
    localAnswers: createFoodAnswers('c1-yes_solids', 'Peanuts'),
    remoteAnswers: createFoodAnswers('c2-no_solids', 'Rice'),
    expectedAnswers: createFoodAnswers('c1-yes_solids', 'Peanuts'),
  },
  {
    title: 'uses the answer of the parent who has changed it, and this parent’s answer if both have changed it',
    lastKnownRemoteAnswers: [createAnswers({ highest_temp: 38 })],
    localAnswers: createAnswers({ highest_temp: 38, poop_frequency: 'c1-everyday', frequency_per_day: 6 }),
    remoteAnswers: createAnswers({ highest_temp: 39, poop_frequency: 'c4-rarely' }),
    expectedAnswers: createAnswers({ highest_temp: 39, poop_frequency: 'c1-everyday', frequency_per_day: 6 }),
  },
])('$title', ({ lastKnownRemoteAnswers, localAnswers, remoteAnswers, expectedAnswers }) => {
  expect(mergeAnswers({ lastKnownRemoteAnswers, localAnswers, remoteAnswers })).toEqual(expectedAnswers);
});

it('restores unsaved answers from the backup, unless the other parent has changed them since', () => {
  const baseAnswers = createAnswers({ highest_temp: 37, poop_frequency: 'c4-rarely', screen_time: 'c1-0_hours' });
  const localAnswers = createAnswers({
    highest_temp: 38,
    poop_frequency: 'c1-everyday',
    // This answer is equal to the screen time in `baseAnswers`, so the parent hasn't changed it.
    screen_time: 'c1-0_hours',
    eating_drinking: 'c1-yes',
    symptoms: ['c1-fever'],
  });
  const remoteAnswers = createAnswers({ highest_temp: 39, poop_frequency: 'c4-rarely', symptoms: ['c2-cough'] });
  expect(mergeBackup(remoteAnswers, { localAnswers, lastKnownRemoteAnswers: [baseAnswers] })).toEqual(
    createAnswers({
      highest_temp: 39,
      poop_frequency: 'c1-everyday',
      eating_drinking: 'c1-yes',
      symptoms: ['c1-fever', 'c2-cough'],
    }),
  );
});
