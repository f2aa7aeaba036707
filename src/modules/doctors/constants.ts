import { settings } from '@/core/config';
import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

/** A doctor's public page is this address with the usertag. */
export const ShareProfile = { url: `${settings.publicSiteURL}doc/` };

/** By the hours within which a doctor promises to answer a booking. */
export const ReplyTimeToIcon: Partial<Record<number, string>> = Object.fromEntries(
  [24, 48, 72, 96, 120, 144, 168].map((hours) => [
    hours,
    `${settings.filesURL}badges/booking-reply-time-${hours}-hours_t.png`,
  ]),
);

export const SubSections = {
  local: Language.get('txt946'),
  intl: Language.get('txt947'),
  school: Language.get('txt943'),
  residency: Language.get('txt944'),
  fellowship: Language.get('txt945'),
};

export const AnalyticsID = toObjectEnum([
  'DoctorProfile_SharePageButton',
  'DoctorProfile_BookButton',
  'DoctorProfile_ScheduleButton',
]);
