export const capitalRegion = 'National Capital Region (NCR)';

const cities: [name: string, area: string, lat: number, lng: number][] = [
  ['Quezon City', 'Metro Manila', 14.6488, 121.0509],
  ['Makati', 'Metro Manila', 14.5547, 121.0244],
  ['Pasig', 'Metro Manila', 14.5764, 121.0851],
  ['Taguig', 'Metro Manila', 14.5243, 121.0792],
  ['Mandaluyong', 'Metro Manila', 14.5794, 121.0359],
  ['Marikina', 'Metro Manila', 14.6507, 121.1029],
  ['Pasay', 'Metro Manila', 14.5378, 121.0014],
  ['Caloocan', 'Metro Manila', 14.6495, 120.9679],
  ['Antipolo', 'Rizal', 14.5873, 121.1759],
  ['Calamba', 'Laguna', 14.2117, 121.1653],
  ['Bacoor', 'Cavite', 14.459, 120.929],
  ['Malolos', 'Bulacan', 14.8443, 120.8104],
  ['Baguio', 'Benguet', 16.4164, 120.5931],
  ['Iloilo', 'Iloilo', 10.6969, 122.5644],
  ['Davao', 'Davao del Sur', 7.0731, 125.6128],
  // Cebu and Manila come last, because the address of another city can contain "Cebu" or "Manila" as its region.
  ['Cebu', 'Cebu', 10.3167, 123.8907],
  ['Manila', 'Metro Manila', 14.5995, 120.9842],
];

/** Finds the city in an address, and returns the location of its centre. */
export function geocodeCity(address: string) {
  const city = cities.find(([name]) => address.toLowerCase().includes(name.toLowerCase()));
  if (!city) return undefined;
  const [locality, admin_area, lat, lng] = city;
  return { formatted_address: address, locality, admin_area, location: { lat, lng } };
}
