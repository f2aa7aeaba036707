import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';

type Appointment = { date: string };

/**
 * The appointments by card type, such as "pending", and then by the key of a list. The functions in this file ignore
 * the text `lastUpdated` and the card type "now", which contains single appointments instead of lists.
 */
type AppointmentCards<Item> = Record<string, Record<string, Item[] | undefined> | string | undefined>;

const cardTypeOrder = ['future', 'pending', 'denied'];

const compareDates = (a: Appointment, b: Appointment) => toInstant(a.date).diff(toInstant(b.date));

/** Each card type has several lists of appointments. Returns the list with the given key from each card type. */
function getAppointmentLists<Item>(cards: AppointmentCards<Item>, listKey: string) {
  const appointmentLists: { cardType: string; appointments: Item[] }[] = [];
  for (const [cardType, appointmentsByKey] of Object.entries(cards)) {
    if (cardType === 'now' || typeof appointmentsByKey !== 'object') continue;
    const appointments = appointmentsByKey[listKey];
    if (appointments?.length) appointmentLists.push({ cardType, appointments });
  }
  return appointmentLists;
}

/** Creates a section for each card type, with the appointments from the list with the given key. @unused */
export function SectionScheduleSortByType<Item extends Appointment>(cards: AppointmentCards<Item>, listKey: string) {
  const sections = getAppointmentLists(cards, listKey).map(({ cardType, appointments }) => {
    const items = appointments.map((appointment, index) => ({ ...appointment, index: `${cardType}_${index}` }));
    return { cardType, data: items.sort(compareDates) };
  });
  const sectionsByType = Object.fromEntries(sections.map((section) => [section.cardType, section]));
  return {
    sectionArray: cardTypeOrder.flatMap((cardType) => sectionsByType[cardType] ?? []),
    sectionObj: sectionsByType,
  };
}

/** Creates a section for each year, with the appointments of all card types for the given list key. @unused */
export function SectionScheduleSortByYear<Item extends Appointment>(cards: AppointmentCards<Item>, listKey: string) {
  const allAppointments = getAppointmentLists(cards, listKey).flatMap(({ cardType, appointments }) =>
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
