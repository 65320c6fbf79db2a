import { ApiFailure, readApiError } from '../../platform/http/apiFailure';
import { isSessionEndCode } from '../../platform/session/sessionEnd';
import type { DialogHandle } from '../../shared/modals/modals';
import { succeeds } from '../../shared/util/succeeds';
import type { Services } from '../../shell/services';
import { texts } from './texts';

/** Requests that the shopper doesn't wait for: their failures are counted, never shown. */
const TOLERATED_PATHS = ['/placements', '/user_events', '/facets', '/auth/external', '/autocomplete'];

/** A page change that fails with one of these shows an error page. */
const ERROR_PAGES = [403, 404, 503];

const isServerError = (status: number) => (status >= 500 && status < 600 && status !== 503) || status === 405;

/** Shows the shopper that the server failed or that the connection is lost. */
export class ErrorInspector {
  private readonly shown = new WeakSet<object>();
  /** The messages in the open windows: each shows once, however many requests fail with it. */
  private readonly openMessages = new Set<string>();
  /** What a retry does, while the shopper is told that the connection is lost. */
  private readonly pendingRetries = new Set<() => Promise<unknown>>();
  private connectionDialog: DialogHandle<void> | undefined;

  constructor(private readonly services: Services) {}

  /** Whether the shopper has seen this failure, so that nobody shows it again. */
  hasShown(failure: unknown) {
    return typeof failure === 'object' && failure !== null && this.shown.has(failure);
  }

  /**
   * Tells the shopper why something that he asked for didn't happen, unless he has been told. What was lost with the
   * connection can be tried again.
   */
  showError(failure: unknown, tryAgain?: () => Promise<unknown>): void {
    const { maintenance, router } = this.services;
    const { error, status } = readApiError(failure);
    // A closed shop and the end of a session show by themselves.
    if (maintenance.active || isSessionEndCode(error) || this.hasShown(failure)) return;
    const { transition } = router.globals;
    if (failure instanceof ApiFailure && (!status || isServerError(status))) this.inspect(failure, tryAgain);
    // If the page change under way fails too, its error page tells the shopper.
    else if (transition && ERROR_PAGES.includes(status))
      transition.promise.then(
        () => this.showRejection(failure),
        () => {},
      );
    else if (status) this.showRejection(failure);
  }

  private showRejection(failure: unknown) {
    const text = readApiError(failure).message || texts.defaultErrorMessage;
    this.showOnce(text, failure, () => this.services.errorModalService.open(text, texts.ok)).catch(() => {});
  }

  private async showOnce(text: string, failure: unknown, open: () => Promise<void>) {
    this.shown.add(failure as object);
    if (this.openMessages.has(text)) return;
    this.openMessages.add(text);
    await open().finally(() => this.openMessages.delete(text));
  }

  /** Tells it once. A retry makes up for all that is lost meanwhile. */
  async showConnectionError(goOn: () => Promise<unknown> = () => this.services.rootScope.reloadState()) {
    const { errorModalService } = this.services;
    const { connectionLost, connectionLostMessage, retry } = texts;
    if (this.services.offline.isOfflinePageShown) return;
    this.pendingRetries.add(goOn);
    if (this.pendingRetries.size > 1) return;
    this.connectionDialog = errorModalService.open(connectionLostMessage, retry, undefined, connectionLost, true);
    const isRetried = await succeeds(this.connectionDialog.result);
    const lost = [...this.pendingRetries];
    this.pendingRetries.clear();
    if (isRetried) await Promise.allSettled(lost.map((tryAgain) => tryAgain()));
  }

  /** For whoever has made up for the loss by himself: a retry would do nothing any more. */
  cancelConnectionRetry(goOn: () => Promise<unknown>) {
    if (this.pendingRetries.size === 1 && this.pendingRetries.has(goOn)) this.connectionDialog?.dismiss();
    else this.pendingRetries.delete(goOn);
  }

  /** Shows that the server failed or that the connection is lost. */
  inspect(failure: ApiFailure, tryAgain?: () => Promise<unknown>): void {
    const { analytics, auth, offline } = this.services;
    // A start of the session that fails has a window of its own.
    if (auth.isStarting) return void auth.initializeUser().then((user) => user && this.inspect(failure, tryAgain));
    if (!auth.user) return;
    const body = failure.data as { status?: number } | undefined;
    const status = body?.status ?? failure.status;
    if (isServerError(status)) {
      const isTolerated = TOLERATED_PATHS.some((path) => failure.url.includes(path));
      analytics.logEvent('unhandled', isTolerated ? 'whitelisted backend error' : 'backend error', status);
      if (!isTolerated) this.showServerError(failure, body?.status ? failure.message : '');
    } else if (status === 0 && (tryAgain || !this.pendingRetries.size)) {
      if (!this.pendingRetries.size) analytics.logEvent('unhandled', 'backend error', 0);
      // A phone shows a page for it, which has no retry.
      if (tryAgain && offline.isOfflinePageShown)
        window.addEventListener('online', () => void tryAgain(), { once: true });
      else void this.showConnectionError(tryAgain);
    }
  }

  private showServerError(failure: ApiFailure, message: string) {
    const { config, errorModalService, router } = this.services;
    const { backToHome, defaultErrorMessage, reload } = texts;
    const requestId = config.enableErrorRequestID ? failure.requestId : undefined;
    const text = message || defaultErrorMessage;
    void this.showOnce(text, failure, () =>
      errorModalService.open(text, reload, backToHome, undefined, false, { requestId }).then(
        () => window.location.reload(),
        () => void router.stateService.go('main.home'),
      ),
    );
  }
}
