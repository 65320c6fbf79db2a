import type { AppBusEvents } from '../../../shell/bus/appEventBus';
import type { Services } from '../../../shell/services';

// For code that has access to `appEventBus` only. Other code calls the services directly.

export const emitLogPromotedPlacement = (
  { appEventBus }: Pick<Services, 'appEventBus'>,
  ...click: AppBusEvents['log-promoted-placement']
) => appEventBus.emit('log-promoted-placement', ...click);

export const emitLogPlacementImpression = (
  { appEventBus }: Pick<Services, 'appEventBus'>,
  ...impression: AppBusEvents['log-placement-impression']
) => appEventBus.emit('log-placement-impression', ...impression);
