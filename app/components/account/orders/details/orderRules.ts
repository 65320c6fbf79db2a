/*
 * Derives the flags for the parts and buttons of the order page from the order, the configuration,
 * the session and the running actions. Nothing is stored: each call computes a new object. Shared
 * conditions such as `canModify` and `hasTrellisco` are worked out first and then narrowed for
 * single buttons.
 */
import type { Order } from '../../../../shared/records/order';
import { hasPage } from '../../../../shell/page';
import type { Services } from '../../../../shell/services';
import type { OrderActions } from '../changes/useOrderActions';

/**
 * Determines which parts and actions the order page shows. Must be called in an `observer`, because the result depends
 * on the order edit mode.
 */
export function getOrderRules(services: Services, order: Order, actions: OrderActions) {
  const { auth, config, eComLightService, mobileService, rootScope } = services;
  const { can_add_items, can_cancel, can_modify, ext_data, fulfillment_type, status } = order;
  // Without `ext_data` all three are undefined. The flags that need a link are then false, and the
  // reorder check falls back to `fulfillment_type`.
  const { source_cart_type, trellisco_order_url, pickup_status_url } = ext_data ?? {};
  const { modifyingOrder } = rootScope;
  const view = config.orderHistoryView;
  const isNew = status === 'new';
  const isCatering = source_cart_type === 'catering';
  const isInStore = auth.getContext().intent === 'instore';
  const isAddOnVisible =
    config.enableModifyOrderAddOn && Boolean(can_add_items || order.additional_order_items?.length);
  // Add-ons take the place of editing: once the add-on section is visible, the order counts as not
  // modifiable, even if `can_modify` is true.
  const canModify = can_modify && !isAddOnVisible;
  const hasTrellisco = config.trellisco.enableDelivery && Boolean(trellisco_order_url);
  const canTip = hasTrellisco && !view.disableTipAndRating && !isInStore;
  // Kept apart from `canModify`, so the modify button can be visible but disabled. The edit,
  // reschedule and payment buttons need both.
  const enableModifyButton = !isCatering && !modifyingOrder;
  const steps = config.newCheckoutFlow.checkoutPage.stepsOrder;
  // The reorder flag needs both comparisons to agree. A catering order in catering mode gives true
  // and true, so the button shows; a delivery order in catering mode gives false and true, so it
  // doesn't.
  return {
    isCatering,
    isInStore,
    isAddOnVisible,
    canRequestAddOn: Boolean(can_add_items) && hasPage(services, 'orderAddOn'),
    hasTracker: view.showOrderTracker,
    /**
     * True if the page shows its own title. With the tracker on a desktop the title is the heading of the account
     * frame.
     */
    hasTitle: !view.showOrderTracker || mobileService.isMobile,
    showCancelButton: Boolean(can_cancel),
    enableCancelButton: !actions.cancellingOrder && !isCatering,
    showModifyButton: canModify,
    enableModifyButton,
    showEditButton: canModify && enableModifyButton && view.useItemEditFlow,
    showRescheduleButton: canModify && enableModifyButton && view.useRescheduleOrderButton,
    showPaymentButton:
      canModify && enableModifyButton && !config.modifyOrder.readOnlyPayment && view.useModifyOrderPaymentButton,
    canTip,
    showTipButton: canTip && status === 'shipped',
    showOrderDetailButton: Boolean(trellisco_order_url) && !view.disableViewOrderProgress,
    showPickupDetailButton: Boolean(pickup_status_url) && /pickup$/.test(fulfillment_type),
    showInlineProgressButton: Boolean(trellisco_order_url) && isNew && !view.disableViewOrderProgress,
    showInlinePickupButton: Boolean(pickup_status_url) && isNew && view.showPickupDetailsButton,
    showTrelliscoSection: hasTrellisco && !view.showOrderTracker && status !== 'shipped',
    showReorderButton:
      !isNew &&
      ((source_cart_type ?? fulfillment_type) === 'catering') === (auth.getCurrentShoppingMode() === 'catering'),
    /** Product details exist only for products of the current shopping mode. */
    hasProductDetails: eComLightService.inEComLightMode ? isCatering : !isCatering,
    showTrelliscoLogo:
      config.shoppingSelector.delivery.fulfilledByTrellisco === true && fulfillment_type === 'delivery',
    showDeliveryInstructions:
      fulfillment_type === 'delivery' && steps.some(({ name }) => name === 'orderDeliveryInstructions'),
  };
}

/**
 * Inferred from the returned object, so a new flag needs no separate declaration.
 */
export type OrderRules = ReturnType<typeof getOrderRules>;
