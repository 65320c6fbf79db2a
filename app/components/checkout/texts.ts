import { wording } from '../../shell/wording';
import { texts as above } from '../account/texts';

/** What an order is called, in the checkout and in the account. */
export const texts = wording(
  {
    cancelOrder: 'Cancel Order',
    creditsApplied: 'Credits Applied',
    offerDiscount: 'Coupons & Credits',
    orderDeliveryInstructions: {
      alcoholNotice: 'Unattended delivery is not available for orders containing alcohol',
      placeholder: 'Add delivery instructions (optional)',
      saveError: 'Sorry, something went wrong saving your written instruction. Please try again.',
      subtitle: 'Add delivery instructions',
      title: 'Delivery Instructions',
      unattendedDelivery: 'Leave my order at my door',
      warningWithoutUnattended: 'This option cannot be modified after the order has been created.',
      warningWithUnattended:
        'This option cannot be modified after the order has been created. You accept full responsibility for your order after it has been delivered unattended, including any loss due to theft or damage due to temperature sensitivity.',
    },
    orderDetails: 'Order Details',
    orderNote: 'Order Note',
    paymentMethod: 'Payment Method',
    pickupAt: 'Pickup At',
    store: 'Store',
    subscriptionTotal: 'Subscription Total',
    tax: 'Tax',
    tip: 'Tip',
  },
  above,
);
