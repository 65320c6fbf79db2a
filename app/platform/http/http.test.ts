import { expect, test } from 'vitest';
import { openShop } from '../../testing';

test('both roads reach the server with the session token', async () => {
  const { services } = openShop('/');
  await services.auth.init();
  expect(await services.httpRequest('GET', ['user'])).toMatchObject({ status: 'trial' });
  expect(await services.rest('GET', ['stores'])).toHaveProperty('items');
  await expect(services.rest('GET', ['orders', 'none'])).rejects.toMatchObject({ name: 'ApiFailure', status: 404 });
});
