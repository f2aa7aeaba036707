import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';

type Dated = { date: string };
type Cards<Item> = Record<string, Record<string, Item[] | undefined> | string | undefined>;

const arrangement = ['future', 'pending', 'denied'];
const byDate = (a: Dated, b: Dated) => toInstant(a.date).diff(toInstant(b.date));

const listsOf = <Item>(cards: Cards<Item>, key: string) =>
  Object.entries(cards).flatMap(([cardType, lists]) => {
    const items = cardType !== 'now' && typeof lists === 'object' ? lists[key] : undefined;
    return items?.length ? { cardType, items } : [];
  });

/** The appointments under one key, as a section for each type of card. @unused */
export function SectionScheduleSortByType<Item extends Dated>(cards: Cards<Item>, key: string) {
  const sections = listsOf(cards, key).map(({ cardType, items }) => ({
    cardType,
    data: items.map((item, index) => ({ ...item, index: `${cardType}_${index}` })).sort(byDate),
  }));
  const sectionObj = Object.fromEntries(sections.map((section) => [section.cardType, section]));
  return { sectionArray: arrangement.flatMap((cardType) => sectionObj[cardType] ?? []), sectionObj };
}

/** The same as a section for each year. @unused */
export function SectionScheduleSortByYear<Item extends Dated>(cards: Cards<Item>, key: string) {
  const all = listsOf(cards, key).flatMap(({ cardType, items }) => items.map((item) => ({ ...item, cardType })));
  const sectionObj: Record<string, { date: string; data: typeof all }> = {};
  for (const item of all.sort(byDate)) {
    const date = toPhilMoment(item.date).format('YYYY');
    sectionObj[date] ??= { date, data: [] };
    sectionObj[date].data.push(item);
  }
  return { sectionArray: Object.values(sectionObj), sectionObj };
}
