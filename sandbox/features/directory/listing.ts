import { hourMs, toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import { healthCampaigns, onDemandCampaigns, services, specialties } from '../../samples/directory/specialties.ts';
import { badges } from '../../samples/directory/words.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { insurers } from '../../samples/insurers.ts';
import { getPictureURL } from './pictures.ts';

/** A doctor, a clinic or a laboratory in the format of the doctor directory. */
export type Listing = ReturnType<typeof createListing>;

export const getSocietyName = (specialty: string) => `Society for ${specialty}`;

const campaignQuotes = [
  'Come early, and bring your questions: most things are easier to treat then.',
  'No worry is too small for a visit. I would rather hear it today than next year.',
  'What you tell me stays between us, so we can talk about anything.',
  'We make the plan together, at a pace that suits you and your family.',
  'I listen first. Half of what I need to know is in your own story.',
  'Bring someone you trust. Good care goes on at home.',
  'A check-up takes half an hour, and can spare you months of wondering.',
];

const getInsurerName = (insurerCode: string) => insurers.find(({ code }) => code === insurerCode)?.name ?? insurerCode;

/** The probability that a doctor takes on-demand consultations at the moment. */
const availabilityProbability = 0.4;

type ListingOptions = {
  now: number;
  filesOrigin: string;
  /** Whether the doctor takes on-demand consultations at the moment. By default, a random number decides. */
  isAvailable?: boolean;
};

export function createListing(doctor: Doctor, { now, filesOrigin, isAvailable }: ListingOptions) {
  // The directory returns the `sharedFields` unchanged. It omits the other fields, or returns them in another format.
  const { id, name, hmos, bookable, profiletag, mainspecialty: specialty, ...sharedFields } = doctor;
  const random = new SeededRandom(doctor.usertag);
  const hoursSinceLastSeen = random.pick([1, 5, 30, 100, 400]);
  const isRandomlyAvailable = random.next() < availabilityProbability && specialty in onDemandCampaigns;
  const hasSociety = specialties.some((knownSpecialty) => knownSpecialty.name === specialty);
  const badgeCount = bookable ? random.between(0, badges.length) : 0;
  const campaignIDs = Object.keys(healthCampaigns).filter((id) => healthCampaigns[id]?.includes(specialty));
  // An index beyond the end of the list means that the doctor has no quote. This applies to about half of the doctors.
  const pickQuote = () => campaignQuotes[random.between(0, 2 * campaignQuotes.length - 1)] ?? '';
  return {
    ...sharedFields,
    // The directory only fills `name` for providers such as clinics. The app builds the name of a doctor itself.
    name: doctor.provider ? name : '',
    clinics: doctor.clinics.map(({ closedInDays, ...clinic }) => ({
      ...clinic,
      hmos: clinic.hmos.map(getInsurerName),
      servicelocations: [clinic.city],
      ServiceAllArea: false,
    })),
    organization: hasSociety ? [...doctor.organization, getSocietyName(specialty)] : doctor.organization,
    serviceIds: services
      .filter(({ specializations }) => specializations.includes(specialty))
      .map((service) => String(service.id)),
    lastSeen: toISO(now - hoursSinceLastSeen * hourMs),
    badges: badges
      .slice(0, badgeCount)
      .map(({ picture, ...badge }) => ({ ...badge, icon: getPictureURL(filesOrigin, picture) })),
    vxBanners: campaignIDs.map((bannerId) => ({ bannerId, quote: pickQuote() })),
    onDemandSession: (isAvailable ?? isRandomlyAvailable) ? createOnDemandSession(doctor, now) : undefined,
  };
}

/**
 * Creates the session in which a doctor takes on-demand consultations, which are video consultations without an
 * appointment. Returns undefined if the doctor has no online clinic.
 */
function createOnDemandSession({ doctorid, clinics, mainspecialty }: Doctor, now: number) {
  const onlineClinic = clinics.find(({ virtual, visible }) => virtual && visible);
  if (!onlineClinic) return undefined;
  // On-demand patients pay the fee for new patients ("NewPx").
  const fee = {
    subtotal: onlineClinic.OnlineNewPxBookingFee,
    service_charge: onlineClinic.ServiceChargeOnlineNewPxBooking,
  };
  const campaignid = onDemandCampaigns[mainspecialty] ?? 'ondemandvideoconsult-general';
  return {
    // The doctor accepts bookings now.
    status: 1,
    expirydate: toISO(now + 2 * hourMs),
    clinicid: onlineClinic.clinicid,
    doctorid,
    // The app sends this token when the patient reserves the doctor.
    jwetoken: `reserve-${doctorid}`,
    campaigns: [{ campaignid, services: [{ serviceid: 'videoconsult', fees: [fee] }] }],
  };
}
