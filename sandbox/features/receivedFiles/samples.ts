const prescription = { sample: 'prescription.pdf', pagetype: 'prescription' };

/** What a doctor can share. */
export const kinds = {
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

export type Kind = keyof typeof kinds;

/** A coupon lasts for 14 days: one is new, one on its last day, one has lapsed. */
export const sampleFiles: [whose: 'own' | 'daughters', kind: Kind, daysAgo: number][] = [
  ['own', 'freeSample', 1],
  ['own', 'prescription', 3],
  ['own', 'partnerLabRequest', 3],
  ['own', 'sensorInvite', 6],
  ['own', 'referral', 8],
  ['own', 'weightCoupon', 13],
  ['own', 'freeSample', 15],
  ['own', 'photo', 18],
  ['own', 'protected', 20],
  ['own', 'video', 22],
  ['own', 'mealPlan', 25],
  ['daughters', 'certificate', 12],
];
