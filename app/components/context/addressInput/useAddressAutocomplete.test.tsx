/*
 * Checks that lookups of the same text share one cached result, by counting the requests that
 * reach `fetch`.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { useAddressAutocomplete } from './useAddressAutocomplete';

test('`useAddressAutocomplete` sends one request per query', async () => {
  const { services } = startServices('/');
  await services.auth.ready();
  const fetch = vi.spyOn(globalThis, 'fetch');
  // Each call mounts the hook anew. The infinite `staleTime` keeps cached data from being fetched
  // again on such a mount.
  const find = (query: string) =>
    renderHook(() => useAddressAutocomplete({ query }, { staleTime: Number.POSITIVE_INFINITY }), {
      wrapper: ({ children }) => <ServicesContext value={services}>{children}</ServicesContext>,
    }).result;
  const suggestions = find('27514');
  await expect.poll(() => suggestions.current.data?.options.length).toBeGreaterThan(0);
  // The second lookup has the same object at once, without polling.
  expect(find('27514').current.data).toBe(suggestions.current.data);
  const other = find('27516');
  await expect.poll(() => other.current.data).toBeTruthy();
  // Three lookups with two different texts make two requests. Other requests are left out of the
  // count.
  expect(fetch.mock.calls.filter(([url]) => /location_autocomplete/.test(String(url)))).toHaveLength(2);
});
