import { getWeekday } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import type { Listing } from './listing.ts';
import { matchesSearch } from './textSearch.ts';

/** The filters, sort order and page of a search. Each filter can have several values. */
export type SearchCriteria = Record<string, string[] | undefined>;

type Clinic = Listing['clinics'][number];
type OpeningHours = Clinic['schedule'][number];
/**
 * Functions by filter name. Each function checks whether a candidate, such as a doctor or a clinic, matches one value
 * of the filter.
 */
type Filters<Candidate> = Record<string, (candidate: Candidate, value: string) => boolean | undefined>;

const defaultPageSize = 10;
const maxPageSize = 300;

/** Returns all names of a doctor, or the name of a provider such as a laboratory. */
export const getNames = ({ name, firstname, middlename, lastname }: Listing) => [name, firstname, middlename, lastname];

function getSearchTexts(doctor: Listing): string[] {
  const { specialty, subspecialty } = doctor.professional;
  const visibleClinics = doctor.clinics.filter(({ visible }) => visible);
  const clinicTexts = visibleClinics.flatMap(({ name, city, hmos }) => [name, city, ...hmos]);
  return [...getNames(doctor), ...specialty, ...subspecialty, ...clinicTexts];
}

/** An on-demand campaign is a group of doctors who offer video consultations without an appointment. */
const isInOnDemandCampaign = ({ onDemandSession }: Listing, campaignID: string) =>
  onDemandSession?.campaigns.some(({ campaignid }) => campaignid === campaignID);
/** `vxBanners` contains the ids of the health campaigns in which a doctor takes part. */
const isInHealthCampaign = ({ vxBanners }: Listing, campaignID: string) =>
  vxBanners.some(({ bannerId }) => bannerId === campaignID);

/** A usertag is the unique name of a doctor or clinic in URLs. */
const hasUsertag = (doctor: Listing, usertag: string) => doctor.usertag === usertag;

const doctorFilters: Filters<Listing> = {
  usertag: hasUsertag,
  // `matchesFilters` calls this function once for each usertag in the list.
  userTagList: hasUsertag,
  // Finds a clinic, and all doctors whose bookings this clinic takes.
  groupusertag: ({ usertag, BookingRedirect }, clinicUsertag) => {
    const bookingRecipientUsertag = BookingRedirect?.usertag ?? usertag;
    return bookingRecipientUsertag === clinicUsertag;
  },
  name: (doctor, searchText) => matchesSearch(searchText, ...getSearchTexts(doctor)),
  specializations: ({ professional }, specialty) => professional.specialty.includes(specialty),
  societies: ({ organization }, society) => organization.includes(society),
  serviceIds: ({ serviceIds }, serviceID) => serviceIds.includes(serviceID),
  gender: ({ gender, provider: isProvider }, requestedGender) => {
    if (isProvider) return false;
    // A search can contain the code of a gender, such as "0", or its name, such as "male".
    const genderName = gender === '0' ? 'male' : 'female';
    return requestedGender === gender || requestedGender.toLowerCase() === genderName;
  },
  OnDemandCampaignId: isInOnDemandCampaign,
  bannerId: isInHealthCampaign,
  campaigns: (doctor, campaignID) => isInOnDemandCampaign(doctor, campaignID) || isInHealthCampaign(doctor, campaignID),
};

const clinicFilters: Filters<Clinic> = {
  locations: (clinic, city) => clinic.city === city,
  hospitals: (clinic, hospital) => clinic.hospital === hospital,
  hmos: (clinic, hmo) => clinic.hmos.includes(hmo),
  consultationtype: ({ virtual, onsite }, type) => {
    if (type === 'online') return virtual;
    return type === 'physical' && onsite;
  },
  fee: ({ virtual, OnlineNewPxBookingFee, PhysicalNewPxBookingFee }, maxFee) => {
    const fee = virtual ? OnlineNewPxBookingFee : PhysicalNewPxBookingFee;
    return fee <= Number(maxFee);
  },
};

const openingHoursFilters: Filters<OpeningHours> = {
  dayofweek: ({ dayofweek }, weekday) => dayofweek === Number(weekday),
  date: ({ dayofweek }, date) => dayofweek === getWeekday(date.slice(0, 10)),
  time: ({ starttime, endtime }, period) => {
    const startHour = new Date(starttime).getUTCHours();
    const endsNextDay = endtime <= starttime;
    const endHour = new Date(endtime).getUTCHours() + (endsNextDay ? 24 : 0);
    switch (period) {
      case 'morning':
        return startHour < 12;
      case 'noon':
        return startHour < 18 && endHour > 12;
      case 'evening':
        return endHour > 18;
      default:
        return false;
    }
  },
};

/** If a criterion has several values, one matching value is enough. */
const matchesFilters = <Candidate>(filters: Filters<Candidate>, candidate: Candidate, criteria: SearchCriteria) =>
  Object.entries(filters).every(([filterName, matchesValue]) => {
    const values = criteria[filterName];
    return !values || values.some((value) => matchesValue(candidate, value));
  });

type IsClinicBlocked = (clinicid: string, day: string) => boolean;

/**
 * Returns one page of the doctors who match the criteria. At least one clinic of the doctor must match all filters for
 * clinics and opening hours.
 */
export function searchDoctors(doctorListings: Listing[], criteria: SearchCriteria, isClinicBlocked: IsClinicBlocked) {
  // The date is also one of the `openingHoursFilters`, so a search with a date always checks the clinics.
  const [requestedDate] = criteria.date ?? [];
  const clinicAndHoursFilterNames = Object.keys({ ...clinicFilters, ...openingHoursFilters });
  const hasClinicOrHoursFilter = clinicAndHoursFilterNames.some((filterName) => criteria[filterName]);
  const isMatchingClinic = (clinic: Clinic) => {
    if (!clinic.visible || !matchesFilters(clinicFilters, clinic, criteria)) return false;
    const hasMatchingHours = clinic.schedule.some((hours) => matchesFilters(openingHoursFilters, hours, criteria));
    const isBlocked = requestedDate && isClinicBlocked(clinic.clinicid, requestedDate.slice(0, 10));
    return hasMatchingHours && !isBlocked;
  };
  const isMatchingDoctor = (doctor: Listing) => {
    if (!matchesFilters(doctorFilters, doctor, criteria)) return false;
    return !hasClinicOrHoursFilter || doctor.clinics.some(isMatchingClinic);
  };

  const scoredDoctors = doctorListings
    .filter(isMatchingDoctor)
    .map((doctor) => ({ doctor, score: getScore(doctor, criteria) }))
    .sort((a, b) => b.score - a.score);
  const offset = Math.max(0, Number(criteria.offset?.[0]) || 0);
  const requestedPageSize = Number(criteria.limit?.[0]) || defaultPageSize;
  const pageSize = Math.min(maxPageSize, Math.max(1, requestedPageSize));
  return {
    total: { relation: 'eq', value: scoredDoctors.length },
    max_score: scoredDoctors[0]?.score ?? null,
    hits: scoredDoctors
      .slice(offset, offset + pageSize)
      .map(({ doctor, score }) => ({ _id: `hit-${doctor.doctorid}`, _score: score, _source: doctor })),
  };
}

const points = { matchingName: 4, takesBookings: 2 };

/**
 * Returns the score by which the results are sorted. Doctors whose name contains the search text come first, then
 * doctors who take bookings. With a `seed` in the criteria, doctors with equal points are in a random order. This order
 * stays the same while the patient loads more results.
 */
function getScore(doctor: Listing, criteria: SearchCriteria): number {
  const [searchText] = criteria.name ?? [];
  const [seed] = criteria.seed ?? [];
  const hasMatchingName = searchText && matchesSearch(searchText, ...getNames(doctor));
  const takesBookings = doctor.PreventBooking !== '1';
  const wholePoints = (hasMatchingName ? points.matchingName : 0) + (takesBookings ? points.takesBookings : 0);
  // This number is below 1, so it only decides between doctors with equal points.
  const randomFraction = seed ? new SeededRandom(seed + doctor.usertag).next() : 0;
  return wholePoints + randomFraction;
}
