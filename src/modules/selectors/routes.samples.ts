import type { BadDay, BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';

import { Modifiers } from './items/modifiers';

export const samples: RouteSamples = {
  'Flow__Selectors/MediaChooser': () => ({}),
  'Flow__Selectors/CameraRoll': () => ({ idType: 'idfront' }),
  'Flow__Selectors/DateTimePicker': () => ({ __modifier: 'HomeService' }),
  'Flow__Selectors/TimePicker': () => ({}),
  'Flow__Selectors/ItemSelector': () => ({ dataType: 'CitiesAndProvinces' }),
};

const ofItems = (dataType: string): [string, BadDay] => [
  `ItemSelector/${dataType}`,
  { route: 'Flow__Selectors/ItemSelector', params: () => ({ dataType }) },
];

export const badDays: BadDays = {
  ...Object.fromEntries(Object.keys(Modifiers).map(ofItems)),
  'Flow__Selectors/MapLocation': {
    alsoSays: /^Philippines$/,
    params: () => ({ locationItem: { coordinates: { latitude: 14.635, longitude: 121.035 } } }),
  },
};
