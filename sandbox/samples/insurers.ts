/** The health cards that doctors take. */
export const insurers = [
  { code: 'maagap', name: 'Maagap Health', hmoid: 11, requestloa: true },
  { code: 'lingap', name: 'Lingap Care', hmoid: 12, requestloa: false },
  { code: 'alaga', name: 'Alaga Plus', hmoid: 13, requestloa: true },
  { code: 'kalasag', name: 'Kalasag Medical Plan', hmoid: 14, requestloa: false },
  { code: 'ginhawa', name: 'Ginhawa Health', hmoid: 15, requestloa: false },
  { code: 'sandigan', name: 'Sandigan Care', hmoid: 16, requestloa: false },
];
