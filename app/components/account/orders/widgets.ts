import { ofMarkup } from '../../../shared/widgets/ofMarkup';
import { lazyComponent } from '../../../shell/lazyLoading';

export const ReactOrderTotals = ofMarkup(
  lazyComponent(() => import('../../checkout/money/OrderTotals').then((code) => code.OrderTotals)),
  ['lineItems', 'boldLabels', 'styles'],
);

export const ReactOrderTrack = ofMarkup(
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
