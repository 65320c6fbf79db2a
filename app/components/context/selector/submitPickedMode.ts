/*
 * Handles the submit of the mode stage, from the prescription check to closing the dialog or
 * moving it to another stage. The choice is first held only as the selected type. If a store must
 * still be picked, nothing is saved here; otherwise `switchTo` saves the mode through `frame.save`
 * before any navigation or closing.
 */
import type { ShoppingMode } from '../../../shared/records/user';
import { wait } from '../../../shared/util/wait';
import type { Services } from '../../../shell/services';
import { switchMode } from '../model/switchMode';
import type { ModeChoice } from './modeChoice';
import { decideNextStep } from './modeDecisions';
import { confirmPrescriptionRemoval } from './prescriptionWarnings';
import { confirmChange } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';

/** Duration of the exit animation on phones, in milliseconds. */
const TRANSITION_DURATION = 700;

/**
 * Switches to the selected mode and shows the next stage. Prescriptions can only be delivered: other modes remove them
 * after confirmation.
 */
export async function submitPickedMode(services: Services, choice: ModeChoice, frame: SelectorFrame) {
  const { picked: mode } = choice;
  if (!mode) return;
  // Reassigned on each submit, so switching to delivery clears a consent left from an earlier
  // choice.
  frame.removesPrescriptions = mode !== 'delivery' && services.cartService.cartHasRxItem();
  if (frame.removesPrescriptions && !(await confirmPrescriptionRemoval(services, 'Pickup'))) return frame.close();
  const { eComLightService, mobileService, router, shoppingContextService } = services;
  const nextStep = decideNextStep(services, mode);
  shoppingContextService.setSelectedFulfillmentType(mode);
  // `ShoppingSelectorService` reads this flag when the dialog closes, then resets it.
  if (eComLightService.inEComLightMode) eComLightService.requiresRedirect = router.globals.current.name !== 'main.home';

  if (nextStep === 'storeSelector') {
    choice.modalTransition = mobileService.isMobile;
    if (choice.modalTransition) await wait(TRANSITION_DURATION);
    return frame.setShoppingSelectorStage(nextStep);
  }
  try {
    await switchTo(services, frame, mode);
    // Returns without closing, because the timeslot stage needs the same dialog.
    if (nextStep === 'timeslot') return frame.setShoppingSelectorStage(nextStep);
    // Any other value is a router state name.
    if (nextStep !== 'close') await router.stateService.go(nextStep);
  } catch (reason) {
    // A failed switch or navigation also ends here; the dialog then closes and the unsaved
    // selection is discarded.
    console.error('Context selector error:', reason);
  }
  frame.close();
}

async function switchTo(services: Services, frame: SelectorFrame, mode: ShoppingMode) {
  const { auth, cartService, config, eComLightService, router } = services;
  const params = {
    store_id: auth.getStore() ?? undefined,
    fulfillment_type: mode,
    delivery_postal_code: auth.getContext().deliveryPostalCode,
  };
  await confirmChange(services, frame, params, mode);
  // A falsy result must throw, or the cart reload and `setMode` would run for a mode that was not
  // saved.
  if (!(await frame.save(() => switchMode(services, mode)))) throw new Error('The shopping mode was not changed');
  await cartService.fetch();
  eComLightService.setMode(mode === 'catering');
  const { redirectTo, redirectParams } = config.shoppingSelector.catering;
  if (mode === 'catering' && redirectTo) await router.stateService.go(redirectTo, redirectParams, { reload: true });
}
