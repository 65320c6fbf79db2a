/*
 * Renders nine images, selects the last visible one and then gives the same component a single
 * image. This covers the limit of six as well as the return to the first image.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { ProductCarousel } from './ProductCarousel';

const services = createServices();

const renderCarousel = (count: number) => {
  // The index is part of each address, so `src` reveals which image is shown.
  const images = Array.from({ length: count }, (_, index) => ({
    tile: { small: `/s${index}.png`, medium: `/m${index}.png` },
  }));
  return (
    <ServicesContext value={services}>
      <ProductCarousel product={{ name: 'Milk' }} images={images} />
    </ServicesContext>
  );
};

test('shows up to six images, and no thumbnails for a single image', () => {
  const { rerender } = render(renderCarousel(9));
  const slides = () => screen.queryAllByRole('button', { name: /Go to slide/ });
  expect(slides()).toHaveLength(6);
  fireEvent.click(slides()[5] as Element);
  expect(screen.getByAltText('Milk, View 6').getAttribute('src')).toBe('/m5.png');
  // Index 5 is still selected here but out of range for one image, so index 0 is shown.
  rerender(renderCarousel(1));
  expect(slides()).toHaveLength(0);
  expect(screen.getByAltText('Milk').getAttribute('src')).toBe('/m0.png');
});
