/*
 * Mounts the hook several times under the same services and counts the requests: a repeated query
 * has to be answered from the cache, while a different one asks the server.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openServices } from '../../testing';
import { useAddressAutocomplete } from './useAddressAutocomplete';

test('addresses are asked for once for each text and country', async () => {
  const { services } = openServices('/');
  const ask = vi.spyOn(services.userApi.addressAutocomplete, 'getTLAddressAutocomplete');
  const find = (query: string) =>
    renderHook(() => useAddressAutocomplete({ query }, { staleTime: Number.POSITIVE_INFINITY }), {
      wrapper: ({ children }) => <ServicesContext value={services}>{children}</ServicesContext>,
    }).result;
  const suggestions = find('27514');
  await expect.poll(() => suggestions.current.data?.options.length).toBeGreaterThan(0);
  // There is no polling here: the second hook must have the very same object on its first render.
  expect(find('27514').current.data).toBe(suggestions.current.data);
  find('27516');
  expect(ask).toHaveBeenCalledTimes(2);
});
