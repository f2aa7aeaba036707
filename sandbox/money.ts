/** Rounds an amount to whole centavos. The result is still in pesos. */
export const toCentavos = (pesos: number): number => Math.round(pesos * 100) / 100;
