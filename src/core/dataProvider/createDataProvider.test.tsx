import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { createDataProvider } from './createDataProvider';

const { updateAccessToken, logout } = ActionCreators.Account;

const Files = createDataProvider('_filesData', { files: ['none'] }, () => ({ files: ['a', 'b'] }));

const Whole = Files.consumer(({ _filesData, title }: { _filesData: { files: string[] }; title: string }) => (
  <Text>{`${title}: ${_filesData.files}`}</Text>
));
const Count = Files.consumer(
  ({ _filesData }: { _filesData: number }) => <Text>{_filesData}</Text>,
  ({ files }) => files.length,
);

it('hands a wrapped component the value, or a part of it, over what its parent gives, while somebody is signed in', () => {
  const given = { title: 'Files', _filesData: { files: ['wrong'] } };
  render(
    <Provider store={store}>
      <Files.provider>
        <Whole {...given} />
        <Count />
      </Files.provider>
    </Provider>,
  );
  expect(screen.getByText('Files: none')).toBeVisible();
  act(() => store.dispatch(updateAccessToken('key')));
  expect(screen.getByText('Files: a,b')).toBeVisible();
  expect(screen.getByText('2')).toBeVisible();
  act(() => store.dispatch(logout()));
  expect(screen.getByText('Files: none')).toBeVisible();
});

it('hands on the default value where no provider stands above', () => {
  render(<Whole title="Files" />);
  expect(screen.getByText('Files: none')).toBeVisible();
});
