type Start = typeof import('./notTwice') & typeof import('../store/store');

/** Starts the app anew, over whatever the former one saved. */
function start(): Start {
  let modules = {} as Start;
  jest.isolateModules(() => {
    modules = { ...require('./notTwice'), ...require('../store/store') };
  });
  return modules;
}

it('looks before it sends again, also after the app was closed', async () => {
  const send = jest.fn(() => Promise.reject());
  const find = jest.fn(async (): Promise<string | undefined> => undefined);
  const first = start();
  await expect(first.notTwice<string>('order')('medicine', send, find)).rejects.toBeUndefined();
  first.persistor.flush();

  const orderAgain = start().notTwice<string>('order');
  find.mockRejectedValueOnce('no connection');
  await expect(orderAgain('medicine', send, find)).rejects.toBe('no connection');
  find.mockResolvedValueOnce('order 1');
  expect(await orderAgain('medicine', send, find)).toBe('order 1');
  expect(send).toHaveBeenCalledTimes(1);

  // What is asked for after that is wanted once more.
  await expect(orderAgain('medicine', send, find)).rejects.toBeUndefined();
  expect(send).toHaveBeenCalledTimes(2);
});
