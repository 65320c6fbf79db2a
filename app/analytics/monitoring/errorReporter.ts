/*
 * Sends errors and messages to Sentry through a client and scope of its own instead of the global
 * ones. `ErrorReporting` imports this code late and passes its queued and later reports to the
 * function that `createErrorReporter` returns. That function leaves out the rejections of closed
 * dialogs. The rest goes through the ignore list and the integrations to `beforeSend`, which
 * drops, groups and redacts events.
 */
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
import type { ClientConfig } from '../../shell/config/config';
import { redactUrl } from '../../shell/urls';
import { getServiceName, getShellInfo, type Report } from './errorReporting';

/**
 * A mode that is not listed gets a rate of 0.6.
 */
const TRACE_RATES: Record<string, number> = { prod: 1, uat: 1, dev: 0.2 };

/**
 * The pattern is case-sensitive and needs the colon, so "TRELLISCO access token not found for user
 * 5" is still sent and then grouped by `FINGERPRINTS`.
 */
const IGNORED_ERRORS = [
  /Trellisco access token not found for user:/,
  'undefined is not an object (evaluating \'shoppop.style.display="none"\')',
];

/** Rejection values of closed dialogs. Not every caller catches them. */
const DIALOG_CLOSE_REASONS: unknown[] = [
  undefined,
  null,
  'intro',
  'forgot',
  true,
  'login',
  'backdrop click',
  'register',
];

/** Errors to group by message. By default, the service groups them by stack trace. */
const FINGERPRINTS = {
  'trellisco-access-token': /Trellisco access token not found for user/i,
  'unauthorized-pii': /Unauthorized to access PII \(Personal Identifiable Information\)/i,
};

/** Creates the function that sends reports. Records no clicks, requests or console output. */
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
  // Sets up the integrations, so it must run before the first report.
  client.init();

  return ({ id: event_id, contexts, error, isUnhandled, message }: Report) => {
    if (message !== undefined) return void scope.captureMessage(message, 'info', { event_id });
    // Applies to unhandled reports only: `captureException(undefined)` from a caller that caught
    // something is still sent.
    if (isUnhandled && (DIALOG_CLOSE_REASONS.includes(error) || error instanceof Event)) return;
    const mechanism = { type: 'generic', handled: !isUnhandled };
    scope.captureException(error, { event_id, captureContext: { contexts }, mechanism });
  };
}

export function beforeSend(event: ErrorEvent, { originalException }: EventHint = {}): ErrorEvent | null {
  const { exception, request } = event;
  const frames = exception?.values?.[0]?.stacktrace?.frames ?? [];
  // Sentry orders frames from the oldest call to the newest, so the last one is where the error
  // was thrown. An event without frames is kept.
  if (frames.at(-1)?.filename === '<anonymous>') return null;
  const message = originalException instanceof Error ? originalException.message : '';
  // The message is part of the fingerprint, so different messages that match one pattern form
  // separate groups. A thrown value that is not an `Error` gives '' here and matches no pattern.
  for (const [kind, pattern] of Object.entries(FINGERPRINTS))
    if (pattern.test(message)) event.fingerprint = [kind, message];

  // Thrown objects may contain user data, and URLs may contain tokens.
  event.extra = undefined;
  for (const value of exception?.values ?? []) {
    // Linked errors add further values, so each one is redacted, not just the first.
    value.value = value.value && redactUrl(value.value);
    // Card tokenization uses JSONP: the URL of the script contains the card number.
    for (const frame of value.stacktrace?.frames ?? []) frame.filename = frame.filename?.replace(/[?#].*/, '');
  }
  if (event.message) event.message = redactUrl(event.message);
  if (request?.url) request.url = redactUrl(request.url);
  if (request?.headers?.Referer) request.headers.Referer = redactUrl(request.headers.Referer);
  return event;
}
