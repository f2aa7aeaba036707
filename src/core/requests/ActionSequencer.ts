import { toObjectEnum } from '@/core/values';

const AbortStatus = toObjectEnum(['NORMAL', 'ABORTED']);

/** `promise` starts the action. Callers can add other fields, for example to find out which action has failed. */
type SequencedAction = { promise: () => unknown };

/** Runs actions in batches and collects those that fail. @unused */
export class ActionSequencer<Action extends SequencedAction = SequencedAction> {
  _actions: Action[] = [];
  readonly failures: Action[] = [];
  /** Called before each batch and after the last one. Returns true to stop the sequence. */
  abortController: (() => boolean) | undefined;

  constructor(abortController?: () => boolean) {
    this.abortController = abortController;
  }

  push(action: Action): void {
    this._actions.push(action);
  }

  /**
   * Runs all actions, including those that are added while the sequence runs. Resolves with the failed actions, and
   * rejects only if `abortController` stops the sequence.
   */
  async process(batchSize = 1): Promise<Action[]> {
    let startedCount = 0;
    while (!this.abortController?.()) {
      const batch = this._actions.slice(startedCount, startedCount + Math.max(1, batchSize));
      if (!batch.length) return this.failures;
      const outcomes = await Promise.allSettled(batch.map(async (action) => action.promise()));
      const failedActions = batch.filter((_, index) => outcomes[index]?.status === 'rejected');
      this.failures.push(...failedActions);
      startedCount += batch.length;
    }
    throw { status: AbortStatus.ABORTED };
  }
}
