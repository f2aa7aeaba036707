/** The number of IDs for senior citizens (`sc`), of IDs for persons with disability (`pwd`) and of other files. */
type Counts = { sc: number; pwd: number; files?: number };
type Noun = { singular: string; plural: string };

/** Formats a number with its noun. Returns an empty text for the number 0. */
function formatCount(count: number, { singular, plural }: Noun): string {
  if (count <= 0) return '';
  return `${count} ${count > 1 ? plural : singular}`;
}

/** Formats the numbers of attached discount IDs and files, for example "1 SC ID, 2 PWD IDs & Booklets". */
export function formatDiscountSummary({ sc, pwd, files = 0 }: Counts): string {
  if (sc > 0 && sc === pwd) {
    return formatCount(sc, { singular: 'SC, PWD, & Booklet', plural: 'SC, PWD, & Booklets' });
  }
  const parts = [
    formatCount(sc, { singular: 'SC ID', plural: 'SC IDs' }),
    formatCount(pwd, { singular: 'PWD ID & Booklet', plural: 'PWD IDs & Booklets' }),
    formatCount(files, { singular: 'File', plural: 'Files' }),
  ];
  return parts.filter(Boolean).join(', ');
}
