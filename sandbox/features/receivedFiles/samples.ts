/**
 * Describes the kinds of files that a doctor can share, and which of them the sample patients
 * start with. `shareFile` uses `sample` to store the file and `programme` to issue a coupon, and
 * the control page shows `label`. Other fields go into the shared file unchanged, so a field added
 * to a kind also reaches the app. The prescription kinds spread this object and differ only in
 * their label and programme.
 */
const prescription = { sample: 'prescription.pdf', pagetype: 'prescription' };

/** The sample files that doctors can share. */
export const fileKinds = {
  prescription: { label: 'Prescription', ...prescription },
  freeSample: { label: 'With a free sample', ...prescription, programme: 'freeSample' as const },
  weightCoupon: { label: 'With a programme’s coupon', ...prescription, programme: 'weight' as const },
  sensorInvite: { label: 'With an invitation', ...prescription, programme: 'sensor' as const },
  labRequest: { label: 'Lab request', sample: 'labRequest.pdf', pagetype: 'labtest' },
  partnerLabRequest: {
    label: 'With the partner laboratory’s coupon',
    sample: 'labRequest.pdf',
    pagetype: 'labtest',
    partnercode: 'variro',
    endorsementid: '48213',
  },
  certificate: { label: 'Certificate', sample: 'certificate.pdf', pagetype: 'medicalcertificate' },
  referral: {
    label: 'Referral',
    sample: 'referral.pdf',
    pagetype: 'pxreferralletter',
    metadata: { usertags: ['mtolenti'] },
  },
  photo: { label: 'Photo', sample: 'prescriptionPhoto.jpg', pagetype: 'image' },
  protected: { label: 'Protected PDF (03141986)', sample: 'protected.pdf', pagetype: 'attachment' },
  video: { label: 'Video', sample: 'measuring.mp4', pagetype: 'attachment' },
  mealPlan: { label: 'Text document', sample: 'mealPlan.docx', pagetype: 'customform', customform: 'Meal Plan' },
};

/**
 * Derived from the keys, so the entries in `sampleFiles` can't name a kind that doesn't exist.
 */
export type FileKind = keyof typeof fileKinds;

/**
 * `patient` is the key under which the family holds the record. `daysAgo` counts back from the
 * sandbox's clock: with 14 days of validity, 13 leaves a coupon one day.
 */
type SampleFile = { patient: 'own' | 'daughters'; kind: FileKind; daysAgo: number };

/**
 * The files that each sample patient has received. Coupons are valid for 14 days. The dates are chosen so that one
 * coupon is new, one expires soon, and one has expired.
 */
export const sampleFiles: SampleFile[] = [
  { patient: 'own', kind: 'freeSample', daysAgo: 1 },
  { patient: 'own', kind: 'prescription', daysAgo: 3 },
  { patient: 'own', kind: 'partnerLabRequest', daysAgo: 3 },
  { patient: 'own', kind: 'sensorInvite', daysAgo: 6 },
  { patient: 'own', kind: 'referral', daysAgo: 8 },
  { patient: 'own', kind: 'weightCoupon', daysAgo: 13 },
  { patient: 'own', kind: 'freeSample', daysAgo: 15 },
  { patient: 'own', kind: 'photo', daysAgo: 18 },
  { patient: 'own', kind: 'protected', daysAgo: 20 },
  { patient: 'own', kind: 'video', daysAgo: 22 },
  { patient: 'own', kind: 'mealPlan', daysAgo: 25 },
  { patient: 'daughters', kind: 'certificate', daysAgo: 12 },
];
