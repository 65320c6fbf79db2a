import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from './services';

/** Adds states after start, for features whose pages depend on what is known only then. */
export class RuntimeRoutes {
  constructor(private readonly services: Services) {}

  addState(name: string, definition: Omit<ReactStateDeclaration, 'name'>) {
    this.services.router.stateRegistry.register({ ...definition, name });
  }
}
