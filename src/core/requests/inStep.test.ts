import { inStep } from './inStep';

it('asks anew where something was changed before the answer came', async () => {
  const wallet = inStep();
  const answers = ['before the change', 'with it'];
  const reading = wallet.read(async () => answers.shift());
  wallet.noteChange();
  await expect(reading).resolves.toBe('with it');
});
