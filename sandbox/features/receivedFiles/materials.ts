/*
 * Lets a doctor share educational materials with a patient record and serves them to the accounts
 * that have claimed it. Sharing turns a library entry into a `SharedMaterial` with its own stored
 * files and adds it to one in-memory list. The app's endpoints, the chat messages and the socket
 * event are all built from that list's entries. Views that the app reports are collected
 * separately and can be read through the control endpoints.
 */
import type { Context } from 'hono';

import type { EducMaterial } from '@/modules/files/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import type { StoredFile } from '../files/FileStore.ts';
import { fileFeature } from '../files/files.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { socketFeature } from '../realtime/realtime.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';

/**
 * The educational materials that doctors can share. Each material has either sample files or a `text`. The keys in
 * `files` are the names that the app shows.
 */
const library = {
  bloodPressure: {
    materialid: 'bloodPressure',
    title: 'Living with high blood pressure',
    cover: 'cover.jpg',
    files: { 'Guide #1.pdf': 'guide.pdf', 'Less salt.jpg': 'meals.jpg', 'Measuring in 0:06.mp4': 'measuring.mp4' },
    text: '',
  },
  salt: {
    materialid: 'salt',
    title: 'Eating with less salt',
    cover: 'meals.jpg',
    files: {},
    text: `<p>Most of the salt that we eat is in sauces and in ready-made food.</p>
<ul><li>Season with calamansi, garlic and ginger in place of patis.</li>
<li>Keep dried fish and instant noodles for rare days.</li>
<li>Fill half of your plate with vegetables and fruit.</li></ul>`,
  },
  sensor: {
    // The app recognises the article about the glucose sensor by this id.
    materialid: '9e037ef8-de98-4939-82ec-6d7dce14d60b',
    title: 'Your glucose sensor',
    cover: 'cover.jpg',
    files: {},
    text: '<p>The sensor sits on the back of your upper arm for two weeks. Hold your phone to it for a reading.</p>',
  },
};

/**
 * Derived from the keys of `library`, so a new entry there is also accepted by the control
 * endpoint and gets a button.
 */
type MaterialName = keyof typeof library;
const materialNames = Object.keys(library) as MaterialName[];
/**
 * The cast is needed because `includes` on a `MaterialName[]` doesn't accept an arbitrary string.
 */
const isMaterialName = (name: string): name is MaterialName => (materialNames as string[]).includes(name);

type SharedMaterial = {
  msgid: string;
  materialid: string;
  title: string;
  text: string;
  /**
   * The record itself rather than its token, so that `getMaterialsOfCaller` sees accounts that
   * claim the record after the material was shared.
   */
  patientRecord: PatientRecord;
  dateshared: string;
  cover: StoredFile;
  /** The `text` as a PDF. Unused if the material has no `text`. */
  pdf: StoredFile;
  /**
   * Keyed by the name that the app shows: 'Less salt.jpg' leads to the stored copy of `meals.jpg`.
   * Empty for materials that consist of a `text`.
   */
  filesByName: Map<string, StoredFile>;
};

export function materialFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { fileStore, createSignedURL } = sandbox.getFeature(fileFeature);
  const sharedMaterials: SharedMaterial[] = [];

  // Stores the cover, the PDF and the files under the record's token and returns the material
  // without listing it; the caller has to push it. The default `msgid` is the name plus the token,
  // which is unique only while a record gets each material once, as with the samples.
  const createSharedMaterial = (
    patientRecord: PatientRecord,
    name: MaterialName,
    { msgid = `${name}${patientRecord.token}`, daysAgo = 0 } = {},
  ): SharedMaterial => {
    const { materialid, title, text, cover, files: sampleFiles } = library[name];
    const storeSample = (filename: string) => fileStore.addSample(filename, { token: patientRecord.token });
    return {
      msgid,
      materialid,
      title,
      text,
      patientRecord,
      dateshared: toISO(sandbox.clock.now() - daysAgo * dayMs),
      cover: storeSample(cover),
      pdf: storeSample('guide.pdf'),
      filesByName: new Map(
        Object.entries<string>(sampleFiles).map(([displayedName, filename]) => [displayedName, storeSample(filename)]),
      ),
    };
  };
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ own: ownRecord }) => {
    sharedMaterials.push(
      createSharedMaterial(ownRecord, 'bloodPressure', { daysAgo: 5 }),
      createSharedMaterial(ownRecord, 'salt', { daysAgo: 10 }),
    );
  });

  // The type follows from `text`: 'salt' has one and becomes 'custom', while 'bloodPressure' has
  // an empty one and becomes 'files'. The cover's URL is created anew for each response, and only
  // the names and media types of the files are listed; their URLs come from the endpoint for a
  // single file.
  const serializeMaterial = (material: SharedMaterial) => {
    const { msgid, materialid, title, dateshared, patientRecord, cover, filesByName, text } = material;
    return checkResponseType<EducMaterial>()({
      msgid,
      materialid,
      title,
      dateshared,
      token: patientRecord.token,
      author: `Dr. ${patientRecord.doctor.name}`,
      coverurl: createSignedURL(cover, 'expiry time'),
      pxmaterialtype: text ? 'custom' : 'files',
      files: [...filesByName].map(([key, { mimetype }]) => ({ key, mime: mimetype })),
    });
  };

  // Builds on `serializeMaterial`, so the message names the same files as the API. The message's
  // `uploadid` is the `msgid`, with which the app can request the material, and not the id of a
  // stored file.
  const createMessage = (material: SharedMaterial) => {
    const { msgid, materialid, title, files: fileDetails, token, dateshared } = serializeMaterial(material);
    return {
      uploadid: msgid,
      channelid: `visit${token}`,
      pagetype: 'educ',
      metadata: { title, materialid, files: fileDetails },
      msgid,
      token,
      sender: 'doctor',
      date: dateshared,
      received: dateshared,
    };
  };
  // The callback filters the list when it is called, so materials shared after the setup are
  // included.
  sandbox.getFeature(chatStoreFeature).addMessageSource((token) => {
    const materialsOfRecord = sharedMaterials.filter(({ patientRecord }) => patientRecord.token === token);
    return materialsOfRecord.map((material) => ({ ...createMessage(material), msgtype: 'educ' }));
  });

  sandbox.control.post(
    '/records/:token/materials',
    `The doctor shares an educational material. \`material\` is one of: ${materialNames.join(', ')}.`,
    async (context) => {
      const patientRecord = sandbox.getFeature(recordStoreFeature).find(context.req.param('token'));
      if (!patientRecord) throw httpError(404, 'There is no such record.');
      const { material: name } = await parseTexts(context, 'material');
      // Without this check, an unknown name would make `createSharedMaterial` fail while
      // destructuring `library[name]`. It also narrows the type of `name`.
      if (!isMaterialName(name)) throw httpError(400, `The material must be one of: ${materialNames.join(', ')}.`);
      // The doctor can share the same material several times, so the id needs a number.
      const msgid = `${name}${patientRecord.token}${sharedMaterials.length}`;
      // The number is the list's length before the push. With 2 materials in the list, sharing
      // 'salt' gives an id that ends in 2, and the next share ends in 3. This relies on entries
      // never being removed.
      const newMaterial = createSharedMaterial(patientRecord, name, { msgid });
      // The material must be in the list before the event is sent, because an app that reacts by
      // requesting it would otherwise get a 404.
      sharedMaterials.push(newMaterial);
      sandbox.getFeature(socketFeature).emitToRecord(patientRecord.token, 'sharedfile', createMessage(newMaterial));
      return context.json(createMessage(newMaterial));
    },
  );
  // Each button posts its library key as `material` to the endpoint above, which is the form that
  // `isMaterialName` accepts.
  sandbox.control.addSection('Educational materials', ({ own: { doctor, token } }) => [
    {
      text: `Dr. ${doctor.name} shares`,
      buttons: materialNames.map((name) => ({
        label: library[name].title,
        postPath: `/records/${token}/materials`,
        fixedFields: { material: name },
      })),
    },
  ]);

  // Goes by the account and not by one record, so the result combines the materials of every
  // record that the account has claimed.
  const getMaterialsOfCaller = (context: Context) => {
    const account = sessions.requireAccount(context);
    return sharedMaterials.filter(({ patientRecord }) => patientRecord.claimedBy.has(account.id));
  };
  // Searches only the caller's own materials, so an id that belongs to another account gives the
  // same 404 as an id that doesn't exist.
  const requireMaterial = (context: Context) => {
    const material = getMaterialsOfCaller(context).find(({ msgid }) => msgid === context.req.param('id'));
    if (!material) throw httpError(404, 'The account has no such material.');
    return material;
  };

  const api = sandbox.host('api').basePath('/api/pxmaterials');
  api.get('/', (context) => context.json({ pxmaterials: getMaterialsOfCaller(context).map(serializeMaterial) }));
  api.get('/:id', (context) => context.json(serializeMaterial(requireMaterial(context))));
  // For a material that consists of files, the text is empty and so is the page.
  api.get('/:id/view', (context) => context.html(requireMaterial(context).text));
  api.get('/:id/pdf', (context) => context.json({ url: createSignedURL(requireMaterial(context).pdf) }));
  // The key is the displayed name. Hono decodes it, so the app has to encode it in the path: the
  // '#' in 'Guide #1.pdf' must be sent as %23, or the rest would be taken for a fragment.
  api.get('/:id/files/:key', (context) => {
    const file = requireMaterial(context).filesByName.get(context.req.param('key'));
    if (!file) throw httpError(404, 'The material has no such file.');
    return context.json({ url: createSignedURL(file) });
  });

  // Shared by both stages; the `stage` field tells their views apart.
  const views: Record<string, string>[] = [];
  for (const stage of ['prod', 'dev'])
    sandbox.host('insight').post(`/${stage}/analytics`, async (context) => {
      const fields = await parseTexts(context, 'token', 'eduMaterialId', 'action');
      views.push({ stage, ...fields });
      return context.json({});
    });
  sandbox.control.get('/materials/views', 'Lists the views of educational materials.', (context) =>
    context.json(views),
  );
}
