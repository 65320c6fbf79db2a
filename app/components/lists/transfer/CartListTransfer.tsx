/*
 * Renders the question of what happens to the items when the shopper switches between cart and
 * in-store list. The pending switch, its item counts and its progress live in
 * `CartListTransferService`, which must be initialized before this renders. `getTransferTexts`
 * turns the counts into wording, and the buttons hand the decision back to the service. The
 * component itself remembers only which button was pressed.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import type { ShoppingMode } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import type { CartCompareResult } from '../../context/compare/compareCartService';
import { texts as changeTexts } from '../../context/compare/texts';
import { MODE_ICONS } from '../../context/selector/SelectorHeader';
import './CartListTransfer.css';
import { CartListTransferService } from './cartListTransferService';
import { texts } from './texts';

/** Asks whether to transfer items between the cart and the in-store list. */
export const CartListTransfer = observer(function CartListTransfer() {
  const services = useServices();
  const { config, get, router } = services;
  const transfer = get(CartListTransferService);
  const { transferData, transferStatus, updatedContext } = transfer;
  // The service reports only that something is in progress. This tells which button started it, so
  // that one shows the loading state while all three are disabled.
  const [pendingAction, setPendingAction] = useState<'transfer' | 'continue'>();
  // The fallback data of `CartListTransferPage` has no `customCartCompare`, so it has to be read
  // with optional chaining below.
  const { customCartCompare } = transferData as CartCompareResult;
  const { continueText, followUp, message, title, transferText } = getTransferTexts(services);
  // Without transferable items the transfer button disappears and the continue button becomes the
  // filled one.
  const hasTransferable = transferData.numTransferable > 0;
  const isBusy = transferStatus.inProgress;
  const icon = MODE_ICONS[updatedContext as ShoppingMode];

  function transferItems() {
    setPendingAction('transfer');
    // A target state is passed only on the cart page with `oneCart` enabled; in other cases the
    // service gets undefined. The route is read on click, not on render.
    const leavesCart = config.oneCart.enabled && router.globals.current.name === 'main.checkout.cartV2';
    void transfer.transferItems(leavesCart ? 'main.home' : undefined);
  }

  function continueWithoutItems() {
    setPendingAction('continue');
    transfer.completeContextSwitch();
  }

  return (
    <section className={`cart-list-transfer ${updatedContext}-context`}>
      {icon && <FontIcon className={icon} />}
      {config.customCartCompare.enabled && customCartCompare?.message && (
        <Alert type="warning">
          <Markup html={customCartCompare.message} />
        </Alert>
      )}
      <h2>{title}</h2>
      <p>{message}</p>
      <p>{followUp}</p>
      {hasTransferable && (
        <Button fullWidth disabled={isBusy} loading={isBusy && pendingAction === 'transfer'} onClick={transferItems}>
          {transferText}
        </Button>
      )}
      <Button
        fullWidth
        variant={hasTransferable ? 'outline' : 'filled'}
        disabled={isBusy}
        loading={isBusy && pendingAction === 'continue'}
        onClick={continueWithoutItems}
      >
        {continueText}
      </Button>
      <Button fullWidth variant="plain" disabled={isBusy} onClick={() => transfer.cancelContextSwitch()}>
        {texts.cancel}
      </Button>
    </section>
  );
});

/** Texts for transferring all, some or no items. */
function getTransferTexts({ config, get, lang, shoppingContextService }: Services) {
  // Reads the same service as the component, so the texts follow its counts and contexts.
  const { initialContext, transferData, updatedContext } = get(CartListTransferService);
  const { numCustom, numTotal, numTransferable } = transferData;
  const { messageTransferAvailable, messageTransferUnavailable, ...words } = changeTexts.transferBetweenCartAndList;
  // Every context except `instore` counts as the cart, even the empty string that the page passes
  // if the initial one is unknown.
  const nameOf = (context: string) => (context === 'instore' ? texts.inStoreList : texts.shoppingCart);
  const updated = config.shoppingSelector[updatedContext as ShoppingMode];
  const fill = (template: string) =>
    lang.templateAsString(template, {
      ...{ numCustom, numTotal, numTransferable },
      initialCartOrList: nameOf(initialContext),
      updatedCartOrList: nameOf(updatedContext),
      initialContextTitle: shoppingContextService.getShoppingModeTitle(initialContext as ShoppingMode),
      updatedContextTitle: updated?.shortTitle || updated?.title,
    });
  // Both branches below use this key, so `remainingProducts` and `remainingProductsWithCustom`
  // must exist in the available and the unavailable messages alike.
  const rest = numCustom ? 'remainingProductsWithCustom' : 'remainingProducts';
  // `transferText` is missing here, which fits the component: it hides the transfer button in the
  // same case.
  if (!numTransferable)
    return {
      title: fill(words.titleTransferUnavailable),
      message: fill(messageTransferUnavailable.msg),
      followUp: fill(messageTransferUnavailable[rest]),
      continueText: fill(words.yesContinue),
    };
  const { allMsg, question, someMsg } = messageTransferAvailable;
  // With 5 of 5 transferable, `allMsg` and the bare question appear. With 3 of 5, of which 1 is
  // custom, `someMsg` appears and the question is followed by `remainingProductsWithCustom`.
  const isAll = numTransferable === numTotal;
  return {
    title: fill(words.titleTransferAvailable),
    message: fill(isAll ? allMsg : someMsg),
    followUp: fill(isAll ? question : `${question} ${messageTransferAvailable[rest]}`),
    continueText: texts.no,
    transferText: fill(words.yesTransferItems),
  };
}
