import { type EntryPointSettings, getEntryPointSettings } from './entryPointSettings';

test.each<[string[], Partial<EntryPointSettings>]>([
  [['dirazoruv_ecg'], { title: 'Home Service Lab Tests', showSteps: true, servicetype: {} }],
  [
    ['fieldTest__labRequest', 'hp_generic'],
    { hasServiceTypePage: true, showSteps: true, testRule: { specificTest: false } },
  ],
  [
    ['hp_imaging', 'hp_service_xray'],
    { title: 'X-Rays', showSteps: false, servicetype: { value: undefined, disabledTypes: {} } },
  ],
  [['hp_imaging', 'hp_service_ctscan'], { servicetype: { value: 'Walkin', disabledTypes: { HomeService: true } } }],
])('returns the settings for the entry points %j', (entryPoints, { servicetype = {}, ...otherSettings }) => {
  const settings = getEntryPointSettings(entryPoints);
  expect(settings).toMatchObject(otherSettings);
  expect(settings.servicetype).toMatchObject(servicetype);
  const isHomeVisitDisabled = Boolean(settings.servicetype.disabledTypes?.HomeService);
  expect(isHomeVisitDisabled).toBe(settings.servicetype.value === 'Walkin');
});
