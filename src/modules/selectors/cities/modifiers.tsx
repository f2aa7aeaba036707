import { Note } from '@/components/widgets/notes/Note';

import type { ItemSelectorSettingsFactory } from '../items/types';
import { CitiesAndProvinces } from './CitiesAndProvinces';
import { type City, capitalRegion, PhilippineCitiesAndMunicipalities } from './cities';
import { rankCities } from './rankCities';

type ListOptions = { cities: readonly City[]; showConfirmButton: boolean };

/**
 * The item selector is a screen with a list, and gets the rows and settings from a modifier. Returns the fields that
 * are the same in all modifiers for cities.
 */
const createCityList = ({ cities, showConfirmButton }: ListOptions) => ({
  defaultData: {
    data: cities,
    showConfirmButton,
    searchable: true,
    searchTargets: ['region', 'name', 'province'],
  },
  renderItem: CitiesAndProvinces,
  search: rankCities,
});

export const DefaultCityAndProvinces: ItemSelectorSettingsFactory<'CitiesAndProvinces', City> = () =>
  createCityList({ cities: PhilippineCitiesAndMunicipalities, showConfirmButton: true });

export const HomeServiceCityAndProvinces: ItemSelectorSettingsFactory<'HomeServiceCityAndProvinces', City> = () =>
  createCityList({ cities: PhilippineCitiesAndMunicipalities, showConfirmButton: true });

const UnavailableCitiesNote = () => <Note textString="Other cities are currently unavailable" />;

export const HPCityAndProvinces: ItemSelectorSettingsFactory<'HPCityAndProvinces', City> = () => {
  const cities = PhilippineCitiesAndMunicipalities.filter(({ region }) => region === capitalRegion);
  return {
    ...createCityList({ cities, showConfirmButton: false }),
    headerBottomComponent: UnavailableCitiesNote,
  };
};
