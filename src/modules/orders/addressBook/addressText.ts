type City = string | { name?: string; region?: string };

export type Address = {
  roomnumber?: string;
  buildingname?: string;
  street?: string;
  city?: City | null;
  province?: string;
};

/** Formats a typed city, or the name and region of a selected city. Each starts with a line break. */
export function cityFix(city?: City | null): string {
  if (!city) return '';
  if (typeof city === 'string') return `\n${city.trim()}`;
  return [city.name, city.region].map((part) => (part?.trim() ? `\n${part.trim()}` : '')).join('');
}

/** Formats an address with one line per part. @unused */
export const addressCombiner = ({ roomnumber, buildingname, street, city, province }: Address = {}): string =>
  [roomnumber, buildingname, street, cityFix(city), province]
    .filter(Boolean)
    .map((part) => part?.trim())
    .join('\n');

const addressItemPreprocessor = (text = '', separator = ' '): string => text.replaceAll('\n', separator).trim();

/** Formats an address on one line. `city` must already be a text. */
export const addressCombinerV2 = ({ roomnumber, street, city }: Address & { city?: string }): string =>
  `${addressItemPreprocessor(roomnumber)} ${addressItemPreprocessor(street)}, ${addressItemPreprocessor(city, ', ')}`
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)
    .join(', ');

/** The Google Maps link for the delivery rider. */
export const createMapLink = (pin?: { lat: number; lon: number } | null) =>
  pin ? `https://www.google.com/maps/place/${pin.lat}+${pin.lon}/@${pin.lat},${pin.lon},18z/` : undefined;
