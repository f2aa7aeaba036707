import { weekdayOf } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import type { Listing } from './listing.ts';
import { isFoundIn } from './words.ts';

/** The values of each filter that a search names. */
export type Criteria = Record<string, string[] | undefined>;

type Clinic = Listing['clinics'][number];
type Hours = Clinic['schedule'][number];
type Tests<Of> = Record<string, (subject: Of, wanted: string) => boolean | undefined>;

const largestPage = 300;

export const namesOf = ({ name, firstname, middlename, lastname }: Listing) => [name, firstname, middlename, lastname];

const keywordsOf = (doctor: Listing) => [
  ...namesOf(doctor),
  ...doctor.professional.specialty,
  ...doctor.professional.subspecialty,
  ...doctor.clinics.filter(({ visible }) => visible).flatMap(({ name, city, hmos }) => [name, city, ...hmos]),
];

const isInCampaign = ({ onDemandSession }: Listing, id: string) =>
  onDemandSession?.campaigns.some(({ campaignid }) => campaignid === id);
const hasBanner = ({ vxBanners }: Listing, id: string) => vxBanners.some(({ bannerId }) => bannerId === id);

const ofDoctor: Tests<Listing> = {
  usertag: ({ usertag }, wanted) => usertag === wanted,
  userTagList: ({ usertag }, wanted) => usertag === wanted,
  groupusertag: ({ usertag, BookingRedirect }, wanted) => (BookingRedirect?.usertag ?? usertag) === wanted,
  name: (doctor, typed) => isFoundIn(typed, ...keywordsOf(doctor)),
  specializations: ({ professional }, wanted) => professional.specialty.includes(wanted),
  societies: ({ organization }, wanted) => organization.includes(wanted),
  serviceIds: ({ serviceIds }, wanted) => serviceIds.includes(wanted),
  gender: ({ gender, provider }, wanted) =>
    !provider && [gender, gender === '0' ? 'male' : 'female'].includes(wanted.toLowerCase()),
  OnDemandCampaignId: isInCampaign,
  bannerId: hasBanner,
  campaigns: (doctor, id) => isInCampaign(doctor, id) || hasBanner(doctor, id),
};

const ofClinic: Tests<Clinic> = {
  locations: ({ city }, wanted) => city === wanted,
  hospitals: ({ hospital }, wanted) => hospital === wanted,
  hmos: ({ hmos }, wanted) => hmos.includes(wanted),
  consultationtype: ({ virtual, onsite }, wanted) => (wanted === 'online' ? virtual : wanted === 'physical' && onsite),
  fee: (clinic, most) =>
    (clinic.virtual ? clinic.OnlineNewPxBookingFee : clinic.PhysicalNewPxBookingFee) <= Number(most),
};

const ofHours: Tests<Hours> = {
  dayofweek: ({ dayofweek }, wanted) => dayofweek === Number(wanted),
  date: ({ dayofweek }, day) => dayofweek === weekdayOf(day.slice(0, 10)),
  time: ({ starttime, endtime }, period) => {
    const [from, end] = [new Date(starttime).getUTCHours(), new Date(endtime).getUTCHours()];
    const to = endtime > starttime ? end : end + 24;
    return { morning: from < 12, noon: from < 18 && to > 12, evening: to > 18 }[period] === true;
  },
};

/** Every filter must hold, each by any one of its values. */
const passes = <Of>(tests: Tests<Of>, subject: Of, criteria: Criteria) =>
  Object.entries(tests).every(([key, test]) => criteria[key]?.some((wanted) => test(subject, wanted)) ?? true);

/** One page of the doctors who fit. Place, price and time must all hold at one and the same clinic. */
export function search(listings: Listing[], criteria: Criteria, isBlocked: (clinicid: string, day: string) => boolean) {
  const [day] = criteria.date ?? [];
  const asksForClinic = Object.keys({ ...ofClinic, ...ofHours }).some((key) => criteria[key]);
  const clinicFits = (clinic: Clinic) =>
    clinic.visible &&
    passes(ofClinic, clinic, criteria) &&
    clinic.schedule.some((hours) => passes(ofHours, hours, criteria)) &&
    !(day && isBlocked(clinic.clinicid, day.slice(0, 10)));

  const found = listings
    .filter((doctor) => passes(ofDoctor, doctor, criteria) && (!asksForClinic || doctor.clinics.some(clinicFits)))
    .map((doctor) => ({ doctor, score: scoreOf(doctor, criteria) }))
    .sort((a, b) => b.score - a.score);
  const offset = Math.max(0, Number(criteria.offset?.[0]) || 0);
  const limit = Math.min(largestPage, Math.max(1, Number(criteria.limit?.[0]) || 10));
  return {
    total: { relation: 'eq', value: found.length },
    max_score: found[0]?.score ?? null,
    hits: found
      .slice(offset, offset + limit)
      .map(({ doctor, score }) => ({ _id: `hit-${doctor.doctorid}`, _score: score, _source: doctor })),
  };
}

/** First those whose own name was typed, then all who take bookings; a seed shuffles the equals. */
function scoreOf(doctor: Listing, criteria: Criteria): number {
  const [typed, seed] = [criteria.name?.[0], criteria.seed?.[0]];
  const isNamed = typed && isFoundIn(typed, ...namesOf(doctor));
  const chance = seed ? new SeededRandom(seed + doctor.usertag).next() : 0;
  return (isNamed ? 4 : 0) + (doctor.PreventBooking === '1' ? 0 : 2) + chance;
}
