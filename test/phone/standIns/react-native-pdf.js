jest.mock('react-native-pdf', () => 'Pdf');
