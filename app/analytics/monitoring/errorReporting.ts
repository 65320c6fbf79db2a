import { createUuid } from '../../shared/util/createUuid';
import { wait } from '../../shared/util/wait';
import type { ClientConfig } from '../../shell/config/config';
import { isLegacyShellRuntime, isMobileApp, isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { ThirdPartyLoading } from '../thirdPartyLoading';

/** Report for the error service. The id is created here, so that it can be shown before the report is sent. */
export interface Report {
  id: string;
  error?: unknown;
  message?: string;
  contexts?: Record<string, Record<string, unknown>>;
  /** True for an uncaught error or an unhandled rejection. */
  isUnhandled?: boolean;
}

/** Maximum number of queued reports. Later ones are dropped. */
const MAX_QUEUE_LENGTH = 30;

/** In milliseconds, in addition to the delay of all third-party code. Keeps the page responsive. */
const START_DELAY = 2000;

/** Reports errors to the retailer's error service. Queues them until its library is loaded. */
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

  /** Returns the id of the report, or `undefined` if reporting is disabled. */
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

/** Starts real user monitoring, if it is configured. */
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
  await wait(START_DELAY);
}

/** Name of this build in the error and monitoring services. */
export const getServiceName = ({ env }: ClientConfig) => `${env.mode}-${env.shortCode}-platform-${env.variant}.web`;

export const getShellInfo = () => ({
  isMobileApp: isMobileApp(),
  isCapacitor: isNativeShellRuntime(),
  isCordova: isLegacyShellRuntime(),
});
