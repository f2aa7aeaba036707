type Counts = { sc: number; pwd: number; files?: number };

const counted = (count: number, one: string, many: string) => count > 0 && `${count} ${count > 1 ? many : one}`;

/** "1 SC ID, 2 PWD IDs & Booklets"; empty where there is nothing. */
export function formatDiscountSummary({ sc, pwd, files = 0 }: Counts): string {
  const both = sc === pwd && counted(sc, 'SC, PWD, & Booklet', 'SC, PWD, & Booklets');
  const parts = [
    counted(sc, 'SC ID', 'SC IDs'),
    counted(pwd, 'PWD ID & Booklet', 'PWD IDs & Booklets'),
    counted(files, 'File', 'Files'),
  ];
  return both || parts.filter(Boolean).join(', ');
}
