/** Returns a text such as "Makati City, National Capital Region (NCR)". */
export const formatCity = (city?: { name?: string; region?: string } | null): string =>
  [city?.name, city?.region].filter(Boolean).join(', ');
