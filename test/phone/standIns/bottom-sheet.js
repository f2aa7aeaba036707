jest.mock('@gorhom/bottom-sheet', () => require('@gorhom/bottom-sheet/mock'));
