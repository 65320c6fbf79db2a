import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from './services';

/** Registers states after start, for pages that depend on data of the session. */
export class RuntimeRoutes {
  constructor(private readonly services: Services) {}

  addState(name: string, definition: Omit<ReactStateDeclaration, 'name'>) {
    this.services.router.stateRegistry.register({ ...definition, name });
  }
}
