import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';

type Appointment = { date: string };

/**
 * Lists of appointments, grouped by the type of card that shows them ("future", "pending" or "denied") and then by a
 * key. The field `lastUpdated` is a text.
 */
type AppointmentsByCardType<Item> = Record<string, Record<string, Item[] | undefined> | string | undefined>;

const cardTypeOrder = ['future', 'pending', 'denied'];

const compareDates = (a: Appointment, b: Appointment) => toInstant(a.date).diff(toInstant(b.date));

/** Returns the appointments with the given key, in a separate list for each type of card (such as "pending"). */
function getAppointmentLists<Item>(appointmentsByCardType: AppointmentsByCardType<Item>, listKey: string) {
  const appointmentLists: { cardType: string; appointments: Item[] }[] = [];
  for (const [cardType, listsByKey] of Object.entries(appointmentsByCardType)) {
    // "now" contains single appointments instead of lists, and `lastUpdated` is a text.
    const hasLists = cardType !== 'now' && typeof listsByKey === 'object';
    if (!hasLists) continue;
    const appointments = listsByKey[listKey];
    if (appointments?.length) appointmentLists.push({ cardType, appointments });
  }
  return appointmentLists;
}

/**
 * Creates a section for each type of card (such as "pending"), with the appointments that have the given key.
 * @unused
 */
export function SectionScheduleSortByType<Item extends Appointment>(
  appointmentsByCardType: AppointmentsByCardType<Item>,
  listKey: string,
) {
  const appointmentLists = getAppointmentLists(appointmentsByCardType, listKey);
  const sections = appointmentLists.map(({ cardType, appointments }) => {
    const items = appointments.map((appointment, position) => ({ ...appointment, index: `${cardType}_${position}` }));
    return { cardType, data: items.sort(compareDates) };
  });
  const sectionsByType = Object.fromEntries(sections.map((section) => [section.cardType, section]));
  return {
    sectionArray: cardTypeOrder.flatMap((cardType) => sectionsByType[cardType] ?? []),
    sectionObj: sectionsByType,
  };
}

/**
 * Creates a section for each year, with the appointments that have the given key.
 * @unused
 */
export function SectionScheduleSortByYear<Item extends Appointment>(
  appointmentsByCardType: AppointmentsByCardType<Item>,
  listKey: string,
) {
  const appointmentLists = getAppointmentLists(appointmentsByCardType, listKey);
  const allAppointments = appointmentLists.flatMap(({ cardType, appointments }) =>
    appointments.map((appointment) => ({ ...appointment, cardType })),
  );
  const sectionsByYear: Record<string, { date: string; data: typeof allAppointments }> = {};
  for (const appointment of allAppointments.sort(compareDates)) {
    const year = toPhilMoment(appointment.date).format('YYYY');
    sectionsByYear[year] ??= { date: year, data: [] };
    sectionsByYear[year].data.push(appointment);
  }
  return { sectionArray: Object.values(sectionsByYear), sectionObj: sectionsByYear };
}
