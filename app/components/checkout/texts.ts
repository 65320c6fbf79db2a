import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../payment/texts';

/** Texts about orders, for the checkout and the account. */
export const texts = defineTexts(
  {
    addPromoCode: 'Add promo code',
    allowSubstitutionCart: 'Allow Substitutions for All Items in the Cart',
    cancelOrder: 'Cancel Order',
    creditsApplied: 'Credits Applied',
    deliveryTime: 'Delivery Time',
    discardChanges: 'Discard Changes',
    editNotesOnSubstitution: 'Edit Notes & Substitutions',
    enterPromoCode: 'Enter Promo Code',
    itemTotal: 'Item Total',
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
    orderCantBeModified: 'Your order can no longer be modified.',
    orderDetails: 'Order Details',
    orderNote: 'Order Note',
    pickupAt: 'Pickup At',
    pickupStore: 'Pickup Store',
    pickupTime: 'Pickup Time',
    promoCodeApplied: 'Promo Codes Applied',
    refundTotal: 'Refund Total',
    store: 'Store',
    subscriptionTotal: 'Subscription Total',
    substitute: 'Substitute',
    substitution: 'Substitution',
    substitutionForAllItems: 'Allow substitutions for all cart items?',
    substitutionHelp: 'If something is out of stock, your shopper may bring a similar product in its place.',
    tax: 'Tax',
    tip: 'Tip',
    aria: {
      removeItemFromCartConfirmation: 'Are you sure you want to remove ${item} from your cart?',
      substituteFor: '${substitute} ${product}',
    },
  },
  parentTexts,
);
