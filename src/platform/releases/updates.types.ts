/** What the updater is doing while it holds up the app; progress is a part of 1. */
export type UpdateState = { status: 'UPDATING' | 'RESTARTING'; progress: number };

export type UpdateCallbacks = { available(): void; none(): void; catch(failure: unknown): void; finally(): void };
