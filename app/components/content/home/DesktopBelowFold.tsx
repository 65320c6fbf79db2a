/*
 * Lays out the desktop home page under the banners: purchases, ways to shop, collections and
 * departments. `BuyItAgain` stands in two positions, and each instance checks for itself whether
 * it matches the configured location. The departments wait for `hasAllCollections`; until then an
 * empty block takes their place.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Quickshop } from '../../filters/tags/Quickshop';
import { Aisles } from './Aisles';
import { BuyItAgain } from './BuyItAgain';
import { HomeCollections } from './HomeCollections';
import type { HomeProps } from './HomePage';
import { hasWaysToShop } from './storeBanner';

export const DesktopBelowFold = observer(function DesktopBelowFold({ home }: HomeProps) {
  const services = useServices();
  return (
    <>
      <BuyItAgain at="top" attributeAddToCartEvents />
      {hasWaysToShop(services) && <Quickshop />}
      <BuyItAgain at="bottom" attributeAddToCartEvents />
      <HomeCollections home={home} location="Desktop Homepage Collection" />
      {home.hasAllCollections ? <Aisles categories={home.categories} /> : <div className="home-rest" />}
    </>
  );
});
