import { Note } from '@/components/widgets/notes/Note';

import type { ItemSelectorSettingsFactory } from '../items/types';
import { CitiesAndProvinces } from './CitiesAndProvinces';
import { type City, capitalRegion, PhilippineCitiesAndMunicipalities } from './cities';
import { rankCities } from './rankCities';

type CityOptions = { cities: readonly City[]; showConfirmButton: boolean };

/** Returns the settings with which the item selector, a screen with a list, shows cities. */
const createCitySelectorSettings = ({ cities, showConfirmButton }: CityOptions) => ({
  defaultData: {
    data: cities,
    showConfirmButton,
    searchable: true,
    searchTargets: ['region', 'name', 'province'],
  },
  renderItem: CitiesAndProvinces,
  search: rankCities,
});

const createAllCitiesSettings = () =>
  createCitySelectorSettings({ cities: PhilippineCitiesAndMunicipalities, showConfirmButton: true });

export const DefaultCityAndProvinces: ItemSelectorSettingsFactory<'CitiesAndProvinces', City> = createAllCitiesSettings;

export const HomeServiceCityAndProvinces: ItemSelectorSettingsFactory<'HomeServiceCityAndProvinces', City> =
  createAllCitiesSettings;

const UnavailableCitiesNote = () => <Note textString="Other cities are currently unavailable" />;

export const HPCityAndProvinces: ItemSelectorSettingsFactory<'HPCityAndProvinces', City> = () => {
  const cities = PhilippineCitiesAndMunicipalities.filter(({ region }) => region === capitalRegion);
  return {
    ...createCitySelectorSettings({ cities, showConfirmButton: false }),
    headerBottomComponent: UnavailableCitiesNote,
  };
};
