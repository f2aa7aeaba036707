type City = string | { name?: string; region?: string };

export type Address = {
  roomnumber?: string;
  buildingname?: string;
  street?: string;
  city?: City | null;
  province?: string;
};

/** Formats a city that the patient has typed or selected. Each line starts with a line break, even the first line. */
export function cityFix(city?: City | null): string {
  if (!city) return '';
  if (typeof city === 'string') return `\n${city.trim()}`;
  const lines = [city.name, city.region].map((part) => part?.trim()).filter(Boolean);
  return lines.map((line) => `\n${line}`).join('');
}

/** Formats an address, with each part on its own line. @unused */
export const addressCombiner = ({ roomnumber, buildingname, street, city, province }: Address = {}): string =>
  [roomnumber, buildingname, street, cityFix(city), province]
    .filter(Boolean)
    .map((part) => part?.trim())
    .join('\n');

const replaceLineBreaks = (text = ''): string => text.replaceAll('\n', ' ').trim();

/** Formats an address on one line. `city` can have several lines. */
export function addressCombinerV2({ roomnumber, street, city = '' }: Address & { city?: string }): string {
  const streetText = `${replaceLineBreaks(roomnumber)} ${replaceLineBreaks(street)}`;
  const streetParts = streetText.split(',');
  const cityParts = city.split(/[\n,]/);
  const parts = [...streetParts, ...cityParts].map((part) => part.trim());
  // Remove empty parts, for example after a comma that the patient has typed at the end of the street.
  return parts.filter(Boolean).join(', ');
}

export const createMapLink = (pin?: { lat: number; lon: number } | null) =>
  pin ? `https://www.google.com/maps/place/${pin.lat}+${pin.lon}/@${pin.lat},${pin.lon},18z/` : undefined;
