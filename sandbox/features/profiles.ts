/*
 * Keeps the profiles of the accounts in memory, with their record tokens and discount IDs, and
 * serves them under `/api/profile/`. A request first leads to its account, then to that account's
 * profiles, and from there to a single profile or ID set, so a profile of another account looks
 * the same as one that does not exist. Handlers change the found objects in place, while deleting
 * a profile replaces the list. The list starts with one sample profile, and other features can use
 * the same lookup through `findProfile`.
 */
import type { Context } from 'hono';

import type { ListedIDSet } from '@/modules/profiles/types';

import { SeededRandom } from '../random.ts';
import { parseBody, parseTexts } from '../requestBody.ts';
import { checkResponseType } from '../responseTypes.ts';
import type { Sandbox } from '../sandbox.ts';
import { accountFeature } from './accounts/accounts.ts';
import { documentFeature } from './files/documents.ts';
import { samplePatientFeature } from './samplePatients/samplePatients.ts';

/**
 * One side of a discount ID, which is an identity card that gives a discount. `itemtype` is the side, such as
 * "idfront". `docid` is the id of the uploaded picture.
 */
type IdSide = { itemtype: string; docid: string };
/** An identity card that gives a discount, for example to a senior citizen: its pictures, and the name on it. */
type IDSet = { _id: string; profileid: string; name: string; idtype: string; ids: IdSide[] };
/**
 * `accountid` is the owner and is not sent to the app. `details` holds whatever other fields the
 * app has sent, without a fixed shape.
 */
type Profile = {
  accountid: string;
  profileid: string;
  /** The tokens of the person's patient records. */
  tokens: string[];
  idSets: IDSet[];
  details: object;
};

/** The types of discount IDs: cards for senior citizens, and cards for persons with disability. */
const discountIDTypes = ['sc', 'pwd'];

/**
 * The handlers here report an unknown profile or set in the body, with the usual status 200, so a
 * caller has to read `result` and not the HTTP status.
 */
const succeeded = { result: 1 };
const failed = { result: 0 };

/**
 * Adds the endpoints for profiles. A profile is a person for whom an account can book consultations and place orders.
 */
export function profileFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { getDiscountIDs, getDiscountIDPicture } = sandbox.getFeature(documentFeature);
  const random = new SeededRandom('profiles');
  // Deleting assigns a new array, so code must read this variable each time and not hold on to an
  // earlier array.
  let storedProfiles: Profile[] = [];

  // The profile bears the account holder's name, while its ID set bears another first name with
  // the same last name. The profile id is created before the set, because the set refers to it.
  function addSampleProfile() {
    const { id: accountid, firstname, lastname } = sandbox.getFeature(samplePatientFeature).family.account;
    const profileid = random.createId();
    const ids = getDiscountIDs(accountid).map(({ docid }) => ({ itemtype: 'idfront', docid }));
    const mothersIdSet = { _id: random.createId(), profileid, name: `Lourdes ${lastname}`, idtype: 'sc', ids };
    storedProfiles.push({
      accountid,
      profileid,
      tokens: [],
      idSets: [mothersIdSet],
      details: { firstname, lastname },
    });
  }
  addSampleProfile();

  // The other lookups build on this filter. A handler that searched `storedProfiles` directly
  // would also reach the profiles of other accounts.
  const findOwnProfiles = (context: Context) => {
    const account = sessions.requireAccount(context);
    return storedProfiles.filter(({ accountid }) => accountid === account.id);
  };
  const findProfile = (context: Context) =>
    findOwnProfiles(context).find(({ profileid }) => profileid === context.req.param('profile'));
  // Works only in routes that name their parameters `:profile` and `:set`. An unknown profile and
  // an unknown set both give undefined.
  const findIdSet = (context: Context) =>
    findProfile(context)?.idSets.find(({ _id }) => _id === context.req.param('set'));

  // `details` is spread first, so a field called `profileid` or `tokens` that the app sent among
  // the details cannot hide the real one.
  const formatProfile = ({ profileid, tokens, details }: Profile) => ({ ...details, profileid, tokens });
  // The stored side is spread last, so its `itemtype` and `docid` win over fields of the same name
  // in the picture.
  const addPictures = (context: Context, idSet: IDSet) => ({
    ...idSet,
    ids: idSet.ids.map((idSide) => ({ ...getDiscountIDPicture(context, idSide.docid), ...idSide })),
  });

  const routes = sandbox.host('api').basePath('/api/profile/');
  routes.get('/', (context) => context.json({ ...succeeded, profiles: findOwnProfiles(context).map(formatProfile) }));
  routes.post('/create', async (context) => {
    const account = sessions.requireAccount(context);
    // The tokens are taken out of the body so that they are not stored a second time among the
    // details. Anything but an array counts as no tokens.
    const { tokens, ...details } = await parseBody(context);
    const profileid = random.createId();
    storedProfiles.push({
      accountid: account.id,
      profileid,
      tokens: Array.isArray(tokens) ? tokens.map(String) : [],
      idSets: [],
      details,
    });
    return context.json({ ...succeeded, profileid });
  });
  // Has to be registered before `/:profile`, because Hono tries handlers in the order of
  // registration and would otherwise take "idset" for a profile id.
  routes.get('/idset', (context) => {
    const idSets = findOwnProfiles(context).flatMap((profile) => profile.idSets);
    return context.json({ ...succeeded, idsets: idSets.map((idSet) => addPictures(context, idSet)) });
  });

  routes.get('/:profile', (context) => {
    const profile = findProfile(context);
    return context.json(profile ? { ...succeeded, profile: formatProfile(profile) } : failed);
  });
  routes.put('/:profile', async (context) => {
    const profile = findProfile(context);
    if (!profile) return context.json(failed);
    const changes = await parseBody(context);
    // A shallow merge: fields that the request leaves out keep their values, while a nested object
    // is replaced as a whole.
    profile.details = { ...profile.details, ...changes };
    return context.json(succeeded);
  });
  routes.delete('/:profile', (context) => {
    const deletedProfile = findProfile(context);
    // If nothing was found, `deletedProfile` is undefined, which equals no stored profile, so the
    // list keeps its content. The ID sets of a deleted profile go with it.
    storedProfiles = storedProfiles.filter((profile) => profile !== deletedProfile);
    return context.json(deletedProfile ? succeeded : failed);
  });

  routes.on(['POST', 'DELETE'], '/:profile/tokens/:token', (context) => {
    const profile = findProfile(context);
    const recordToken = context.req.param('token');
    if (!profile) return context.json(failed);
    // The token is removed in both cases, and POST then appends it. Posting "a" to ["a", "b"]
    // gives ["b", "a"], so a token never appears twice after a repeated request. Deleting an
    // absent token also succeeds.
    const otherTokens = profile.tokens.filter((token) => token !== recordToken);
    profile.tokens = context.req.method === 'POST' ? [...otherTokens, recordToken] : otherTokens;
    return context.json(succeeded);
  });

  routes.get('/:profile/idset', (context) => {
    const profile = findProfile(context);
    if (!profile) return context.json(failed);
    return context.json({ ...succeeded, idsets: profile.idSets.map((idSet) => addPictures(context, idSet)) });
  });
  routes.post('/:profile/idset', async (context) => {
    const profile = findProfile(context);
    const { name, idtype } = await parseTexts(context, 'name', 'idtype');
    if (!profile || !discountIDTypes.includes(idtype)) return context.json(failed);
    // A new set has no pictures; they are added later, one side at a time, by the PUT routes
    // below.
    const idSet: IDSet = { _id: random.createId(), profileid: profile.profileid, name, idtype, ids: [] };
    profile.idSets.push(idSet);
    // The response contains the new `_id`, by which later requests address the set.
    return context.json({ ...succeeded, ...checkResponseType<ListedIDSet>()(idSet) });
  });

  routes.get('/:profile/idset/:set', (context) => {
    const idSet = findIdSet(context);
    return context.json(idSet ? { ...succeeded, ...addPictures(context, idSet) } : failed);
  });
  routes.put('/:profile/idset/:set', async (context) => {
    const idSet = findIdSet(context);
    const { name, idtype } = await parseTexts(context, 'name', 'idtype');
    if (!idSet || !discountIDTypes.includes(idtype)) return context.json(failed);
    // Changes the stored object itself, so the set keeps its `_id`, its pictures and its place in
    // the profile.
    Object.assign(idSet, { name, idtype });
    return context.json(succeeded);
  });
  routes.delete('/:profile/idset/:set', (context) => {
    // The profile is needed besides the set, because the shortened list is assigned to it.
    const profile = findProfile(context);
    const deletedIdSet = findIdSet(context);
    if (!profile || !deletedIdSet) return context.json(failed);
    profile.idSets = profile.idSets.filter((idSet) => idSet !== deletedIdSet);
    return context.json(succeeded);
  });

  // A set holds at most one picture of a kind saved here. If "idfront" has picture d1, saving d3
  // as "idfront" drops d1 and appends d3, and sides of other kinds stay.
  const saveIdSide = (context: Context, docid: string) => {
    const idSet = findIdSet(context);
    const itemtype = context.req.param('kind') ?? '';
    if (!idSet) return context.json(failed);
    const otherSides = idSet.ids.filter((idSide) => idSide.itemtype !== itemtype);
    idSet.ids = [...otherSides, { itemtype, docid }];
    return context.json(succeeded);
  };
  routes.put('/:profile/idset/:set/:kind/:doc', (context) => saveIdSide(context, context.req.param('doc')));
  // The kind alone decides which picture gives way, so `:doc` is not read; only the new id is
  // stored.
  routes.put('/:profile/idset/:set/:kind/:doc/replace/:new', (context) =>
    saveIdSide(context, context.req.param('new')),
  );
  routes.delete('/:profile/idset/:set/:doc', (context) => {
    const idSet = findIdSet(context);
    if (!idSet) return context.json(failed);
    // Here the side is chosen by its picture and not by its kind. An id that the set does not
    // contain changes nothing and still counts as success.
    idSet.ids = idSet.ids.filter(({ docid }) => docid !== context.req.param('doc'));
    return context.json(succeeded);
  });

  // Callers must pass the context of a route with a `:profile` parameter, and they get undefined
  // if the account has no such profile.
  return { findProfile };
}
