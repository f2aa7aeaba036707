import { fetchBasketLines } from '@test/basket';
import { installFakeClock } from '@test/clock';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { useCatalogSearch } from './useCatalogSearch';

const productsPath = '/api/medkit/profile';
beforeEach(() => signIn());

it('adds a catalogue product only once despite several presses, and adds a typed item by its name', async () => {
  const findAddButton = async (productName: string | RegExp) =>
    within(await screen.findByRole('group', { name: productName })).getByRole('button', { name: 'Add to basket' });
  openRoute('Pharmacy/CatalogSearch', { subcategory: 'Allergy' });
  await sandbox.addFault({ path: '/api/medicine/basket/item/', delay: 300 });
  await sandbox.addFault({ path: '/api/medicine/basket', delay: 800 });
  const addCetirizine = await findAddButton(/^Ginhawa Cetirizine Tablet/);
  await userEvent.dblClick(addCetirizine);
  await screen.findByText('Item added to basket successfully');
  await userEvent.click(addCetirizine);
  await screen.findByLabelText(/^Quantity of Ginhawa Cetirizine/);
  await userEvent.type(screen.getByLabelText('Search products'), 'Salabat ');
  await userEvent.click(await findAddButton('Salabat'));
  await screen.findByRole('button', { name: 'Basket, 2' });
  expect(await fetchBasketLines()).toEqual(['1 Cetirizine', '1 Salabat']);
});

describe('the list of products', () => {
  function renderSearch(searchTerm: string) {
    const clock = installFakeClock();
    const { result } = renderHook(() => useCatalogSearch({ searchTerm }));
    const typeText = async (text: string) => {
      act(() => result.current.changeText(text));
      await clock.advance(650);
    };
    const waitForProducts = (count: number) => waitFor(() => expect(result.current.products).toHaveLength(count));
    return { result, typeText, clock, waitForProducts };
  }

  it('still loads the next page if the patient types a space meanwhile', async () => {
    const { result, typeText, waitForProducts } = renderSearch('tablet');
    await waitForProducts(12);
    act(() => result.current.loadNextPage());
    await typeText('tablet ');
    await waitForProducts(24);
    expect(new Set(result.current.products.map(({ profileid }) => profileid)).size).toBe(24);
  });

  it('reports an error of the next page, and loads the same page when the patient retries', async () => {
    const { result, waitForProducts } = renderSearch('tablet');
    await waitForProducts(12);
    await sandbox.addFault({ path: productsPath, status: 500 });
    act(() => result.current.loadNextPage());
    await waitFor(() => expect(result.current.failedRequest).toBe('page'));
    act(() => result.current.loadNextPage());
    await waitForProducts(24);
    expect(result.current.failedRequest).toBeUndefined();
  });

  it('loads after an error when the patient retries', async () => {
    await sandbox.addFault({ path: productsPath, status: 500 });
    const { result, waitForProducts } = renderSearch('ginhawa loratadine');
    await waitFor(() => expect(result.current.isRefreshing).toBe(false));
    act(() => result.current.refresh());
    await waitForProducts(1);
  });

  it('ends with the typed name, even if the patient types before the first search', async () => {
    const { result, typeText, waitForProducts } = renderSearch('');
    await typeText('Salabat');
    await waitForProducts(1);
    expect(result.current.products).toEqual([{ name: 'Salabat' }]);
  });

  it('ignores the response to an earlier text', async () => {
    await sandbox.addFault({ path: productsPath, delay: 400 });
    const { result, typeText, clock, waitForProducts } = renderSearch('tablet');
    await clock.advance(650);
    await sandbox.getRequests(productsPath);
    await typeText('amlodipine');
    await waitFor(() => expect(result.current.products).not.toEqual([]));
    await sandbox.addFault({ path: productsPath, delay: 400 });
    await typeText('ginhawa loratadine');
    expect(result.current.products).toEqual([]);
    await waitForProducts(1);
    // This request is slower than the delayed search, so the response to the earlier search has arrived by then.
    await sandbox.addFault({ path: '/api/medicine/basket', delay: 600 });
    await fetchBasketLines();
    expect(result.current.products).toMatchObject([{ brandname: 'Ginhawa Loratadine' }]);
  });
});
