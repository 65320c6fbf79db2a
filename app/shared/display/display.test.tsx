import { act, render } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { PlaceholderImage } from './PlaceholderImage';

test('the cells of a skeleton grow in number until their content is there', async () => {
  const { services } = openShop();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const skeleton = (removeOn: boolean) => (
    <ServicesContext value={services}>
      <PlaceholderImage type="productCell" showMax={3} removeOn={removeOn} />
    </ServicesContext>
  );
  const { container, rerender, unmount } = render(skeleton(false));
  onTestFinished(unmount);
  const counts = [];
  for (const _ of [1, 2, 3, 4]) {
    counts.push(container.querySelectorAll('img').length);
    await act(() => vi.advanceTimersByTimeAsync(500));
  }
  expect(counts).toEqual([1, 2, 3, 3]);
  rerender(skeleton(true));
  expect(container.innerHTML).toBe('');
});
