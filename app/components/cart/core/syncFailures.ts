import { when } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { ContextSync } from '../../../platform/session/contextSync';
import type { DialogHandle } from '../../../shared/modals/modals';
import type { CartItem } from '../../../shared/records/cart';
import { ChunkLoadError } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { getProductLabel } from '../../product/record/products';
import { isRetriedSilently, RejectedChanges } from './rejectedChanges';
import { texts } from './texts';

/** In milliseconds. Long enough for the first automatic retry. */
const SHORT_INTERRUPTION = 3000;

/** Error messages for cart changes that could not be saved. */
export class SyncFailures {
  private lastFailure: unknown;
  private hasShownLostConnection = false;
  private interruptionTimer: ReturnType<typeof setTimeout> | undefined;
  private hasRejection = false;
  private rejectionMessage: DialogHandle<void> | undefined;

  constructor(
    private readonly services: Services,
    private readonly retrySync: () => Promise<unknown>,
  ) {}

  /**
   * Shows one message per failure, and one per connection loss unless `retry` is given. With `isBlocking: false`
   * the message appears only after an automatic retry has failed, too.
   */
  show(failure: unknown, retry?: () => Promise<unknown>, isBlocking = true) {
    const { errorInspector, errorModalService, maintenance } = this.services;
    if (this.lastFailure === failure || failure instanceof ChunkLoadError || maintenance.active) return;
    this.lastFailure = failure;
    if (failure instanceof RejectedChanges) void errorModalService.showMessage(this.describeRejected(failure));
    else if (isRetriedSilently(failure)) {
      const hasFailedBefore = this.hasRejection && !this.rejectionMessage;
      this.hasRejection = true;
      if (!isBlocking && !hasFailedBefore) return;
      const message = texts.defaultErrorMessage + texts.tryAgainPolite;
      this.rejectionMessage = errorModalService.openDialog({ message, okText: texts.ok });
    } else if (readApiError(failure).status) errorInspector.showError(failure);
    else if (isBlocking) this.showLostConnection(retry);
    else this.interruptionTimer ??= setTimeout(() => void this.showInterruption(), SHORT_INTERRUPTION);
  }

  private async showInterruption() {
    // On a slow connection the automatic retry is still pending.
    await when(() => !this.services.cartService.syncing);
    if (this.interruptionTimer) this.showLostConnection();
  }

  private showLostConnection(retry?: () => Promise<unknown>) {
    if (this.hasShownLostConnection && !retry) return;
    this.hasShownLostConnection = true;
    void this.services.errorInspector.showConnectionError(retry ?? this.retrySync);
  }

  /** The server may reduce a quantity below the maximum that the product page offers. */
  showReducedQuantities(items: readonly CartItem[]) {
    const { errorModalService, lang } = this.services;
    const amounts = items.flatMap(({ quantity, store_product: product }) =>
      product
        ? lang.templateAsString(texts.reducedAmount, {
            name: getProductLabel(product),
            amount: product.order_by_weight ? `${quantity} ${product.ordering_parameters.display_name}` : quantity,
          })
        : [],
    );
    if (amounts.length) void errorModalService.showMessage(amounts.join(' '));
  }

  /** Another device may have selected a store that doesn't sell a product of this page. */
  showDroppedItems(items: readonly CartItem[]) {
    const { errorModalService, get, lang } = this.services;
    if (!items.length) return;
    const names = new Set(items.flatMap(({ store_product }) => (store_product ? getProductLabel(store_product) : [])));
    void errorModalService.showMessage(lang.templateAsString(texts.notAdded, { names: [...names].join(', ') }));
    void get(ContextSync).refetch();
  }

  private describeRejected({ parts }: RejectedChanges) {
    const { lang } = this.services;
    const { cart, refusedChanges } = texts;
    const names = parts.map(({ item }) => item?.store_product?.name ?? item?.pseudo_product?.name ?? cart);
    return lang.template(refusedChanges, { names: [...new Set(names)].join(', ') });
  }

  /** Call after a successful request: dismisses the messages that offer a retry. */
  clear() {
    this.hasShownLostConnection = false;
    clearTimeout(this.interruptionTimer);
    this.interruptionTimer = undefined;
    this.hasRejection = false;
    this.rejectionMessage?.dismiss();
    this.rejectionMessage = undefined;
    this.services.errorInspector.cancelConnectionRetry(this.retrySync);
  }
}
