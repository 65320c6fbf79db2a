/*
 * Holds the English wording of the order and purchase pages and joins it with the checkout
 * wording, which is passed as the second argument. Pages read labels from the result as plain
 * properties, so `PurchasePage` can use `texts.store` or `texts.selectAll` although neither is
 * listed below. Some entries are nested and are looked up by a value from an order, such as its
 * status or payment type. Renaming such a key breaks the lookup, while changing its text just
 * changes what the shopper reads.
 */
import { wording } from '../../../shell/wording';
import { texts as above } from '../../checkout/texts';

/**
 * The strings with `${...}` are in single quotes on purpose: the placeholders stay literal until a
 * template call fills them, as `PurchasePage` does with `purchaseNumber`. Several status keys
 * share one label, for example `authrequest`, `loaded` and `unassigned` all read "In Progress".
 * `orderStatusHelp` explains the five distinct labels and contains HTML, so a changed label has to
 * be changed there too. `paymentTypes` is keyed first by payment type and then by delivery or
 * pickup: `cash` with `pickup` gives "Cash - At Pickup".
 */
export const texts = wording(
  {
    addSelectedItems: 'Add Selected Item(s)',
    allowSubs: 'Allow Subs?',
    cancelled: 'CANCELLED',
    cateringOrderCancelMessage:
      'Sorry, you can’t cancel this order online.  Please contact your store directly to cancel your order.',
    cateringOrderModifyMessage:
      'Sorry, you can’t change this order online.  Please contact your store directly to change your order.',
    creditCardFormat: '${name} ${lastFourDigits}',
    dateAndTime: 'Date / Time',
    dateScheduled: 'Date Scheduled',
    deliveryInstructions: 'Delivery instructions',
    fulfillmentTime: 'Fulfillment Time',
    inStorePurchases: 'In-Store Purchases',
    itemsOrdered: 'Items Ordered',
    location: 'Location',
    modifyOrder: 'Modify Order',
    nextOrders: 'Next',
    notes: 'Notes',
    onlineOrderHistory: 'Online Order History',
    orderAddOn: {
      disclaimer:
        'Products are not guaranteed and charges will be reflected in final invoice. Cart level offers will not be applied to add on items.',
      headline: 'Forgot something? Add something quick before the order is ready for pick.',
      requestAddOn: 'Request Add On',
      tableHeader: 'Add On Request',
    },
    orderEditItems: 'Edit Items',
    orderHistoryView: {
      changePayment: 'Change Payment',
      editItems: 'Edit Items',
      reschedule: 'Reschedule',
    },
    orderId: 'Order ID',
    orderNotFound: "You don't have any orders yet.",
    orderPlaced: 'Order Placed',
    orderStatus: 'Order Status',
    orderStatuses: {
      authapproved: 'In Progress',
      autherror: 'In Progress',
      authrequest: 'In Progress',
      cancelled: 'Cancelled',
      done: 'Order Ready',
      inprogress: 'In Progress',
      loaded: 'In Progress',
      new: 'New',
      shipped: 'Complete',
      unassigned: 'In Progress',
    },
    orderStatusHelp:
      '<ul><li><b>New</b>: We have your order.</li><li><b>In Progress</b>: Your order is being prepared.</li><li><b>Cancelled</b>: The order was cancelled.</li><li><b>Order Ready</b>: Your order is packed and waits for you.</li><li><b>Complete</b>: You have your order.</li></ul>',
    orderType: 'Order Type',
    paid: 'Paid',
    paymentInformation: 'Payment Information',
    paymentTypes: {
      auth_capture: {
        delivery: 'Credit Card',
        pickup: 'Credit Card',
      },
      cash: {
        delivery: 'Cash',
        pickup: 'Cash - At Pickup',
      },
      credit: {
        delivery: 'Credit Card',
        pickup: 'Credit Card - At Pickup',
      },
      debit: {
        delivery: 'Debit',
        pickup: 'Debit - At Pickup',
      },
      external_auth: {
        delivery: 'Credit Card',
        pickup: 'Credit Card',
      },
      house_account: {
        delivery: 'House Account',
        pickup: 'House Account',
      },
      paypal: {
        delivery: 'Paypal',
        pickup: 'Paypal',
      },
    },
    previousOrders: 'Prev',
    pricePaid: 'Price Paid',
    purchaseDetails: 'Purchase Details',
    purchaseNumber: 'Purchase # ${id}',
    receiptId: 'Receipt ID',
    refundTotal: 'Refund Total',
    selectedItemsAdded: 'Selected item(s) have been added',
    status: 'Status',
    subtotal: 'Subtotal',
    toShoppingCart: 'to Cart',
    toShoppingCartLC: 'to cart.',
    toShoppingList: 'to Shopping List',
    toShoppingListLC: 'to shopping list.',
    trellisco: {
      pickupDetails: 'Pickup Details',
      poweredBy: 'Powered by',
      rateAndTip: 'Rate and Tip',
      trellisco: 'Trellisco',
      viewOrderProgress: 'View Order Progress',
    },
    aria: {
      selectDateRange: 'Select date range',
      selectOrderType: 'Select order type',
    },
  },
  above,
);
