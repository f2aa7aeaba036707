import { loadState } from '@/core/store/loadState';
import { openStorage } from '@/platform/storage';

const start = performance.now();
loadState(openStorage('state'), console.error);
const restoredIn = performance.now() - start;

// Only now, since the store reads the saved state as it is made.
const { persistor, store }: typeof import('@/core/store/store') = require('@/core/store/store');
const { NewMarker }: typeof import('@/core/slices/newMarker') = require('@/core/slices/newMarker');
persistor.flush();

const written: string[] = [];
const write = Storage.prototype.setItem;
Storage.prototype.setItem = function (key, text) {
  written.push(key);
  write.call(this, key, text);
};
store.dispatch(NewMarker.updateNewFeature('labs', 1));
persistor.flush();

Object.assign(globalThis, { report: { restoredIn, written } });
