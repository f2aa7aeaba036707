import { fetchBasketLines } from '@test/basket';
import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { useCatalogSearch } from './useCatalogSearch';

const path = '/api/medkit/profile';
beforeEach(() => signIn());

it('adds a product of a shelf once, however often it is pressed until its line is there, and a typed one by its name', async () => {
  const add = async (name: string | RegExp) =>
    within(await screen.findByRole('group', { name })).getByRole('button', { name: 'Add to basket' });
  openRoute('Pharmacy/CatalogSearch', { subcategory: 'Allergy' });
  await control.fault({ path: '/api/medicine/basket/item/', delay: 300 });
  await control.fault({ path: '/api/medicine/basket', delay: 800 });
  const cetirizine = await add(/^Ginhawa Cetirizine Tablet/);
  await userEvent.dblClick(cetirizine);
  await screen.findByText('Item added to basket successfully');
  await userEvent.click(cetirizine);
  await screen.findByLabelText(/^Quantity of Ginhawa Cetirizine/);
  await userEvent.type(screen.getByLabelText('Search products'), 'Salabat ');
  await userEvent.click(await add('Salabat'));
  await screen.findByRole('button', { name: 'Basket, 2' });
  expect(await fetchBasketLines()).toEqual(['1 Cetirizine', '1 Salabat']);
});

describe('the results', () => {
  function search(searchTerm: string) {
    const clock = installFakeClock();
    const { result } = renderHook(() => useCatalogSearch({ searchTerm }));
    const type = async (text: string) => {
      act(() => result.current.type(text));
      await clock.advance(650);
    };
    return {
      result,
      type,
      clock,
      holds: (count: number) => waitFor(() => expect(result.current.products).toHaveLength(count)),
    };
  }

  it('go on page by page after a blank was typed', async () => {
    const { result, type, holds } = search('tablet');
    await holds(12);
    act(() => result.current.nextPage());
    await type('tablet ');
    await holds(24);
    expect(new Set(result.current.products.map(({ profileid }) => profileid)).size).toBe(24);
  });

  it('tell of a page that failed, and go on with that page', async () => {
    const { result, holds } = search('tablet');
    await holds(12);
    await control.fault({ path, status: 500 });
    act(() => result.current.nextPage());
    await waitFor(() => expect(result.current.failed).toBe('page'));
    act(() => result.current.nextPage());
    await holds(24);
    expect(result.current.failed).toBeUndefined();
  });

  it('are asked for again after a failure', async () => {
    await control.fault({ path, status: 500 });
    const { result, holds } = search('ginhawa loratadine');
    await waitFor(() => expect(result.current.isRefreshing).toBe(false));
    act(() => result.current.refresh());
    await holds(1);
  });

  it('end with what was typed itself, also before the screen has searched for anything', async () => {
    const { result, type, holds } = search('');
    await type('Salabat');
    await holds(1);
    expect(result.current.products).toEqual([{ name: 'Salabat' }]);
  });

  it('belong to the newest text', async () => {
    await control.fault({ path, delay: 400 });
    const { result, type, clock, holds } = search('tablet');
    await clock.advance(650);
    await control.calls(path);
    await type('amlodipine');
    await waitFor(() => expect(result.current.products).not.toEqual([]));
    await control.fault({ path, delay: 400 });
    await type('ginhawa loratadine');
    expect(result.current.products).toEqual([]);
    await holds(1);
    // Slower than the first, so that one has come by then.
    await control.fault({ path: '/api/medicine/basket', delay: 600 });
    await fetchBasketLines();
    expect(result.current.products).toMatchObject([{ brandname: 'Ginhawa Loratadine' }]);
  });
});
