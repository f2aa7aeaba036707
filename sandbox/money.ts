export const toCentavos = (pesos: number): number => Math.round(pesos * 100) / 100;
