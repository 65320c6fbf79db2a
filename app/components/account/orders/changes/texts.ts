/*
 * Holds the wording for cancelling, modifying and paying for a placed order, and combines it
 * through `defineTexts` with the texts of the parent folder.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `parentTexts` supplies the entries that useOrderActions reads from this object but that are not
 * listed here, such as `yes`, `no`, `continue` and `openingOrder`.
 */
export const texts = defineTexts(
  {
    cancelOrderModal: {
      cancelOrderNo: "No, Don't Cancel",
      cancelOrderYes: 'Yes, Cancel My Order',
      cancelQuestion: 'Are you sure you want to cancel your order?',
      modifyOrder: 'Modify Order',
      pleaseDontCancel:
        'You can add new items or change time slots anytime before your shopper starts to shop the order',
    },
    orderCancellationConfirmation: 'Are you sure you want to cancel this order?',
    orderModificationTooLate: 'There has been an update on your order status and it can no longer be modified online.',
    orderModItemsUnavailableWarning: 'The following item(s) are not available and may be removed:',
    paymentInformationNotUpdated: 'Payment information was not updated',
    paymentInformationUpdated: 'Payment information has been updated',
    updateCreditCardNotice: '',
  },
  parentTexts,
);
