import { readApiError } from '../../../platform/http/apiFailure';
import type { OpenWindow } from '../../../shared/modals/modals';
import type { CartItem } from '../../../shared/records/cart';
import { LostCode } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import { spokenName } from '../../product/record/products';
import { goesAgain, RefusedChanges } from './refusedChanges';
import { texts } from './texts';

/** What the shopper is told when his changes don't reach the server. */
export class SyncFailures {
  private last: unknown;
  private isLossTold = false;
  private isRefused = false;
  private refusalNotice: OpenWindow<void> | undefined;

  constructor(
    private readonly services: Services,
    private readonly syncAgain: () => Promise<unknown>,
  ) {}

  /**
   * Changes that were sent together fail together: he is told once, and once of a lost connection. Who waits for it is told
   * each time, and can go on from there with `tryAgain`. For who doesn't, what is refused goes again by itself first.
   */
  tell(failure: unknown, tryAgain?: () => Promise<unknown>, isWaitedFor = true) {
    const { errorInspector, errorModalService } = this.services;
    if (this.last === failure || failure instanceof LostCode) return;
    this.last = failure;
    if (failure instanceof RefusedChanges) void errorModalService.tell(this.nameRefused(failure));
    else if (goesAgain(failure)) {
      const isKnown = this.isRefused && !this.refusalNotice;
      this.isRefused = true;
      if (!isWaitedFor && !isKnown) return;
      const message = texts.defaultErrorMessage + texts.tryAgainPolite;
      this.refusalNotice = errorModalService.open(message, texts.ok, undefined, undefined, true);
    } else if (readApiError(failure).status) errorInspector.tell(failure);
    else if (tryAgain || !this.isLossTold) {
      this.isLossTold = true;
      void errorInspector.showLostConnection(tryAgain ?? this.syncAgain);
    }
  }

  /** The store may give less of a product than its page lets one choose. */
  tellReduced(items: readonly CartItem[]) {
    const { errorModalService, lang } = this.services;
    const amounts = items.flatMap(({ quantity, store_product: product }) =>
      product
        ? lang.templateAsString(texts.reducedAmount, {
            name: spokenName(product),
            amount: product.order_by_weight ? `${quantity} ${product.ordering_parameters.display_name}` : quantity,
          })
        : [],
    );
    if (amounts.length) void errorModalService.tell(amounts.join(' '));
  }

  private nameRefused({ parts }: RefusedChanges) {
    const { lang } = this.services;
    const { cart, refusedChanges } = texts;
    const names = parts.map(({ item }) => item?.store_product?.name ?? item?.pseudo_product?.name ?? cart);
    return lang.template(refusedChanges, { names: [...new Set(names)].join(', ') });
  }

  /** The server has answered again: what it has taken meanwhile isn't to be tried once more. */
  end() {
    this.isLossTold = false;
    this.isRefused = false;
    this.refusalNotice?.dismiss();
    this.refusalNotice = undefined;
    this.services.errorInspector.endLostConnection(this.syncAgain);
  }
}
