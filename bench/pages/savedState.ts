// Restores the saved state of the store without the rest of the app, and then changes one slice. `npm run bench`
// reports how long the first step takes, and how many slices the second step saves.
import { loadState } from '@/core/store/loadState';
import { openStorage } from '@/platform/storage';

const startTime = performance.now();
loadState(openStorage('state'), console.error);
const restoreDuration = performance.now() - startTime;

// Import the store only after the measurement, because its code also restores the saved state.
const { persistor, store }: typeof import('@/core/store/store') = require('@/core/store/store');
const { NewMarker }: typeof import('@/core/slices/newMarker') = require('@/core/slices/newMarker');
persistor.flush();

const keysWrittenAfterChange: string[] = [];
const { setItem } = Storage.prototype;
Storage.prototype.setItem = function (key, value) {
  keysWrittenAfterChange.push(key);
  setItem.call(this, key, value);
};
store.dispatch(NewMarker.updateNewFeature('labs', 1));
persistor.flush();

Object.assign(globalThis, { report: { restoreDuration, keysWrittenAfterChange } });
