import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../testing';
import { late } from './late';

class Greeter {
  async greet(name: string) {
    return `Hi ${name}`;
  }
}

test('the shopper is told when a service’s code can’t be had, and the next call tries again', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await expect.poll(() => services.router.globals.current.name).toBeTruthy();
  const load = vi.fn(async () => Greeter).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const greeter = late(load)(services);
  await expect(greeter.greet('Emma')).rejects.toThrow('Failed to fetch');
  await screen.findByText('Connection lost...');
  expect(await Promise.all([greeter.greet('Emma'), greeter.greet('Jo')])).toEqual(['Hi Emma', 'Hi Jo']);
  expect(load).toHaveBeenCalledTimes(2);
});
