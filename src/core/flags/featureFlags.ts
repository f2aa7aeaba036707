/**
 * The names of the app's feature flags in the flag service. The app only loads the flags in this list, and the compiler
 * doesn't report a missing one.
 */
export const KnownFeatures = {
  app_vxpharmacyv35: 'app_vxpharmacyv35',
  app_vxhpexpress: 'app_vxhpexpress',
  app_vxconfig: 'app_vxconfig',
  app_refund_gc_issuance: 'refund-gc-issuance',
  app_featuredvideos: 'dodivede_featuredvideos',
  app_ordernowbtn: 'app_ordernowbtn',
  app_newhpcoupon: 'app_newhpcoupon',
  app_vxbabybook: 'app_vxbabybook',
  app_vxbabybook_AB: 'app_vxbabybook_AB',
  app_vxodconfig: 'app_vxodconfig',
  app_vxhmodirect: 'app_vxhmodirect',
} as const;

export type FeatureFlags = {
  app_vxpharmacyv35: boolean;
  app_vxhpexpress: boolean;
  app_vxconfig: { fetchAccountOnForeground: boolean; showSecButton: boolean; allowBookingBypass: boolean };
  'refund-gc-issuance': boolean;
  dodivede_featuredvideos: { mainVideo: FeaturedVideo; videos: FeaturedVideo[] };
  /**
   * The design of the button "Order Now" in the viewer for prescriptions and other files. Empty for the default design.
   */
  app_ordernowbtn: string;
  app_newhpcoupon: boolean;
  app_vxodconfig: {
    ODBannerTagText: string;
    ODSpecialties: unknown[];
    ODDoctorPreviewCount: number;
    ODDoctorFetchLimit: number;
  };
  app_vxhmodirect: {
    /**
     * If this list isn't empty, patients can sign in with a health card, and everyone sees "Medical Benefits" in the
     * tab "Account". The list doesn't decide which insurers they can choose.
     */
    AvailableHMOList: unknown[];
    /** Whether patients without a membership can try an insurer's queue in a demo, by partner code. */
    DemoList: Record<string, unknown>;
  };
  app_vxbabybook: boolean;
  app_vxbabybook_AB: boolean;
};

type FeaturedVideo = { url?: string } & Record<string, unknown>;

/**
 * The current flags, for code outside of components. The values below are the defaults. `FeatureFlagsProvider` updates
 * this object, so read a flag each time you need it.
 */
export const State_FeatureFlags: FeatureFlags = {
  app_vxpharmacyv35: false,
  app_vxhpexpress: false,
  app_vxconfig: { fetchAccountOnForeground: false, showSecButton: false, allowBookingBypass: false },
  'refund-gc-issuance': false,
  dodivede_featuredvideos: { mainVideo: {}, videos: [] },
  app_ordernowbtn: '',
  app_newhpcoupon: false,
  app_vxodconfig: { ODBannerTagText: '', ODSpecialties: [], ODDoctorPreviewCount: 5, ODDoctorFetchLimit: 10 },
  app_vxhmodirect: { AvailableHMOList: [], DemoList: {} },
  app_vxbabybook: false,
  app_vxbabybook_AB: false,
};

export const StorageKey = 'featureFlags';
