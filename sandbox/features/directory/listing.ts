import { hour, toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import { healthCampaigns, onDemandCampaigns, services, specialties } from '../../samples/directory/specialties.ts';
import { badges } from '../../samples/directory/words.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { insurers } from '../../samples/insurers.ts';
import { getPictureURL } from './pictures.ts';

export type Listing = ReturnType<typeof listingOf>;

export const societyOf = (specialty: string) => `Society for ${specialty}`;

/** Half of the doctors in a campaign say one of these. */
const quotes = [
  'Come early, and bring your questions: most things are easier to treat then.',
  'No worry is too small for a visit. I would rather hear it today than next year.',
  'What you tell me stays between us, so we can talk about anything.',
  'We make the plan together, at a pace that suits you and your family.',
  'I listen first. Half of what I need to know is in your own story.',
  'Bring someone you trust. Good care goes on at home.',
  'A check-up takes half an hour, and can spare you months of wondering.',
];

const cardName = (card: string) => insurers.find(({ code }) => code === card)?.name ?? card;

/** A doctor as the directory describes one; `isAvailable` overrules whether the doctor can be consulted at once. */
export function listingOf(doctor: Doctor, now: number, filesOrigin: string, isAvailable?: boolean) {
  const { id, name, hmos, bookable, profiletag, mainspecialty: specialty, ...shared } = doctor;
  const random = new SeededRandom(doctor.usertag);
  const hoursAway = random.pick([1, 5, 30, 100, 400]);
  const isUsuallyAvailable = random.next() < 0.4 && specialty in onDemandCampaigns;
  const society = specialties.some((known) => known.name === specialty) ? [societyOf(specialty)] : [];
  return {
    ...shared,
    // The app puts the title before the names of a person.
    name: doctor.provider ? name : '',
    clinics: doctor.clinics.map(({ awayIn, ...clinic }) => ({
      ...clinic,
      hmos: clinic.hmos.map(cardName),
      servicelocations: [clinic.city],
      ServiceAllArea: false,
    })),
    organization: [...doctor.organization, ...society],
    serviceIds: services.filter((one) => one.specializations.includes(specialty)).map((one) => String(one.id)),
    lastSeen: toISO(now - hoursAway * hour),
    badges: badges
      .slice(0, bookable ? random.between(0, badges.length) : 0)
      .map(({ picture, ...badge }) => ({ ...badge, icon: getPictureURL(filesOrigin, picture) })),
    vxBanners: Object.entries(healthCampaigns)
      .filter(([, taking]) => taking.includes(specialty))
      .map(([bannerId]) => ({
        bannerId,
        quote: quotes[random.between(0, 2 * quotes.length - 1)] ?? '',
      })),
    onDemandSession: (isAvailable ?? isUsuallyAvailable) ? sessionOf(doctor, now) : undefined,
  };
}

function sessionOf({ doctorid, clinics, mainspecialty }: Doctor, now: number) {
  const online = clinics.find(({ virtual, visible }) => virtual && visible);
  if (!online) return undefined;
  const fee = { subtotal: online.OnlineNewPxBookingFee, service_charge: online.ServiceChargeOnlineNewPxBooking };
  const campaignid = onDemandCampaigns[mainspecialty] ?? 'ondemandvideoconsult-general';
  return {
    status: 1,
    expirydate: toISO(now + 2 * hour),
    clinicid: online.clinicid,
    doctorid,
    jwetoken: `reserve-${doctorid}`,
    campaigns: [{ campaignid, services: [{ serviceid: 'videoconsult', fees: [fee] }] }],
  };
}
