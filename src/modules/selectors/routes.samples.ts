/*
 * Provides sample params for opening selector screens in tests, and resilience cases: one for each
 * key of `Modifiers`, and one for the map.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCase, ResilienceCases } from '@test/resilience/ResilienceCase';

import { Modifiers } from './items/modifiers';

export const samples: RouteSamples = {
  'Flow__Selectors/MediaChooser': () => ({}),
  'Flow__Selectors/CameraRoll': () => ({ idType: 'idfront' }),
  'Flow__Selectors/DateTimePicker': () => ({ __modifier: 'HomeService' }),
  'Flow__Selectors/TimePicker': () => ({}),
  'Flow__Selectors/ItemSelector': () => ({ dataType: 'CitiesAndProvinces' }),
};

const createItemSelectorCase = (dataType: string): [caseName: string, ResilienceCase] => [
  `ItemSelector/${dataType}`,
  { route: 'Flow__Selectors/ItemSelector', params: () => ({ dataType }) },
];

export const resilienceCases: ResilienceCases = {
  ...Object.fromEntries(Object.keys(Modifiers).map(createItemSelectorCase)),
  'Flow__Selectors/MapLocation': {
    allowedTexts: /^Philippines$/,
    // Because the coordinates are given, `findLocation` returns without a request. Address and
    // city are then empty, so the note changes from "Philippines" to "Longitude: 121.035" and
    // "Latitude: 14.635".
    params: () => ({ locationItem: { coordinates: { latitude: 14.635, longitude: 121.035 } } }),
  },
};
