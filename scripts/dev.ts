// Runs the app from its sources beside a sandbox: a saved change shows at once, and what was typed stays.
import { endWith, greet, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

try {
  const sandbox = await startSandbox();
  greet(sandbox);
  startBundler(sandbox, '--web');
} catch (failure) {
  endWith(failure);
}
