import { ofMarkup } from '../../../shared/widgets/ofMarkup';
import { later } from '../../../shell/later';

export const ReactOrderTotals = ofMarkup(
  later(() => import('../../checkout/money/OrderTotals').then((code) => code.OrderTotals)),
  ['lineItems', 'boldLabels', 'styles'],
);

export const ReactOrderTrack = ofMarkup(
  later(() => import('./tracker/OrderTrack').then((code) => code.OrderTrack)),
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
