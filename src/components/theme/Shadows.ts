/*
 * Picks one set of four named shadows for the running platform when the module loads. iOS gets the
 * `shadow...` properties, browsers get `boxShadow`, and other platforms such as Android fall back
 * to `default` with `elevation`. `topShadow` is the same object in each set.
 */
import { Platform, type ViewStyle } from 'react-native';

type Shadow = Pick<
  ViewStyle,
  'elevation' | 'boxShadow' | 'backgroundColor' | 'shadowColor' | 'shadowOffset' | 'shadowOpacity' | 'shadowRadius'
>;

const topShadow = { boxShadow: '0px -4px 8px rgba(0, 0, 0, 0.1)' };

type ShadowName = 'default' | 'topShadow' | 'noShadow' | 'listItem';

/**
 * The `Record` type requires each set to have all four names, so `listItem` is an empty style
 * where it has no shadow.
 */
export const Shadows: Record<ShadowName, Shadow> = Platform.select({
  ios: {
    default: {
      backgroundColor: '#FFFFFF',
      shadowColor: '#000',
      shadowOffset: { width: 4, height: 6 },
      shadowOpacity: 0.1,
      shadowRadius: 20,
    },
    topShadow,
    noShadow: { shadowColor: '#000', shadowOffset: { width: 0, height: 0 }, shadowOpacity: 0, shadowRadius: 0 },
    listItem: {
      backgroundColor: '#FFFFFF',
      shadowColor: '#000000',
      shadowOffset: { width: 0, height: 0 },
      shadowOpacity: 0.1,
      shadowRadius: 15,
    },
  },
  // Browsers don't support `elevation`. `boxShadow` gives the same look.
  web: {
    default: { boxShadow: '0px 1px 3px rgba(0, 0, 0, 0.2)' },
    topShadow,
    noShadow: { boxShadow: 'none' },
    listItem: {},
  },
  default: { default: { elevation: 1 }, topShadow, noShadow: { elevation: 0 }, listItem: {} },
});
