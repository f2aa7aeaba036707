type Counts = { sc: number; pwd: number; files?: number };
type Noun = { singular: string; plural: string };

function formatCount(count: number, { singular, plural }: Noun): string {
  if (count <= 0) return '';
  return `${count} ${count > 1 ? plural : singular}`;
}

/**
 * Lists the ID cards for the discounts of senior citizens (SC) and persons with disability (PWD), for example
 * "1 SC ID, 2 PWD IDs & Booklets".
 */
export function formatDiscountSummary({ sc: seniorIDCount, pwd: pwdIDCount, files: fileCount = 0 }: Counts): string {
  const hasSameCounts = seniorIDCount > 0 && seniorIDCount === pwdIDCount;
  if (hasSameCounts) {
    // For example "2 SC, PWD, & Booklets" for two cards of each type. Leaves out `fileCount`, because an order with ID
    // cards has no files.
    return formatCount(seniorIDCount, { singular: 'SC, PWD, & Booklet', plural: 'SC, PWD, & Booklets' });
  }
  const parts = [
    formatCount(seniorIDCount, { singular: 'SC ID', plural: 'SC IDs' }),
    formatCount(pwdIDCount, { singular: 'PWD ID & Booklet', plural: 'PWD IDs & Booklets' }),
    formatCount(fileCount, { singular: 'File', plural: 'Files' }),
  ];
  return parts.filter(Boolean).join(', ');
}
