/*
 * Renders three bridged components side by side, one that works, one that throws while rendering
 * and one whose code can't be loaded, and follows them from loading dots to the final markup.
 */
import { act, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { bridgeReactComponent } from './bridgeReactComponent';

test('a widget that fails leaves an icon, for good, and its neighbours alone', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const Good = bridgeReactComponent(async () => ({ default: ({ count }: { count: number }) => <b>{count}</b> }));
  const Bad = bridgeReactComponent(async () => ({
    default({ count }: { count: number }) {
      if (count === 1) throw new Error('The first one fails');
      return <b>{count}</b>;
    },
  }));
  const Missing = bridgeReactComponent<object>(async () => {
    throw new Error('No such code');
  });
  const page = (count: number) => (
    <>
      <Good count={count} />
      <Bad count={count} />
      <Missing />
    </>
  );
  const { container, rerender } = render(page(1));
  expect(container.querySelectorAll('.loading-dots')).toHaveLength(3);
  // Lets the pending `lazy` loads settle and React render the outcome.
  await act(async () => {});
  const failed = '<span class="icon-error" aria-hidden="true"></span>';
  expect(container.innerHTML).toBe(`<b>1</b>${failed}${failed}`);
  // `Bad` would render with 2, so its icon shows that the boundary keeps its failed state.
  rerender(page(2));
  expect(container.innerHTML).toBe(`<b>2</b>${failed}${failed}`);
});
