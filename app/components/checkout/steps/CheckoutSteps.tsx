/*
 * Renders the checkout steps in the order of `steps.names` and connects each form to the flow. The
 * forms get their open, edit and close handling from the shared `steps` state and hand their
 * results to methods of `flow`. `useStepFocus` watches the same state: after a different step
 * opens or the last one closes, it finds the section by its `data-step` attribute and moves the
 * focus and, where needed, the scroll position there.
 */
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode, useEffect, useRef } from 'react';
import { pluralize } from '../../../shared/filters/text';
import { useServices } from '../../../shell/services';
import { CheckoutService } from '../core/checkoutService';
import type { StepProps } from '../core/steps';
import { PLACE_ORDER_ID } from '../money/PlaceOrderButton';
import { BannerForm } from './BannerForm';
import { CartCompareDialog } from './CartCompareDialog';
import { CartForm } from './CartForm';
import { ContactForm } from './ContactForm';
import type { CheckoutFlow } from './checkoutFlow';
import { DeliveryForm } from './DeliveryForm';
import { DeliveryInstructionsForm } from './DeliveryInstructionsForm';
import { PickupForm } from './PickupForm';
import { PaymentForm } from './payment/PaymentForm';
import { ScheduleForm } from './ScheduleForm';
import { StepsNotice } from './StepsNotice';
import type { StepName } from './stepOrder';
import type { StepsState } from './stepsState';
import { texts } from './texts';

export const CheckoutSteps = observer(function CheckoutSteps({ flow }: { flow: CheckoutFlow }) {
  const { cartService, get, reservationService, rootScope } = useServices();
  const checkout = get(CheckoutService);
  const { steps } = flow;
  const items = cartService.getCartTypeToItemsMap()[cartService.getCurrentCartType()];
  const count = cartService.countItems();
  const frame = useStepFocus(steps);

  // A step gets a `close` callback only once it is done, so a step that still lacks its data
  // offers no way to close without saving.
  const getStepProps = (step: StepName): StepProps => ({
    editMode: steps.open === step,
    hideChevron: steps.isDisabled(step),
    // The cast relies on the `CHECKOUT_STEPS` values that the forms pass being step names too.
    edit: ({ step: opened }) => steps.edit(opened as StepName),
    close: steps.isDone[step] ? () => steps.close() : undefined,
  });
  /** Orders fulfilled by Trellisco keep their store and address. */
  const getFulfillmentProps = (step: StepName) => {
    const props = getStepProps(step);
    return { ...props, hideChevron: props.hideChevron || rootScope.modifyingTrelliscoOrder };
  };

  // Functions instead of elements, so that only the forms listed in `steps.names` are created. The
  // `Record` type makes the compiler demand an entry for each `StepName`.
  const forms: Record<StepName, () => ReactNode> = {
    pickup: () => <PickupForm {...getFulfillmentProps('pickup')} onSave={(store) => flow.saveStore(store)} />,
    delivery: () => (
      <DeliveryForm
        {...getFulfillmentProps('delivery')}
        address={checkout.deliveryAddress}
        error={steps.addressError}
        onError={(error) => {
          steps.addressError = error;
        }}
        onSave={(address, hasStoreChanged) => flow.saveAddress(address, hasStoreChanged)}
        onCancel={() => void flow.cancelAddress()}
      />
    ),
    // A missing address becomes an empty object, from which the form derives an empty postal code.
    banner: () => (
      <BannerForm
        {...getFulfillmentProps('banner')}
        address={checkout.deliveryAddress ?? {}}
        onChangeBanner={() => flow.saveBanner()}
        onError={flow.showError}
      />
    ),
    schedule: () => <ScheduleForm {...getStepProps('schedule')} onSave={() => flow.saveTime()} />,
    orderDeliveryInstructions: () => (
      <DeliveryInstructionsForm
        {...getStepProps('orderDeliveryInstructions')}
        options={steps.getOptions('orderDeliveryInstructions')}
        onSave={(leaveUnattended) => flow.saveNote(leaveUnattended)}
      />
    ),
    contact: () => (
      <ContactForm
        {...getStepProps('contact')}
        contact={checkout.contact}
        onSave={(contact) => flow.saveContact(contact)}
        onError={flow.showError}
      />
    ),
    payment: () => (
      <PaymentForm
        {...getStepProps('payment')}
        stepNames={steps.names}
        suppressInitialAutoClose={flow.startsWithPayment}
        showDeferredPaymentNotice={reservationService.reservation?.full_auth_will_defer}
        onSave={(saved) => flow.savePayment(saved)}
        abortEdit={() => steps.close()}
      />
    ),
    cart: () => <CartForm items={items} title={`${count} ${pluralize(texts.item, count)}`} />,
  };

  return (
    <div ref={frame} className="checkout-steps">
      <StepsNotice flow={flow} />
      <CartCompareDialog items={items} />
      {steps.names.map((name) => (
        <Fragment key={name}>{forms[name]()}</Fragment>
      ))}
    </div>
  );
});

/** In pixels. The header covers this part of the page on phones. */
const HEADER_HEIGHT = 64;

/**
 * Scrolls to the opened step and focuses it. After the last step has closed, focuses its edit button. On phones, also
 * scrolls to "Place Order", unless the shopper had opened the step again and neither saved nor cancelled it.
 */
function useStepFocus({ isOpenedByShopper, open }: StepsState) {
  const { isMobile } = useServices().mobileService;
  const frame = useRef<HTMLDivElement>(null);
  // Starts with the step that is open at the first render, so mounting the page doesn't move the
  // focus.
  const last = useRef(open);
  useEffect(() => {
    // The effect also runs when only `isMobile` or `isOpenedByShopper` changes. `open` then equals
    // `before`, and nothing may move.
    const before = last.current;
    last.current = open;
    if (open === before) return;
    const find = (name: StepName | null) => frame.current?.querySelector<HTMLElement>(`[data-step="${name}"]`);
    // If `contact` gives way to `payment`, this is the payment section. If `payment` closes and no
    // step follows, it is the payment section again, because its edit button takes the focus.
    const section = find(open ?? before);
    if (!section) return;
    if (!open) {
      const button = section.querySelector<HTMLElement>('.checkout-form-edit');
      // Has to come before the `:focus-visible` check, which can only match a focused element.
      // `preventScroll` leaves the scrolling to the code below.
      button?.focus({ preventScroll: true });
      // Scrolls to the closed step only after a key press, when the focus has to be visible.
      if (!button?.matches(':focus-visible')) {
        if (isMobile && !isOpenedByShopper)
          document.getElementById(PLACE_ORDER_ID)?.scrollIntoView({ block: 'center' });
        return;
      }
    }
    // Forms may focus one of their fields themselves.
    if (!section.contains(document.activeElement)) section.focus({ preventScroll: true });
    // Scrolls only if the section starts under the header or ends below the window. In a window
    // 800 pixels high, a section from 100 to 700 stays where it is, while one from 40 to 500 is
    // scrolled.
    const { top, bottom } = section.getBoundingClientRect();
    if (top < HEADER_HEIGHT || bottom > window.innerHeight) section.scrollIntoView();
  }, [open, isMobile, isOpenedByShopper]);
  return frame;
}
