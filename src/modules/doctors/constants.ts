import { settings } from '@/core/config';
import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

/** The URL of a doctor's public page is this URL followed by the doctor's tag. */
export const ShareProfile = { url: `${settings.publicSiteURL}doc/` };

const getReplyTimeIcon = (hours: number) => `${settings.filesURL}badges/booking-reply-time-${hours}-hours_t.png`;

const replyTimes = [24, 48, 72, 96, 120, 144, 168];

/** Badge icons. The keys are the hours within which a doctor promises to answer a booking. */
export const ReplyTimeToIcon: Partial<Record<number, string>> = Object.fromEntries(
  replyTimes.map((hours) => [hours, getReplyTimeIcon(hours)]),
);

/** Titles in the sections "Certifications" and "Education" of a doctor's profile. */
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
