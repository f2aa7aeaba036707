type City = Record<string, unknown> | string | null | undefined;

const plain = (text: string) => text.toLowerCase().replaceAll('ñ', 'n');

/** A test for the cities that fit what was typed: its first word, or else all that follows. */
export function filterCityList(typed: string, fields = ['region', 'name', 'province']) {
  const [, first = '', rest = ''] = /^(\S*)\s?(.*)$/s.exec(plain(typed.trim())) ?? [];
  const wanted = rest ? [first, rest] : [first];
  return (city: City): boolean => {
    if (!city) return false;
    const text = plain(typeof city === 'string' ? city : fields.map((field) => city[field] ?? '').join(''));
    return wanted.some((part) => text.includes(part));
  };
}
