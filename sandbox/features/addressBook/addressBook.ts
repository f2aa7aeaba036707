/*
 * Keeps each account's delivery and home visit addresses in memory, and serves them to the
 * signed-in patient. New and changed addresses both go through `updateAddress`, which keeps the
 * default flags unique within the account and sets the time of the change. Sample addresses are
 * added the same way as those from requests. Whether an address is confirmed is decided here,
 * never by the request.
 */
import type { Context } from 'hono';

import type { AddressEntry } from '@/modules/orders/addressBook/schemas';

import { toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Account } from '../accounts/AccountStore.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { geocodeSuggestion } from '../places/places.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { capitalRegion, geocodeCity } from './cities.ts';

/**
 * Two boolean fields of an address. They mark the default address for medicine deliveries, and the default address for
 * home visits of the laboratory.
 */
const defaultFlags = ['defaultPharmacy', 'defaultHomeservice'] as const;

const rejectedResponse = { result: -1 };

/** The addresses of an account for medicine deliveries and laboratory visits at home. */
export function addressBookFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const random = new SeededRandom('addresses');
  const addressesByAccount = new Map<string, AddressEntry[]>();
  // The empty list for an unknown account isn't stored in the map, so a caller that adds an
  // address must write the new list back.
  const getAddresses = (accountid: string) => addressesByAccount.get(accountid) ?? [];
  const findAddress = (accountid: string, id: unknown) => getAddresses(accountid).find(({ _id }) => _id === id);

  const updateAddress = (account: Account, address: AddressEntry, changes: Partial<AddressEntry>) => {
    // Only one address can be the default for each service.
    for (const defaultFlag of defaultFlags) {
      // A flag that is missing or false leaves the other addresses alone, so an account can end up
      // without a default. If "Office" is changed with `defaultPharmacy: true`, "Home" loses that
      // flag but keeps `defaultHomeservice`.
      if (!changes[defaultFlag]) continue;
      for (const otherAddress of getAddresses(account.id)) otherAddress[defaultFlag] = false;
    }
    // This must follow the loop, which also clears the flag on the address itself if it is already
    // in the list. Assigning the changes sets it again.
    return Object.assign(address, changes, { lastUpdated: toISO(sandbox.clock.now()) });
  };
  const addAddress = (account: Account, fields: Partial<AddressEntry>) => {
    // The fields are assigned over these starting values, so a sample address can set `confirmed`
    // to true. Requests can't, because `parseAddressFields` removes that field.
    const newAddress = updateAddress(account, { _id: random.createId(24), confirmed: false }, fields);
    addressesByAccount.set(account.id, [...getAddresses(account.id), newAddress]);
    return newAddress;
  };
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ account }) => {
    for (const fields of createSampleAddresses(account)) addAddress(account, fields);
  });

  const routes = sandbox.host('api').basePath('/api/addressbook');
  // Only searches the addresses of the signed-in account, so the id of another account's address
  // is treated like an unknown id.
  const findAddressInPath = (context: Context) =>
    findAddress(sessions.requireAccount(context).id, context.req.param('id'));
  /** Returns the address in the request, without the fields that only the back end is allowed to set. */
  async function parseAddressFields(context: Context): Promise<Partial<AddressEntry>> {
    const { _id, confirmed, lastUpdated, ...addressFields } = await parseBody(context);
    return addressFields;
  }

  routes.get('/', (context) =>
    context.json({ result: 1, addresses: getAddresses(sessions.requireAccount(context).id) }),
  );
  routes.post('/', async (context) => {
    const account = sessions.requireAccount(context);
    const fields = await parseAddressFields(context);
    if (!fields.address) return context.json(rejectedResponse);
    return context.json({ result: 1, ...addAddress(account, fields) });
  });
  routes.on(['PUT', 'DELETE'], '/', (context) => context.json({ message: 'This needs the id of an entry.' }, 405));
  routes.post('/geocode', async (context) => {
    sessions.requireAccount(context);
    const { address } = await parseTexts(context, 'address');
    // If no suggestion matches, the centre of the first city named in the text is used: "Unit 5,
    // Pasig" gives 14.5764, 121.0851. If no city matches either, the result is 0 and the JSON has
    // no `geocoderesult`.
    const geocoderesult = geocodeSuggestion(address) ?? geocodeCity(address);
    return context.json({ result: geocoderesult ? 1 : 0, geocoderesult });
  });
  routes.get('/:id', (context) => context.json(findAddressInPath(context) ?? rejectedResponse));
  routes.put('/:id', async (context) => {
    const address = findAddressInPath(context);
    if (!address) return context.json(rejectedResponse);
    const changes = await parseAddressFields(context);
    // A request without a pin keeps the old one, so changing only the landmark doesn't count as a
    // move. A pin of null isn't replaced by the default, so it counts as a move if the address had
    // coordinates.
    const { pin: newPin = address.pin } = changes;
    // Compare before `updateAddress` overwrites the old pin. Moving "Home" from latitude 14.6282
    // to 14.6290 makes it unconfirmed, but a new pin name with the same coordinates doesn't.
    const hasMoved = newPin?.lat !== address.pin?.lat || newPin?.lon !== address.pin?.lon;
    if (hasMoved) changes.confirmed = false;
    updateAddress(sessions.requireAccount(context), address, changes);
    return context.json({ result: 1 });
  });
  routes.delete('/:id', (context) => {
    const { id: accountid } = sessions.requireAccount(context);
    // With an unknown id this is undefined, so the filter keeps every address and the result is
    // -1.
    const deletedAddress = findAddressInPath(context);
    const remainingAddresses = getAddresses(accountid).filter((address) => address !== deletedAddress);
    addressesByAccount.set(accountid, remainingAddresses);
    return context.json({ result: deletedAddress ? 1 : -1 });
  });

  return { getAddresses, findAddress };
}

function createSampleAddresses({ firstname, lastname, mobilenumber }: Account): Partial<AddressEntry>[] {
  type Location = { city: AddressEntry['city']; lat: number; lon: number };
  const createAddress = (name: string, address: string, { city, lat, lon }: Location) => ({
    name,
    contactperson: `${firstname} ${lastname}`,
    mobilenumber,
    address,
    city,
    pin: { name: `${address}\n${city?.name}`, lat, lon },
    landmark: '',
  });
  const quezonCity = { name: 'Quezon City', id: '1381300000', region: capitalRegion };
  const makati = { name: 'City Of Makati', id: '1380300000', region: capitalRegion };
  const baguio = {
    name: 'City Of Baguio',
    id: '1430300000',
    region: 'Cordillera Administrative Region (CAR)',
    province: 'Benguet',
  };
  // Only the first address is confirmed and has the default flags. The others get `confirmed:
  // false` from `addAddress`.
  return [
    {
      ...createAddress('Home', '14 Sampaguita Street, Barangay Kamuning', {
        city: quezonCity,
        lat: 14.6282,
        lon: 121.037,
      }),
      landmark: 'Green gate beside the bakery',
      confirmed: true,
      defaultPharmacy: true,
      defaultHomeservice: true,
    },
    createAddress('Office', '12F Narra Tower, 120 Dela Rosa Street', { city: makati, lat: 14.5566, lon: 121.0177 }),
    // This address is outside the delivery area.
    createAddress('Lola’s house', '8 Pine Cone Road', { city: baguio, lat: 16.4108, lon: 120.6013 }),
  ];
}
