/**
 * What was saved, by slice, as the app starts. Each slice gets this once its saved fields lie over the initial ones, also
 * those that it doesn't know any more: it may answer with what still holds, or is in another form by now.
 */
export const restore = (saved: Record<string, unknown>) => ({ type: 'store/RESTORE', saved }) as const;

export type Restore = ReturnType<typeof restore>;
