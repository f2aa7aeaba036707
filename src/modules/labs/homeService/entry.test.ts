import { type Entry, entryOf } from './entry';

test.each<[string[], Partial<Entry>]>([
  [['dirazoruv_ecg'], { title: 'Home Service Lab Tests', showSteps: true, servicetype: {} }],
  [['fieldTest__labRequest', 'hp_generic'], { asksForType: true, showSteps: true, tests: { specificTest: false } }],
  [
    ['hp_imaging', 'hp_service_xray'],
    { title: 'X-Rays', showSteps: false, servicetype: { value: undefined, disabledTypes: {} } },
  ],
  [['hp_imaging', 'hp_service_ctscan'], { servicetype: { value: 'Walkin', disabledTypes: { HomeService: true } } }],
])('the way in %j shapes the form', (entryPoints, { servicetype = {}, ...shape }) => {
  const entry = entryOf(entryPoints);
  expect(entry).toMatchObject(shape);
  expect(entry.servicetype).toMatchObject(servicetype);
  expect(Boolean(entry.servicetype.disabledTypes?.HomeService)).toBe(entry.servicetype.value === 'Walkin');
});
