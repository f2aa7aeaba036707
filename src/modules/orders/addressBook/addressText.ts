type City = string | { name?: string; region?: string };

export type Address = {
  roomnumber?: string;
  buildingname?: string;
  street?: string;
  city?: City | null;
  province?: string;
};

/** The lines of a city in an address, each after a line break: what was typed, or the name and region of a chosen one. */
export function cityFix(city?: City | null): string {
  if (!city) return '';
  if (typeof city === 'string') return `\n${city.trim()}`;
  return [city.name, city.region].map((part) => (part?.trim() ? `\n${part.trim()}` : '')).join('');
}

/** An address with a line for each of its parts. @unused */
export const addressCombiner = ({ roomnumber, buildingname, street, city, province }: Address = {}): string =>
  [roomnumber, buildingname, street, cityFix(city), province]
    .filter(Boolean)
    .map((part) => part?.trim())
    .join('\n');

const addressItemPreprocessor = (text = '', separator = ' '): string => text.replaceAll('\n', separator).trim();

/** A saved address, whose city is a text by then, on one line. */
export const addressCombinerV2 = ({ roomnumber, street, city }: Address & { city?: string }): string =>
  `${addressItemPreprocessor(roomnumber)} ${addressItemPreprocessor(street)}, ${addressItemPreprocessor(city, ', ')}`
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)
    .join(', ');

/** Where the rider finds a pin on the map. */
export const mapLinkOf = (pin?: { lat: number; lon: number } | null) =>
  pin ? `https://www.google.com/maps/place/${pin.lat}+${pin.lon}/@${pin.lat},${pin.lon},18z/` : undefined;
