import { ApiFailure, readApiError } from '../../platform/http/apiFailure';
import { endsSession } from '../../platform/session/sessionEnd';
import type { OpenWindow } from '../../shared/modals/modals';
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
  private readonly said = new Set<string>();
  /** What a retry does, while the shopper is told that the connection is lost. */
  private goOn: (() => Promise<unknown>) | undefined;
  private lossNotice: OpenWindow<void> | undefined;

  constructor(private readonly services: Services) {}

  /** Whether the shopper has seen this failure, so that nobody shows it again. */
  hasShown(failure: unknown) {
    return typeof failure === 'object' && failure !== null && this.shown.has(failure);
  }

  /** Tells the shopper why something that he asked for didn't happen, unless he has been told. */
  tell(failure: unknown): void {
    const { maintenance, router } = this.services;
    const { error, status } = readApiError(failure);
    // A closed shop and the end of a session show by themselves.
    if (maintenance.active || endsSession(error) || this.hasShown(failure)) return;
    const { transition } = router.globals;
    if (failure instanceof ApiFailure && (!status || isServerError(status))) this.inspect(failure);
    // If the page change under way fails too, its error page tells the shopper.
    else if (transition && ERROR_PAGES.includes(status))
      transition.promise.then(
        () => this.tellRefusal(failure),
        () => {},
      );
    else if (status) this.tellRefusal(failure);
  }

  private tellRefusal(failure: unknown) {
    const text = readApiError(failure).message || texts.defaultErrorMessage;
    this.say(text, failure, () => this.services.errorModalService.open(text, texts.ok)).catch(() => {});
  }

  private async say(text: string, failure: unknown, open: () => Promise<void>) {
    this.shown.add(failure as object);
    if (this.said.has(text)) return;
    this.said.add(text);
    await open().finally(() => this.said.delete(text));
  }

  /** Tells it once. When more is lost meanwhile, a retry goes on with the latest. */
  async showLostConnection(goOn = this.goOn ?? (() => this.services.rootScope.reloadState())) {
    const { errorModalService } = this.services;
    const { connectionLost, connectionLostMessage, retry } = texts;
    if (this.services.offline.isShown) return;
    const isShown = Boolean(this.goOn);
    this.goOn = goOn;
    if (isShown) return;
    this.lossNotice = errorModalService.open(connectionLostMessage, retry, undefined, connectionLost, true);
    const isRetried = await this.lossNotice.result.then(
      () => true,
      () => false,
    );
    const latest = this.goOn;
    this.goOn = undefined;
    if (isRetried) await latest().catch(() => {});
  }

  /** For whoever has made up for the loss by himself: a retry would do nothing any more. */
  endLostConnection(goOn: () => Promise<unknown>) {
    if (this.goOn === goOn) this.lossNotice?.dismiss();
  }

  /** Shows that the server failed or that the connection is lost. */
  inspect(failure: ApiFailure): void {
    const { analytics, auth } = this.services;
    // A start of the session that fails has a window of its own.
    if (auth.isStarting) return void auth.initializeUser().then((user) => user && this.inspect(failure));
    if (!auth.user) return;
    const body = failure.data as { status?: number } | undefined;
    const status = body?.status ?? failure.status;
    if (isServerError(status)) {
      const isTolerated = TOLERATED_PATHS.some((path) => failure.url.includes(path));
      analytics.logEvent('unhandled', isTolerated ? 'whitelisted backend error' : 'backend error', status);
      if (!isTolerated) this.showServerError(failure, body?.status ? failure.message : '');
    } else if (status === 0 && !this.goOn) {
      analytics.logEvent('unhandled', 'backend error', 0);
      void this.showLostConnection();
    }
  }

  private showServerError(failure: ApiFailure, message: string) {
    const { config, errorModalService, router } = this.services;
    const { backToHome, defaultErrorMessage, reload } = texts;
    const requestId = config.enableErrorRequestID ? failure.requestId : undefined;
    const text = message || defaultErrorMessage;
    void this.say(text, failure, () =>
      errorModalService.open(text, reload, backToHome, undefined, false, { requestId }).then(
        () => window.location.reload(),
        () => void router.stateService.go('main.home'),
      ),
    );
  }
}
