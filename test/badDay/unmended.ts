/** Screens that don't bear a bad day yet. */
export const unmended: string[] = [];
