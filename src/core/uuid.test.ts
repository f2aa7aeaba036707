import { uuid } from './uuid';

it('creates a different identifier in each call', () => {
  const identifiers = Array.from({ length: 50 }, uuid);
  expect(new Set(identifiers).size).toBe(50);
  for (const identifier of identifiers) {
    expect(identifier).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
  }
});
