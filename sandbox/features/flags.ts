import type { FeatureFlags } from '../../src/core/flags/featureFlags.ts';
import { toISO } from '../clock.ts';
import { parseChanges } from '../requestBody.ts';
import { queueInsurer } from '../samples/insurerDoctors.ts';
import type { Sandbox } from '../sandbox.ts';
import { getPictureURL } from './directory/pictures.ts';
import { files } from './files/files.ts';

/** Every feature that has a flag. */
export const allFeaturesOn: FeatureFlags = {
  app_vxpharmacyv35: true,
  app_vxhpexpress: true,
  app_vxconfig: { fetchAccountOnForeground: true, showSecButton: false, allowBookingBypass: false },
  'refund-gc-issuance': true,
  dodivede_featuredvideos: { mainVideo: {}, videos: [] },
  app_ordernowbtn: '',
  app_newhpcoupon: true,
  app_vxodconfig: { ODBannerTagText: 'New', ODSpecialties: [], ODDoctorPreviewCount: 5, ODDoctorFetchLimit: 10 },
  app_vxhmodirect: { AvailableHMOList: [{ id: queueInsurer.code, label: queueInsurer.name }], DemoList: {} },
  app_vxbabybook: true,
  app_vxbabybook_AB: true,
};

/** The video on the home screen. Its addresses are known only once the sandbox listens. */
function featuredVideos(sandbox: Sandbox): Pick<FeatureFlags, 'dodivede_featuredvideos'> {
  const { sample } = sandbox.use(files);
  const mainVideo = {
    adid: 'sample-video',
    title: 'Measuring your blood pressure at home',
    author: 'Dr. Cristina Manalo',
    url: sample('measuring.mp4'),
    thumbnail: sample('cover.jpg'),
  };
  return { dodivede_featuredvideos: { mainVideo, videos: [] } };
}

/** The tiles of the doctors who are available now, whose pictures likewise have no address before. */
export function onDemandTiles(sandbox: Sandbox): Pick<FeatureFlags, 'app_vxodconfig'> {
  const tile = (id: string, title: string, picture: string, ...specializations: string[]) => ({
    id,
    title,
    odBookingID: `ondemandvideoconsult-${id}`,
    imageURL: getPictureURL(sandbox.origin('files'), picture),
    specializations,
  });
  const ODSpecialties = [
    tile('general', 'General Care', 'stethoscope', 'General Practice', 'Family Medicine'),
    tile('eyes', 'Eye Care', 'eye', 'Ophthalmology'),
    tile('internal', 'Internal Medicine', 'anatomical-heart', 'Internal Medicine'),
    tile('pediatrics', 'Pediatrics', 'baby-default', 'Pediatrics'),
    tile('dermatology', 'Dermatology', 'lotion-bottle', 'Dermatology'),
    tile('psychiatry', 'Mental Health', 'person-in-lotus-position-default', 'Psychiatry'),
  ];
  return { app_vxodconfig: { ...allFeaturesOn.app_vxodconfig, ODSpecialties } };
}

/** What whoever tries the app gets, and what tests start with. */
export const getDefaultFlags = (sandbox: Sandbox): FeatureFlags => ({
  ...allFeaturesOn,
  ...featuredVideos(sandbox),
  ...onDemandTiles(sandbox),
});

/** The flag service. It defines a flag once somebody has set it; until then the app keeps its own value. */
export function flags(sandbox: Sandbox) {
  const values = new Map<string, unknown>();

  sandbox.host('flags').get('/api/features/:key', (call) => {
    const features = Object.fromEntries([...values].map(([name, defaultValue]) => [name, { defaultValue }]));
    return call.json({ status: 200, features, dateUpdated: toISO(sandbox.clock.now()) });
  });
  sandbox.control.post('/flags', 'Sets flags, as in `{ "app_newhpcoupon": true }`; the others stay.', async (call) => {
    const given = await parseChanges(call, Object.keys(allFeaturesOn));
    for (const [name, value] of Object.entries(given)) values.set(name, value);
    return call.json({});
  });
  sandbox.control.delete('/flags', 'Forgets every flag.', (call) => {
    values.clear();
    return call.json({});
  });

  sandbox.control.section('Flags (the app reads them when it starts)', () => [
    ...Object.entries(allFeaturesOn).map(([name, on]) => {
      const isOn = Boolean(values.get(name));
      const button = { label: isOn ? 'Switch off' : 'Switch on', post: '/flags', body: { [name]: !isOn } };
      const text = `${name}: ${JSON.stringify(values.get(name)) ?? 'not set'}`;
      return { text, buttons: typeof on === 'boolean' ? [button] : [] };
    }),
    {
      text: 'The order button under a file',
      buttons: ['', 'dirori_purple_1', 'dirori_purple_2'].map((design) => ({
        label: design || 'Plain',
        post: '/flags',
        body: { app_ordernowbtn: design },
      })),
    },
    {
      text: 'The developers’ button',
      buttons: [
        {
          label: 'Show',
          post: '/flags',
          body: { app_vxconfig: { ...allFeaturesOn.app_vxconfig, showSecButton: true } },
        },
        { label: 'Hide', post: '/flags', body: { app_vxconfig: allFeaturesOn.app_vxconfig } },
      ],
    },
  ]);
}
