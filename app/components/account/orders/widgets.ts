/*
 * Wraps two React components as markup widgets, each with the list of props it accepts. The
 * dynamic imports keep the components out of the code that loads with this module.
 */
import { createMarkupWidget } from '../../../shared/widgets/createMarkupWidget';
import { lazyComponent } from '../../../shell/lazyLoading';

export const ReactOrderTotals = createMarkupWidget(
  lazyComponent(() => import('../../checkout/money/OrderTotals').then((code) => code.OrderTotals)),
  ['lineItems', 'boldLabels', 'styles'],
);

/**
 * The names must match the props of `OrderTrack`, including those it passes on to
 * `OrderStatusPanel`.
 */
export const ReactOrderTrack = createMarkupWidget(
  lazyComponent(() => import('./tracker/OrderTrack').then((code) => code.OrderTrack)),
  [
    'orderId',
    'initialOrderStatus',
    'resources',
    'buttonSize',
    'showModifyButton',
    'showCancelButton',
    'showOrderDetailButton',
    'showPickupDetailButton',
    'showTipsRatingButton',
    'enableModifyButton',
    'enableCancelButton',
    'enableOrderDetailButton',
    'enablePickupDetailButton',
    'enableTipsRatingButton',
  ],
);
