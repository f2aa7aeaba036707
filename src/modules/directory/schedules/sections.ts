import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';

type Appointment = { date: string };

/** Lists of appointments by category (such as "pending") and then by the token of the patient record. */
type AppointmentsByCategory<Item> = Record<string, Record<string, Item[] | undefined> | string | undefined>;

const categoryOrder = ['future', 'pending', 'denied'];

const compareDates = (a: Appointment, b: Appointment) => toInstant(a.date).diff(toInstant(b.date));

/** Returns the appointments of a patient record, in a separate list for each category (such as "pending"). */
function getAppointmentLists<Item>(appointmentsByCategory: AppointmentsByCategory<Item>, recordToken: string) {
  const appointmentLists: { category: string; appointments: Item[] }[] = [];
  for (const [category, listsByRecord] of Object.entries(appointmentsByCategory)) {
    // "now" and `lastUpdated` don't contain lists, so skip them.
    const hasLists = category !== 'now' && typeof listsByRecord === 'object';
    if (!hasLists) continue;
    const appointments = listsByRecord[recordToken];
    if (appointments?.length) appointmentLists.push({ category, appointments });
  }
  return appointmentLists;
}

/**
 * Creates a section for each category (such as "pending"), with the appointments of a patient record.
 * @unused
 */
export function SectionScheduleSortByType<Item extends Appointment>(
  appointmentsByCategory: AppointmentsByCategory<Item>,
  recordToken: string,
) {
  const appointmentLists = getAppointmentLists(appointmentsByCategory, recordToken);
  const sections = appointmentLists.map(({ category, appointments }) => {
    const items = appointments.map((appointment, position) => ({ ...appointment, index: `${category}_${position}` }));
    return { cardType: category, data: items.sort(compareDates) };
  });
  const sectionsByCategory = Object.fromEntries(sections.map((section) => [section.cardType, section]));
  return {
    sectionArray: categoryOrder.flatMap((category) => sectionsByCategory[category] ?? []),
    sectionObj: sectionsByCategory,
  };
}

/**
 * Creates a section for each year, with the appointments of a patient record.
 * @unused
 */
export function SectionScheduleSortByYear<Item extends Appointment>(
  appointmentsByCategory: AppointmentsByCategory<Item>,
  recordToken: string,
) {
  const appointmentLists = getAppointmentLists(appointmentsByCategory, recordToken);
  const allAppointments = appointmentLists.flatMap(({ category, appointments }) =>
    appointments.map((appointment) => ({ ...appointment, cardType: category })),
  );
  const sectionsByYear: Record<string, { date: string; data: typeof allAppointments }> = {};
  for (const appointment of allAppointments.sort(compareDates)) {
    const year = toPhilMoment(appointment.date).format('YYYY');
    sectionsByYear[year] ??= { date: year, data: [] };
    sectionsByYear[year].data.push(appointment);
  }
  return { sectionArray: Object.values(sectionsByYear), sectionObj: sectionsByYear };
}
