/**
 * The insurers whose health cards doctors accept. `hmoid` is the insurer's id in the directory. The insurer with its
 * own doctors is `queueInsurer`.
 */
export const insurers = [
  { code: 'MAAGAP', name: 'Maagap Health', hmoid: 11, requestloa: true },
  { code: 'LINGAP', name: 'Lingap Care', hmoid: 12, requestloa: false },
  { code: 'ALAGA', name: 'Alaga Plus', hmoid: 13, requestloa: true },
  { code: 'KALASAG', name: 'Kalasag Medical Plan', hmoid: 14, requestloa: false },
  { code: 'GINHAWA', name: 'Ginhawa Health', hmoid: 15, requestloa: false },
  { code: 'SANDIGAN', name: 'Sandigan Care', hmoid: 16, requestloa: false },
];
