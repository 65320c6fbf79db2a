/*
 * Renders list and order cells with real services and compares their texts, images and clicks with
 * a table of cases. Each row holds the props, the number of images and the texts in document
 * order. One test body serves all rows, so it derives the expected clicks from whether the
 * collection is empty.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ComponentProps } from 'react';
import { expect, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { CollectionCell } from './CollectionCell';

const createThumbnails = (count: number) =>
  Array.from({ length: count }, (_, id) => ({ id, url: `/${id}.svg`, title: `Fruit ${id}` }));
/**
 * Without an offset, a date and time is read as local time by the usual parsing rules, so the
 * expected 6:05 PM does not depend on the time zone.
 */
const date = '2026-05-04T18:05:00';

// An empty string stands for a thumbnail button that contains images but no text. The rows with 8
// and 9 products lie on either side of the limit at which the badge appears.
test.each<[ComponentProps<typeof CollectionCell>, number, string[]]>([
  [
    { variant: 'list', collectionTitle: 'Party', productThumbnails: createThumbnails(1) },
    1,
    ['Party', '', '1 Items', 'Add 1 Item'],
  ],
  [{ variant: 'list', productThumbnails: createThumbnails(8) }, 8, ['', '8 Items', 'Add 8 Items']],
  [{ variant: 'list', productThumbnails: createThumbnails(9) }, 7, ['+2', '9 Items', 'Add 9 Items']],
  [{ variant: 'list', productThumbnails: createThumbnails(150) }, 7, ['+99', '150 Items', 'Add 150 Items']],
  [
    { variant: 'list', create: true, collectionTitle: 'Party', productThumbnails: [] },
    0,
    ['Create New List', 'Create List'],
  ],
  [
    { variant: 'order', collectionTitle: 'Order 7', collectionDate: date, productThumbnails: createThumbnails(2) },
    2,
    ['Order 7', 'May 4th, 2026, 6:05 PM', '', '2 Items', 'Add 2 Items'],
  ],
  [{ variant: 'order', productThumbnails: [] }, 0, ['There are no products in your list.', '0 Items', 'Add Items']],
])('renders a collection with thumbnails, item count and buttons: %o', async (props, imageCount, expected) => {
  const callbacks = { onAddClick: vi.fn(), onThumbnailClick: vi.fn() };
  const { container } = render(
    <ServicesContext value={createServices()}>
      <CollectionCell {...props} {...callbacks} />
    </ServicesContext>,
  );
  const lines = [...container.querySelectorAll('.collection-cell > div > *, .cart-label')];
  expect(lines.map(({ textContent }) => textContent)).toEqual(expected);
  // The `queryAll` form returns an empty array when there are no images, where `getAll` would
  // throw.
  expect(screen.queryAllByRole('img')).toHaveLength(imageCount);
  for (const button of screen.getAllByRole('button')) await userEvent.click(button);
  // The add button of an empty collection is disabled, so the click on it must not reach
  // `onAddClick`.
  const isEmpty = !props.productThumbnails.length;
  expect([callbacks.onThumbnailClick, callbacks.onAddClick].map(({ mock }) => mock.calls.length)).toEqual([
    1,
    isEmpty ? 0 : 1,
  ]);
});
