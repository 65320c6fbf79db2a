import type { ReactStateDeclaration } from '@uirouter/react';
import type { FeatureModule, Services } from './services';

declare module './services' {
  interface Services {
    runtimeRoutes: RuntimeRoutes;
  }
}

/** Adds states after start, for features whose pages depend on what is known only then. */
class RuntimeRoutes {
  constructor(private readonly services: Services) {}

  addState(name: string, definition: Omit<ReactStateDeclaration, 'name'>) {
    this.services.router.stateRegistry.register({ ...definition, name });
  }
}

export const runtimeRoutesModule: FeatureModule = {
  name: 'runtimeRoutesServicesModule',
  services: { runtimeRoutes: (services) => new RuntimeRoutes(services) },
};
