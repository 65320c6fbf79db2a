import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../../testing';
import type { WindowProps } from './modals';

const Question = ({ name, close }: { name: string } & WindowProps<string>) => (
  <button type="button" onClick={() => close(`${name} answered`)}>
    {name}
  </button>
);

test('windows stand in a stack: the newest has the focus, gives its answer and hands the focus back', async () => {
  const { services, container } = openShop();
  const opener = container.appendChild(document.createElement('button'));
  opener.focus();
  const first = services.modals.open(Question, { name: 'first' });
  await first.opened;
  expect(document.activeElement?.textContent).toBe('first');
  expect(opener.closest('[inert]')).toBeTruthy();
  const second = services.modals.open(Question, { name: 'second' }, { backdrop: 'static' });
  await second.opened;
  const layers = ['.modal-backdrop', '.modal:last-child'].map(
    (part) => document.querySelector<HTMLElement>(part)?.style.zIndex,
  );
  expect(layers).toEqual(['1070', '1071']);

  await userEvent.click(screen.getByText('second'));
  expect(await second.result).toBe('second answered');
  await expect.poll(() => document.activeElement?.textContent).toBe('first');

  await userEvent.keyboard('{Escape}');
  await expect(first.result).rejects.toBe('escape key press');
  await expect.poll(() => document.activeElement).toBe(opener);
  expect(opener.closest('[inert], [aria-hidden]')).toBeNull();
  first.close('too late');
});
