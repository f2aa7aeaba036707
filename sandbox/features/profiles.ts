import type { Context } from 'hono';

import type { ListedIdSet } from '@/modules/profiles/types';

import { SeededRandom } from '../random.ts';
import { parseBody, parseTexts } from '../requestBody.ts';
import { withKnownFields } from '../responseTypes.ts';
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { documents } from './files/documents.ts';
import { samplePatients } from './samplePatients/samplePatients.ts';

type Document = { itemtype: string; docid: string };
type IdSet = { _id: string; profileid: string; name: string; idtype: string; ids: Document[] };
type Profile = { accountid: string; profileid: string; tokens: string[]; idSets: IdSet[]; details: object };

const idTypes = ['sc', 'pwd'];

/** The people an account acts for, with their discount IDs. */
export function profiles(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { idsOf, pictureOf } = sandbox.use(documents);
  const random = new SeededRandom('profiles');
  let profiles: Profile[] = [];
  const refused = { result: 0 };

  const { id: sampleID, firstname, lastname } = sandbox.use(samplePatients).family.account;
  const own = random.id();
  const ids = idsOf(sampleID).map(({ docid }) => ({ itemtype: 'idfront', docid }));
  const mothers = { _id: random.id(), profileid: own, name: `Lourdes ${lastname}`, idtype: 'sc', ids };
  profiles.push({
    accountid: sampleID,
    profileid: own,
    tokens: [],
    idSets: [mothers],
    details: { firstname, lastname },
  });

  const theirs = (call: Context) => {
    const { id } = sessions.require(call);
    return profiles.filter(({ accountid }) => accountid === id);
  };
  const profileOf = (call: Context) => theirs(call).find(({ profileid }) => profileid === call.req.param('profile'));
  const setOf = (call: Context) => profileOf(call)?.idSets.find(({ _id }) => _id === call.req.param('set'));
  const shown = ({ profileid, tokens, details }: Profile) => ({ ...details, profileid, tokens });
  const withPictures = (call: Context) => (set: IdSet) => ({
    ...set,
    ids: set.ids.map((document) => ({ ...pictureOf(call, document.docid), ...document })),
  });

  const routes = sandbox.host('api').basePath('/api/profile/');
  routes.get('/', (call) => call.json({ result: 1, profiles: theirs(call).map(shown) }));
  routes.post('/create', async (call) => {
    const { id: accountid } = sessions.require(call);
    const { tokens, ...details } = await parseBody(call);
    const profileid = random.id();
    profiles.push({
      accountid,
      profileid,
      tokens: Array.isArray(tokens) ? tokens.map(String) : [],
      idSets: [],
      details,
    });
    return call.json({ result: 1, profileid });
  });
  routes.get('/idset', (call) =>
    call.json({ result: 1, idsets: theirs(call).flatMap(({ idSets }) => idSets.map(withPictures(call))) }),
  );

  routes.get('/:profile', (call) => {
    const profile = profileOf(call);
    return call.json(profile ? { result: 1, profile: shown(profile) } : refused);
  });
  routes.put('/:profile', async (call) => {
    const profile = profileOf(call);
    if (!profile) return call.json(refused);
    profile.details = { ...profile.details, ...(await parseBody(call)) };
    return call.json({ result: 1 });
  });
  routes.delete('/:profile', (call) => {
    const profile = profileOf(call);
    profiles = profiles.filter((known) => known !== profile);
    return call.json({ result: profile ? 1 : 0 });
  });
  routes.on(['POST', 'DELETE'], '/:profile/tokens/:token', (call) => {
    const profile = profileOf(call);
    const token = call.req.param('token');
    if (!profile) return call.json(refused);
    profile.tokens = profile.tokens.filter((known) => known !== token);
    if (call.req.method === 'POST') profile.tokens.push(token);
    return call.json({ result: 1 });
  });

  routes.get('/:profile/idset', (call) => {
    const profile = profileOf(call);
    return call.json(profile ? { result: 1, idsets: profile.idSets.map(withPictures(call)) } : refused);
  });
  routes.post('/:profile/idset', async (call) => {
    const profile = profileOf(call);
    const { name, idtype } = await parseTexts(call, 'name', 'idtype');
    if (!profile || !idTypes.includes(idtype)) return call.json(refused);
    const set: IdSet = { _id: random.id(), profileid: profile.profileid, name, idtype, ids: [] };
    profile.idSets.push(set);
    return call.json({ result: 1, ...withKnownFields<ListedIdSet>()(set) });
  });

  routes.get('/:profile/idset/:set', (call) => {
    const set = setOf(call);
    return call.json(set ? { result: 1, ...withPictures(call)(set) } : refused);
  });
  routes.put('/:profile/idset/:set', async (call) => {
    const set = setOf(call);
    const { name, idtype } = await parseTexts(call, 'name', 'idtype');
    if (!set || !idTypes.includes(idtype)) return call.json(refused);
    Object.assign(set, { name, idtype });
    return call.json({ result: 1 });
  });
  routes.delete('/:profile/idset/:set', (call) => {
    const profile = profileOf(call);
    const set = setOf(call);
    if (!profile || !set) return call.json(refused);
    profile.idSets = profile.idSets.filter((known) => known !== set);
    return call.json({ result: 1 });
  });

  /** Puts a document into a set in place of another of its kind. */
  const put = (call: Context, docid: string) => {
    const set = setOf(call);
    const itemtype = call.req.param('kind') ?? '';
    if (!set) return call.json(refused);
    set.ids = [...set.ids.filter((document) => document.itemtype !== itemtype), { itemtype, docid }];
    return call.json({ result: 1 });
  };
  routes.put('/:profile/idset/:set/:kind/:doc', (call) => put(call, call.req.param('doc')));
  routes.put('/:profile/idset/:set/:kind/:doc/replace/:new', (call) => put(call, call.req.param('new')));
  routes.delete('/:profile/idset/:set/:doc', (call) => {
    const set = setOf(call);
    if (!set) return call.json(refused);
    set.ids = set.ids.filter(({ docid }) => docid !== call.req.param('doc'));
    return call.json({ result: 1 });
  });

  return { profileOf };
}
