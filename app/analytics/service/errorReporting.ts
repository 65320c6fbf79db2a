import type { ClientConfig } from '../../shell/config/config';

/** Reports programming errors to the retailer's error service. None is connected: errors stay in the console. */
export class ErrorReporting {
  captureMessage(_message: string) {}
  /** Gives the id under which the error can be found, if it was taken. */
  captureException(_error: unknown, _contexts?: Record<string, unknown>): string | undefined {
    return undefined;
  }
}

export function initErrorReporting(_config: ClientConfig) {}

export function initRealUserMonitoring(_config: ClientConfig) {}
