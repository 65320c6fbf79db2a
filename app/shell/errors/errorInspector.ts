import { ApiFailure, readApiError } from '../../platform/http/apiFailure';
import { isSessionEndCode } from '../../platform/session/sessionEnd';
import type { DialogHandle } from '../../shared/modals/modals';
import { succeeds } from '../../shared/util/succeeds';
import { ChunkLoadError } from '../lazyLoading';
import { goHomeIfEmpty } from '../page';
import type { Services } from '../services';
import { texts } from './texts';

/** Background requests: their errors are logged, but not shown. */
const TOLERATED_PATHS = ['/placements', '/user_events', '/facets', '/auth/external', '/autocomplete'];

/** Status codes for which a failed page change shows an error page. */
const ERROR_PAGES = [403, 404, 503];

const isServerError = (status: number) => (status >= 500 && status < 600 && status !== 503) || status === 405;

/** True if a request or a chunk got no response. */
export const isLost = (failure: unknown) =>
  failure instanceof ChunkLoadError || (failure instanceof ApiFailure && !failure.status);

/** Shows error messages for failed requests. */
export class ErrorInspector {
  private readonly shownFailures = new WeakSet<object>();
  /** Texts of the open error dialogs. The same text is not opened twice, even if several requests fail with it. */
  private readonly openMessages = new Set<string>();
  /** The open "Connection Lost" dialog, and the callbacks of its "Retry" button. */
  private connectionDialog: DialogHandle<void> | undefined;
  private readonly pendingRetries = new Set<() => Promise<unknown>>();

  constructor(private readonly services: Services) {}

  /** True if an error message was already shown for this failure. */
  hasShown(failure: unknown) {
    return typeof failure === 'object' && failure !== null && this.shownFailures.has(failure);
  }

  /**
   * Shows an error message for a failed action, unless one was shown already. With a callback, a lost connection offers
   * a retry.
   */
  showError(failure: unknown, retryAction?: () => Promise<unknown>): void {
    const { auth, maintenance, router } = this.services;
    const { error, status } = readApiError(failure);
    // A failed session start shows its own dialog.
    if (!auth.user && !auth.isStarting) return;
    // Maintenance and an expired session have their own messages.
    if (maintenance.active || isSessionEndCode(error) || this.hasShown(failure)) return;
    const { transition } = router.globals;
    if (failure instanceof ApiFailure && (!status || isServerError(status))) this.inspect(failure, retryAction);
    // If the pending page change fails too, its error page is enough.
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
    this.shownFailures.add(failure as object);
    if (this.openMessages.has(text)) return;
    this.openMessages.add(text);
    await open().finally(() => this.openMessages.delete(text));
  }

  /**
   * For actions that continue after "Retry". Resolves to false if the shopper closes the dialog or leaves the page, which
   * needs no further message, and for failures other than a lost connection.
   */
  async askToRetry(failure: unknown) {
    if (!isLost(failure)) return false;
    const isRetried = await this.showConnectionError(async () => {});
    if (!isRetried) this.shownFailures.add(failure as object);
    return isRetried;
  }

  /**
   * Shows the "Connection Lost" dialog, one for all calls until it is closed. "Retry" runs all their callbacks. Resolves
   * to true after that, or to false if the dialog was closed otherwise.
   */
  async showConnectionError(retryAction: () => Promise<unknown>): Promise<boolean> {
    if (this.services.offline.isOfflinePageShown) return false;
    this.connectionDialog ??= this.openConnectionDialog();
    this.pendingRetries.add(retryAction);
    const isRetried = await succeeds(this.connectionDialog.result);
    if (!this.pendingRetries.delete(retryAction) || !isRetried) return false;
    await succeeds(retryAction());
    return true;
  }

  private openConnectionDialog() {
    const { analytics, errorModalService } = this.services;
    const { connectionLost, connectionLostMessage, retry } = texts;
    analytics.logEvent('unhandled', 'backend error', 0);
    const dialog = errorModalService.openDialog(
      { message: connectionLostMessage, okText: retry, title: connectionLost },
      // The transition may wait for the retry.
      { opensDuringPageChange: true },
    );
    void dialog.closed.then(() => {
      this.connectionDialog = undefined;
    });
    return dialog;
  }

  /** Removes a retry callback that is no longer needed, and closes the dialog if it was the only one. */
  cancelConnectionRetry(retryAction: () => Promise<unknown>) {
    if (this.pendingRetries.delete(retryAction) && !this.pendingRetries.size) this.connectionDialog?.dismiss();
  }

  /** Shows a server error or a lost connection. */
  private inspect(failure: ApiFailure, retryAction?: () => Promise<unknown>): void {
    const { analytics, auth, offline, rootScope } = this.services;
    if (auth.isStarting) return void auth.initializeUser().then((user) => user && this.inspect(failure, retryAction));
    const body = failure.data as { status?: number } | undefined;
    const status = body?.status ?? failure.status;
    if (isServerError(status)) {
      const isTolerated = TOLERATED_PATHS.some((path) => failure.url.includes(path));
      analytics.logEvent('unhandled', isTolerated ? 'whitelisted backend error' : 'backend error', status);
      if (!isTolerated) this.showServerError(failure, body?.status ? failure.message : '');
    } else if (status === 0 && (retryAction || !this.connectionDialog)) {
      // The phone app shows its offline page, which has no retry button.
      if (retryAction && offline.isOfflinePageShown)
        window.addEventListener('online', () => void retryAction(), { once: true });
      else void this.showConnectionError(retryAction ?? (() => rootScope.reloadState()));
    }
  }

  private showServerError(failure: ApiFailure, message: string) {
    const { config, errorModalService, router } = this.services;
    const { backToHome, defaultErrorMessage, reload } = texts;
    const requestId = config.enableErrorRequestID ? failure.requestId : undefined;
    const text = message || defaultErrorMessage;
    // Only the buttons leave the page: Escape keeps what was entered, and another navigation may close the dialog.
    const options = {
      requestId,
      onClose: () => window.location.reload(),
      onDismiss: () => void router.stateService.go('main.home'),
    };
    this.showOnce(text, failure, () => errorModalService.open(text, reload, backToHome, undefined, options)).catch(() =>
      goHomeIfEmpty(this.services),
    );
  }
}
