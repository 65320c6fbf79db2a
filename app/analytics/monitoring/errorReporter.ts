import {
  BrowserClient,
  dedupeIntegration,
  defaultStackParser,
  type ErrorEvent,
  type EventHint,
  eventFiltersIntegration,
  httpContextIntegration,
  linkedErrorsIntegration,
  makeFetchTransport,
  Scope,
} from '@sentry/browser';
import { redactUrl } from '../../shell/urls';
import type { ClientConfig } from '../../shell/config/config';
import { type Report, getServiceName, getShellInfo } from './errorReporting';

const TRACE_RATES: Record<string, number> = { prod: 1, uat: 1, dev: 0.2 };

const IGNORED_ERRORS = [
  /Trellisco access token not found for user:/,
  'undefined is not an object (evaluating \'shoppop.style.display="none"\')',
];

/** Why windows close: not every caller waits for the answer. */
const DIALOG_CLOSE_REASONS: unknown[] = [undefined, null, 'intro', 'forgot', true, 'login', 'backdrop click', 'register'];

/** Errors of a kind that the service would take apart by their places. */
const FINGERPRINTS = {
  'trellisco-access-token': /Trellisco access token not found for user/i,
  'unauthorized-pii': /Unauthorized to access PII \(Personal Identifiable Information\)/i,
};

/** Nothing is recorded but the errors: no presses, no requests, no lines of the console. */
export function createErrorReporter(config: ClientConfig) {
  const { $enterpriseConfigVersion, env, sentryClientDSN, version } = config;
  const { isCapacitor, isCordova, isMobileApp } = getShellInfo();
  const client = new BrowserClient({
    dsn: sentryClientDSN,
    release: version,
    dist: env.shortCode,
    environment: env.mode,
    tracesSampleRate: TRACE_RATES[env.mode] ?? 0.6,
    dataCollection: { userInfo: false, cookies: false },
    ignoreErrors: IGNORED_ERRORS,
    beforeSend,
    integrations: [eventFiltersIntegration(), dedupeIntegration(), linkedErrorsIntegration(), httpContextIntegration()],
    stackParser: defaultStackParser,
    transport: makeFetchTransport,
  });
  const scope = new Scope();
  scope.setTags({
    'enterprise-config-version': $enterpriseConfigVersion,
    'is-mobile-app': isMobileApp,
    'is-capacitor': isCapacitor,
    'is-cordova': isCordova,
    'service-name': getServiceName(config),
    variant: env.variant,
  });
  scope.setClient(client);
  client.init();

  return ({ id: event_id, contexts, error, isUnhandled, message }: Report) => {
    if (message !== undefined) return void scope.captureMessage(message, 'info', { event_id });
    if (isUnhandled && (DIALOG_CLOSE_REASONS.includes(error) || error instanceof Event)) return;
    const mechanism = { type: 'generic', handled: !isUnhandled };
    scope.captureException(error, { event_id, captureContext: { contexts }, mechanism });
  };
}

export function beforeSend(event: ErrorEvent, { originalException }: EventHint = {}): ErrorEvent | null {
  const { exception, request } = event;
  const frames = exception?.values?.[0]?.stacktrace?.frames ?? [];
  if (frames.at(-1)?.filename === '<anonymous>') return null;
  const message = originalException instanceof Error ? originalException.message : '';
  for (const [kind, pattern] of Object.entries(FINGERPRINTS)) if (pattern.test(message)) event.fingerprint = [kind, message];

  // Records of the shop hang on what is thrown, and addresses hold what lets others act as the shopper.
  event.extra = undefined;
  for (const value of exception?.values ?? []) {
    value.value = value.value && redactUrl(value.value);
    // The answer of a card company is a script whose address holds the card.
    for (const frame of value.stacktrace?.frames ?? []) frame.filename = frame.filename?.replace(/[?#].*/, '');
  }
  if (event.message) event.message = redactUrl(event.message);
  if (request?.url) request.url = redactUrl(request.url);
  if (request?.headers?.Referer) request.headers.Referer = redactUrl(request.headers.Referer);
  return event;
}
