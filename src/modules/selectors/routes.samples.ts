import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__Selectors/MediaChooser': () => ({}),
  'Flow__Selectors/CameraRoll': () => ({ idType: 'idfront' }),
  'Flow__Selectors/DateTimePicker': () => ({ __modifier: 'HomeService' }),
  'Flow__Selectors/TimePicker': () => ({}),
  'Flow__Selectors/ItemSelector': () => ({ dataType: 'CitiesAndProvinces' }),
};
