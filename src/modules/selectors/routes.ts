/*
 * Registers the selector screens as routes in the `signedIn` group. A screen's module is loaded by
 * `require` when `getComponent` is called, not when this list is imported.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const selectorRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.MediaChooser,
      getComponent: () => require('@/modules/files/picking/MediaChooser').MediaChooser,
    },
    {
      name: ScreenNames.CameraRoll,
      getComponent: () => require('@/modules/files/picking/CameraRollPicker').CameraRollPicker,
    },
    { name: ScreenNames.DateTimePicker, getComponent: () => require('./date/DateTimePicker').Screen__DateTimePicker },
    { name: ScreenNames.TimePicker, getComponent: () => require('./time/TimePicker').TimePicker },
    {
      name: ScreenNames.ItemSelector,
      getComponent: () => require('./items/ItemSelector').ItemSelector,
      // Lists with different `dataType` values count as separate screens, so opening another list
      // doesn't reuse the open one with its state.
      getId: ({ params }) => params?.dataType,
    },
    { name: ScreenNames.MapLocation, getComponent: () => require('./map/MapLocation').MapLocation },
  ],
};
