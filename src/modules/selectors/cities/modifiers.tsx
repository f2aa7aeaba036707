import { Note } from '@/components/widgets/notes/Note';

import type { ItemModifier } from '../items/types';
import { CitiesAndProvinces } from './CitiesAndProvinces';
import { type City, capitalRegion, PhilippineCitiesAndMunicipalities } from './cities';
import { rankCities } from './rankCities';

const listOf = (data: readonly City[], showConfirmButton: boolean) => ({
  defaultData: { data, showConfirmButton, searchable: true, searchTargets: ['region', 'name', 'province'] },
  renderItem: CitiesAndProvinces,
  search: rankCities,
});

export const DefaultCityAndProvinces: ItemModifier<'CitiesAndProvinces', City> = () =>
  listOf(PhilippineCitiesAndMunicipalities, true);

export const HomeServiceCityAndProvinces: ItemModifier<'HomeServiceCityAndProvinces', City> = () =>
  listOf(PhilippineCitiesAndMunicipalities, true);

const HPHeader = () => <Note textString="Other cities are currently unavailable" />;

export const HPCityAndProvinces: ItemModifier<'HPCityAndProvinces', City> = () => {
  const cities = PhilippineCitiesAndMunicipalities.filter(({ region }) => region === capitalRegion);
  return { ...listOf(cities, false), headerBottomComponent: HPHeader };
};
