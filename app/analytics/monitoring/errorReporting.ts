import { createUuid } from '../../shared/util/createUuid';
import type { ClientConfig } from '../../shell/config/config';
import { isLegacyShellRuntime, isMobileApp, isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { ThirdPartyLoading } from '../thirdPartyLoading';

/** What goes to the error service, under an id that is known before it is sent. */
export interface Report {
  id: string;
  error?: unknown;
  message?: string;
  contexts?: Record<string, Record<string, unknown>>;
  /** Nobody has caught it. */
  isUnhandled?: boolean;
}

/** The first errors say most; an error that comes again and again must not fill the memory. */
const MAX_QUEUE_LENGTH = 30;

/** Milliseconds that the shopper's own things have the page to themselves after the first products. */
const START_DELAY = 2000;

/** Reports programming errors to the retailer's error service, if he has one. Its library comes late, the errors wait. */
export class ErrorReporting {
  private isEnabled = false;
  private queue: Report[] = [];
  private send = (report: Report) => {
    if (this.queue.length < MAX_QUEUE_LENGTH) this.queue.push(report);
  };

  constructor(private readonly services: Services) {}

  start() {
    this.isEnabled = true;
    window.addEventListener('error', ({ error }) => {
      if (error) this.report({ error, isUnhandled: true });
    });
    window.addEventListener('unhandledrejection', ({ reason }) => this.report({ error: reason, isUnhandled: true }));
    void waitForStart(this.services)
      .then(() => import('./errorReporter'))
      .then(({ createErrorReporter }) => {
        this.send = createErrorReporter(this.services.configConstants);
        this.queue.forEach(this.send);
        this.queue = [];
      })
      .catch(() => {});
  }

  captureMessage(message: string) {
    this.report({ message });
  }

  /** Gives the id under which the error can be found, if there is a service that takes it. */
  captureException(error: unknown, contexts?: Report['contexts']) {
    return this.report({ error, contexts });
  }

  private report(report: Omit<Report, 'id'>) {
    if (!this.isEnabled) return undefined;
    const id = createUuid().replaceAll('-', '');
    this.send({ ...report, id });
    return id;
  }
}

export function initErrorReporting({ configConstants, errorReporting }: Services) {
  if (configConstants.sentryClientDSN) errorReporting.start();
}

/** Watches how fast pages and controls answer in real sessions. */
export function initRealUserMonitoring(services: Services) {
  const { configConstants } = services;
  const { rumApplicationId, rumClientToken } = configConstants.datadog ?? {};
  if (!rumApplicationId || !rumClientToken || !configConstants.outsideHosts.monitoring) return;
  void waitForStart(services)
    .then(() => import('./sessionMonitoring'))
    .then(({ startSessionMonitoring }) => startSessionMonitoring(configConstants))
    .catch(() => {});
}

async function waitForStart(services: Services) {
  await services.get(ThirdPartyLoading).allowed;
  await new Promise((resolve) => setTimeout(resolve, START_DELAY));
}

/** What both services call this build. */
export const getServiceName = ({ env }: ClientConfig) => `${env.mode}-${env.shortCode}-platform-${env.variant}.web`;

export const getShellInfo = () => ({
  isMobileApp: isMobileApp(),
  isCapacitor: isNativeShellRuntime(),
  isCordova: isLegacyShellRuntime(),
});
