/*
 * Offers the event bus as a service, created by a factory.
 */
import type { FeatureModule } from '../services';
import { AppEventBus } from './appEventBus';

export const appEventBusModule: FeatureModule = {
  name: 'appEventBusModule',
  services: { appEventBus: () => new AppEventBus() },
};
