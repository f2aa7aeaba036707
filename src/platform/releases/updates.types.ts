/** The update that blocks the app. `progress` goes from 0 to 1. */
export type UpdateState = { status: 'UPDATING' | 'RESTARTING'; progress: number };

export type UpdateCallbacks = { available(): void; none(): void; catch(error: unknown): void; finally(): void };
