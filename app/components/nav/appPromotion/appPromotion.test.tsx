/*
 * Runs the promotion through a whole shop on a phone: it opens the store link, closes the banner,
 * and checks that the closed state reached the storage.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';

/**
 * Only iOS has both a link and a picture, which the banner needs in order to appear.
 */
const profile = {
  config: {
    appStoreLinks: { android: 'https://store.example/a', ios: 'https://store.example/i' },
    mobileAppPromotionBannerImageUrl: { ios: 'https://pictures.example/app.png' },
  },
};

test('mobile browsers show a link to the app store until it is closed', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const { services } = openShop('/', { phone: true, profile, shopper: { intent: 'pickup' } });
  const storeButton = await screen.findByRole('button', { name: 'Go to App Store' });
  await userEvent.click(storeButton);
  expect(open).toHaveBeenCalledExactlyOnceWith('https://store.example/i', '_blank', 'noopener');
  await userEvent.click(storeButton.parentElement?.querySelector('[aria-label="Close"]') as Element);
  expect(storeButton.isConnected).toBe(false);
  // Still one call in total: closing must not open the store as well.
  expect(open).toHaveBeenCalledOnce();
  expect(await services.storage.getItem('hideMobilePromotionBanner')).toBe(true);
});
