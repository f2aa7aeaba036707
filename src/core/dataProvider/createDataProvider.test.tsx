import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { createDataProvider } from './createDataProvider';

const { updateAccessToken, logout } = ActionCreators.Account;

const FilesData = createDataProvider('_filesData', { files: ['none'] }, () => ({ files: ['a', 'b'] }));

const FileList = FilesData.consumer(({ _filesData, title }: { _filesData: { files: string[] }; title: string }) => (
  <Text>{`${title}: ${_filesData.files}`}</Text>
));
const FileCount = FilesData.consumer(
  ({ _filesData }: { _filesData: number }) => <Text>{_filesData}</Text>,
  ({ files }) => files.length,
);

it('gives wrapped components the data or a selected part of it, but only while the patient is signed in', () => {
  // The provider's data replaces a prop with the same name.
  const props = { title: 'Files', _filesData: { files: ['wrong'] } };
  render(
    <Provider store={store}>
      <FilesData.provider>
        <FileList {...props} />
        <FileCount />
      </FilesData.provider>
    </Provider>,
  );
  expect(screen.getByText('Files: none')).toBeVisible();
  act(() => store.dispatch(updateAccessToken('key')));
  expect(screen.getByText('Files: a,b')).toBeVisible();
  expect(screen.getByText('2')).toBeVisible();
  act(() => store.dispatch(logout()));
  expect(screen.getByText('Files: none')).toBeVisible();
});

it('gives wrapped components the default value if there is no provider', () => {
  render(<FileList title="Files" />);
  expect(screen.getByText('Files: none')).toBeVisible();
});
