/*
 * Holds the wording of the tracker: the notices about polling, the step labels, and the titles,
 * descriptions and buttons for an order's status. The parent folder's texts are handed to
 * `defineTexts` along with them.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The keys under `label`, `description` and `title` are the values of `OrderTrackStage`, so
 * `label[step]` turns 'inProgress' into 'In Progress'. A new stage needs an entry in each of the
 * three. The tests repeat the notices, step labels and several button texts literally, so new
 * wording must be changed there too.
 */
export const texts = defineTexts(
  {
    orderTracker: {
      app: {
        orderPlacedModifyNotice:
          'You can still add or remove items for this order, reschedule the pickup or delivery time, and change the payment method.',
        updatingError: 'Sorry, something went wrong checking for order updates.',
        updatingSuccess: 'Your order has been updated',
      },
      orderProgress: {
        label: {
          inProgress: 'In Progress',
          orderCancelled: 'Order Cancelled',
          orderComplete: 'Order Complete',
          orderPlaced: 'Order Placed',
        },
      },
      orderStatus: {
        cancelButton: 'Cancel Order',
        description: {
          inProgress:
            "We'll notify you if there are any changes. Your perishables will be temperature controlled while in-store and carefully handled until you receive your order.",
          orderCancelled: 'Your order was cancelled',
          orderComplete: 'Your order was completed',
          orderPlaced: 'We will inform you when your shopper starts shopping.',
        },
        modifyButton: 'Modify Order',
        pickupDetailsButton: 'Pickup Details',
        providedBy: 'By',
        providedByTrelliscoLogoAria: 'Provided By Trellisco',
        tipsRatingButton: 'Tips & Rating',
        title: {
          inProgress: 'Your shopper has started shopping for this order.',
          orderCancelled: 'Order Cancelled',
          orderComplete: 'Thank you for shopping with Dunmore.',
          orderPlaced: 'We have received your order.',
        },
        viewOrderProgressButton: 'View Order Progress',
      },
    },
  },
  parentTexts,
);
