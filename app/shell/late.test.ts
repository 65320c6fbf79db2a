/*
 * Tests code that is fetched on demand, once as a service behind the proxy of `lateService` and
 * once as a page from `latePages`. Both get a fake `load`, so that the tests decide when it fails
 * and what it delivers.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openServices, openShop } from '../testing';
import { lateService } from './late';
import { latePages } from './latePages';
import type { FeatureModule } from './services';

class Greeter {
  async greet(name: string) {
    return `Hi ${name}`;
  }
}

test('the shopper is told when a service’s code can’t be had, and the next call tries again', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await expect.poll(() => services.router.globals.current.name).toBeTruthy();
  const load = vi.fn(async () => Greeter).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const greeter = lateService(load)(services);
  await expect(greeter.greet('Emma')).rejects.toThrow('Failed to fetch');
  await screen.findByText('Connection lost...');
  expect(await Promise.all([greeter.greet('Emma'), greeter.greet('Jo')])).toEqual(['Hi Emma', 'Hi Jo']);
  // One failed load, plus one that the two simultaneous calls share through the same promise;
  // without sharing it would be three.
  expect(load).toHaveBeenCalledTimes(2);
});

test('pages that come on demand are made with all settings', async () => {
  const { services } = openServices('/404');
  const { globals, stateRegistry, stateService } = services.router;
  const diary = { name: 'main.diary', url: '/diary' };
  const load = async (): Promise<FeatureModule> => ({
    name: 'diary',
    // Copies the setting when the states are made. `latePages` does this after `fetchLateConfig`
    // has resolved; made earlier, the state would miss what that call sets.
    states: ({ config }) => [{ name: diary.name, data: { sort: config.defaultSort } }],
  });
  for (const state of latePages(services, [diary], load)) stateRegistry.register(state);
  await stateService.go(diary.name);
  expect(globals.current.data.sort).toBe(services.config.defaultSort);
});
