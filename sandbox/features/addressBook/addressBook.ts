import type { Context } from 'hono';

import type { AddressEntry } from '@/modules/orders/addressBook/schemas';

import { toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Account } from '../accounts/AccountBook.ts';
import { accounts } from '../accounts/accounts.ts';
import { geocodeSuggestion } from '../places/places.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { capitalRegion, geocode } from './places.ts';

const defaults = ['defaultPharmacy', 'defaultHomeservice'] as const;

/** The places to which an account has medicines brought and the laboratory come. */
export function addressBook(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const random = new SeededRandom('addresses');
  const books = new Map<string, AddressEntry[]>();
  const of = (accountid: string) => books.get(accountid) ?? [];
  const find = (accountid: string, id: unknown) => of(accountid).find(({ _id }) => _id === id);

  /** Each service has one default at most. */
  const write = ({ id }: Account, entry: AddressEntry, changes: Partial<AddressEntry>) => {
    for (const flag of defaults) if (changes[flag]) for (const other of of(id)) other[flag] = false;
    return Object.assign(entry, changes, { lastUpdated: toISO(sandbox.clock.now()) });
  };
  const add = (account: Account, fields: Partial<AddressEntry>) => {
    const entry = write(account, { _id: random.id(24), confirmed: false }, fields);
    books.set(account.id, [...of(account.id), entry]);
    return entry;
  };
  sandbox.use(samplePatients).fill(({ account }) => {
    for (const fields of samplesFor(account)) add(account, fields);
  });

  const routes = sandbox.host('api').basePath('/api/addressbook');
  const entryIn = (call: Context) => find(sessions.require(call).id, call.req.param('id'));
  /** An account writes whatever an entry has, but for what the back end notes itself. */
  async function changesIn(call: Context): Promise<Partial<AddressEntry>> {
    const { _id, confirmed, lastUpdated, ...changes } = await parseBody(call);
    return changes;
  }

  routes.get('/', (call) => call.json({ result: 1, addresses: books.get(sessions.require(call).id) ?? [] }));
  routes.post('/', async (call) => {
    const account = sessions.require(call);
    const fields = await changesIn(call);
    return call.json(fields.address ? { result: 1, ...add(account, fields) } : { result: -1 });
  });
  routes.on(['PUT', 'DELETE'], '/', (call) => call.json({ message: 'This needs the id of an entry.' }, 405));
  routes.post('/geocode', async (call) => {
    sessions.require(call);
    const { address } = await parseTexts(call, 'address');
    const geocoderesult = geocodeSuggestion(address) ?? geocode(address);
    return call.json({ result: geocoderesult ? 1 : 0, geocoderesult });
  });
  routes.get('/:id', (call) => call.json(entryIn(call) ?? { result: -1 }));
  routes.put('/:id', async (call) => {
    const entry = entryIn(call);
    if (!entry) return call.json({ result: -1 });
    const changes = await changesIn(call);
    const { pin = entry.pin } = changes;
    const hasMoved = pin?.lat !== entry.pin?.lat || pin?.lon !== entry.pin?.lon;
    if (hasMoved) changes.confirmed = false;
    write(sessions.require(call), entry, changes);
    return call.json({ result: 1 });
  });
  routes.delete('/:id', (call) => {
    const { id } = sessions.require(call);
    const entry = entryIn(call);
    const others = of(id).filter((known) => known !== entry);
    books.set(id, others);
    return call.json({ result: entry ? 1 : -1 });
  });

  return { of, find };
}

function samplesFor({ firstname, lastname, mobilenumber }: Account): Partial<AddressEntry>[] {
  const place = (name: string, address: string, city: AddressEntry['city'], lat: number, lon: number) => {
    const pin = { name: `${address}\n${city?.name}`, lat, lon };
    return { name, contactperson: `${firstname} ${lastname}`, mobilenumber, address, city, pin, landmark: '' };
  };
  const inCapital = (name: string, id: string) => ({ name, id, region: capitalRegion });
  const baguio = {
    name: 'City Of Baguio',
    id: '1430300000',
    region: 'Cordillera Administrative Region (CAR)',
    province: 'Benguet',
  };
  return [
    {
      ...place(
        'Home',
        '14 Sampaguita Street, Barangay Kamuning',
        inCapital('Quezon City', '1381300000'),
        14.6282,
        121.037,
      ),
      landmark: 'Green gate beside the bakery',
      confirmed: true,
      defaultPharmacy: true,
      defaultHomeservice: true,
    },
    place(
      'Office',
      '12F Narra Tower, 120 Dela Rosa Street',
      inCapital('City Of Makati', '1380300000'),
      14.5566,
      121.0177,
    ),
    // Nobody delivers there.
    place('Lola’s house', '8 Pine Cone Road', baguio, 16.4108, 120.6013),
  ];
}
