import { toObjectEnum } from '@/core/values';

const AbortStatus = toObjectEnum(['NORMAL', 'ABORTED']);

/** `promise` starts the action. Whatever else it holds comes back with it when it fails. */
type SequencedAction = { promise: () => unknown };

/** Runs actions in batches, and tells which of them failed. @unused */
export class ActionSequencer<Action extends SequencedAction = SequencedAction> {
  _actions: Action[] = [];
  readonly failures: Action[] = [];
  /** Asked before each batch and after the last. */
  abortController: (() => boolean) | undefined;

  constructor(abortController?: () => boolean) {
    this.abortController = abortController;
  }

  push(action: Action): void {
    this._actions.push(action);
  }

  /** Also runs what is pushed meanwhile. Rejects only when it is aborted. */
  async process(batchSize = 1): Promise<Action[]> {
    let done = 0;
    while (!this.abortController?.()) {
      const batch = this._actions.slice(done, done + Math.max(1, batchSize));
      if (!batch.length) return this.failures;
      const outcomes = await Promise.allSettled(batch.map(async (action) => action.promise()));
      this.failures.push(...batch.filter((_, index) => outcomes[index]?.status === 'rejected'));
      done += batch.length;
    }
    throw { status: AbortStatus.ABORTED };
  }
}
