import type { FeatureFlags } from '../../src/core/flags/featureFlags.ts';
import { toISO } from '../clock.ts';
import { parseChanges } from '../requestBody.ts';
import { queueInsurer } from '../samples/insurerDoctors.ts';
import type { Sandbox } from '../sandbox.ts';
import { getPictureURL } from './directory/pictures.ts';
import { fileFeature } from './files/files.ts';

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

/**
 * Creates the feature flag with the title and the URLs of the video on Home. The sandbox must be running, because the
 * URLs contain its port.
 */
function createVideoFlag(sandbox: Sandbox): Pick<FeatureFlags, 'dodivede_featuredvideos'> {
  const { getSampleURL } = sandbox.getFeature(fileFeature);
  const mainVideo = {
    adid: 'sample-video',
    title: 'Measuring your blood pressure at home',
    author: 'Dr. Cristina Manalo',
    url: getSampleURL('measuring.mp4'),
    thumbnail: getSampleURL('cover.jpg'),
  };
  return { dodivede_featuredvideos: { mainVideo, videos: [] } };
}

/**
 * Creates the feature flag with the tiles for on-demand consultations. The sandbox must be running, because the URLs of
 * the pictures contain its port.
 */
export function createTilesFlag(sandbox: Sandbox): Pick<FeatureFlags, 'app_vxodconfig'> {
  const createTile = (id: string, title: string, picture: string, ...specializations: string[]) => ({
    id,
    title,
    odBookingID: `ondemandvideoconsult-${id}`,
    imageURL: getPictureURL(sandbox.getOrigin('files'), picture),
    specializations,
  });
  const ODSpecialties = [
    createTile('general', 'General Care', 'stethoscope', 'General Practice', 'Family Medicine'),
    createTile('eyes', 'Eye Care', 'eye', 'Ophthalmology'),
    createTile('internal', 'Internal Medicine', 'anatomical-heart', 'Internal Medicine'),
    createTile('pediatrics', 'Pediatrics', 'baby-default', 'Pediatrics'),
    createTile('dermatology', 'Dermatology', 'lotion-bottle', 'Dermatology'),
    createTile('psychiatry', 'Mental Health', 'person-in-lotus-position-default', 'Psychiatry'),
  ];
  return { app_vxodconfig: { ...allFeaturesOn.app_vxodconfig, ODSpecialties } };
}

/** Returns the flags for development and tests. All features are on. */
export const getDefaultFlags = (sandbox: Sandbox): FeatureFlags => ({
  ...allFeaturesOn,
  ...createVideoFlag(sandbox),
  ...createTilesFlag(sandbox),
});

/**
 * Adds the service that returns the feature flags. It only returns flags that a test or a developer has set. For all
 * other flags, the app uses its default values.
 */
export function flagFeature(sandbox: Sandbox) {
  const flagValues = new Map<string, unknown>();

  sandbox.host('flags').get('/api/features/:key', (context) => {
    const features = Object.fromEntries([...flagValues].map(([name, value]) => [name, { defaultValue: value }]));
    return context.json({ status: 200, features, dateUpdated: toISO(sandbox.clock.now()) });
  });
  sandbox.control.post(
    '/flags',
    'Sets feature flags, for example `{ "app_newhpcoupon": true }`. All others keep their value.',
    async (context) => {
      const newValues = await parseChanges(context, Object.keys(allFeaturesOn));
      for (const [name, value] of Object.entries(newValues)) flagValues.set(name, value);
      return context.json({});
    },
  );
  sandbox.control.delete('/flags', 'Removes all feature flags.', (context) => {
    flagValues.clear();
    return context.json({});
  });

  const { app_vxconfig } = allFeaturesOn;
  const orderButtonDesigns = ['', 'dirori_purple_1', 'dirori_purple_2'];
  sandbox.control.addSection('Feature flags (the app loads them when it starts)', () => [
    ...Object.entries(allFeaturesOn).map(([name, defaultValue]) => {
      const value = flagValues.get(name);
      const isOn = Boolean(value);
      const isSwitch = typeof defaultValue === 'boolean';
      const button = { label: isOn ? 'Switch off' : 'Switch on', postPath: '/flags', fixedFields: { [name]: !isOn } };
      return { text: `${name}: ${JSON.stringify(value) ?? 'not set'}`, buttons: isSwitch ? [button] : [] };
    }),
    {
      text: 'Design of the order button below a file',
      buttons: orderButtonDesigns.map((design) => ({
        label: design || 'Plain',
        postPath: '/flags',
        fixedFields: { app_ordernowbtn: design },
      })),
    },
    {
      text: 'The developers’ button',
      buttons: [
        { label: 'Show', postPath: '/flags', fixedFields: { app_vxconfig: { ...app_vxconfig, showSecButton: true } } },
        { label: 'Hide', postPath: '/flags', fixedFields: { app_vxconfig } },
      ],
    },
  ]);
}
