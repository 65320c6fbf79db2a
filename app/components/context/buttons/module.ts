/*
 * Registers the button service and the header widget with the shell. The widget's component is
 * imported when the widget is first needed, whereas the service is imported at once, because `run`
 * starts its listener.
 */
import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';
import { ContextSelectorButtonService } from './contextSelectorButtonService';

export const contextButtonsModule: FeatureModule = {
  name: 'contextSelectorButtonServiceModule',
  services: { contextSelectorButtonService: (services) => new ContextSelectorButtonService(services) },
  widgets: {
    'react-context-selector': async () => {
      const { HeaderContextSelector } = await import('./HeaderContextSelector');
      return { default: HeaderContextSelector as ComponentType<Record<string, string>> };
    },
  },
  run: ({ contextSelectorButtonService }) => contextSelectorButtonService.start(),
};
