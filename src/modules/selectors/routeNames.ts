/*
 * Holds the route names of the selector screens and ties each name to the type of its params. Code
 * that opens a selector can import a name from here without loading the screens.
 */
import type { ItemSelectorParams } from './items/types';
import type { MapLocationParams } from './places/types';
import type { CameraRollParams, DateTimePickerParams, MediaChooserParams, TimePickerParams } from './types';

/**
 * `as const` keeps the literal types, which the computed keys of `RouteParams` need.
 */
export const ScreenNames = {
  MediaChooser: 'Flow__Selectors/MediaChooser',
  ItemSelector: 'Flow__Selectors/ItemSelector',
  TimePicker: 'Flow__Selectors/TimePicker',
  CameraRoll: 'Flow__Selectors/CameraRoll',
  MapLocation: 'Flow__Selectors/MapLocation',
  DateTimePicker: 'Flow__Selectors/DateTimePicker',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.MediaChooser]: MediaChooserParams;
    [ScreenNames.ItemSelector]: ItemSelectorParams;
    [ScreenNames.TimePicker]: TimePickerParams;
    [ScreenNames.CameraRoll]: CameraRollParams;
    [ScreenNames.MapLocation]: MapLocationParams;
    [ScreenNames.DateTimePicker]: DateTimePickerParams;
  }
}
