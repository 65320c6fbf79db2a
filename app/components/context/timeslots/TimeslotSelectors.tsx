/*
 * Connects the timeslot picker to the shopping context. The outer component works out the
 * fulfillment type and uses it in the key of the inner one, which gets entries, errors and the
 * `load` and `reserve` actions from `useTimeslots`. The inner component then shows either a reload
 * notice or the picker, whose clicks lead back to `reserve`. Wording, checkbox rules and the
 * reserved timeslot are taken from texts, config and services on each render.
 */
import { observer } from 'mobx-react-lite';
import { getContextKey } from '../../../platform/session/contextCache';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import type { CartCompareResult } from '../compare/compareCartService';
import type { PickerTextOverrides } from './pickerTexts';
import { TimeSlots } from './TimeSlots';
import { texts } from './texts';
import { useTimeslots } from './useTimeslots';

export interface TimeslotSelectorsProps {
  /** Delivery address, if it isn't the one of the context. */
  address?: UserAddress;
  /** False for a read-only list. */
  timeslotsAreSelectable: boolean;
  /**
   * Not read in the components here, but passed on to `useTimeslots` with the other props.
   */
  filterBlackouts?: boolean;
  /**
   * Only adds a class to the wrapper; the picker itself isn't told.
   */
  isCondensed?: boolean;
  /** Called after a successful reservation. */
  navigateToNextStep?: () => void;
  navigateToNextStepFailed?: () => void;
  onLoad?: () => void;
  onReady?: () => void;
  /** Called if fetching or reserving fails; without a failure if the shopper declined the change. */
  onError?: (failure: unknown) => void;
  onAfterCartCompareConfirm?: (comparison: CartCompareResult) => void;
}

/**
 * Fetches timeslots and reserves the selected one. Remounts when store or mode changes, because the timeslots differ.
 */
export const TimeslotSelectors = observer(function TimeslotSelectors(props: TimeslotSelectorsProps) {
  const services = useServices();
  const type = getFulfillmentType(services);
  // A new key makes React discard the inner component with its state, so entries and the chosen
  // day of one store or mode can't show up under another.
  return <ContextTimeslots key={`${type} ${getContextKey(services)}`} type={type} {...props} />;
});

const ContextTimeslots = observer(function ContextTimeslots(props: TimeslotSelectorsProps & { type: ShoppingMode }) {
  const { isCondensed, timeslotsAreSelectable, type } = props;
  const { analytics, cartService, config, reservationService, router } = useServices();
  // `entries` is unset until a list has been loaded, which the picker shows as loading; an empty
  // array means that there are no timeslots.
  const { entries, error, failure, load, rejectionMessage, reserve } = useTimeslots(type, props);
  // Both settings come from the delivery section, so they are combined with `isDelivery` below.
  // The checkbox threshold is read from the section of the current type instead.
  const { fulfilledByTrellisco, showAvailableTimeslotsOnlyCheckbox } = config.shoppingSelector.delivery;
  const isDelivery = type === 'delivery';
  const classes = [
    'timeslot-selectors',
    isCondensed && 'checkout-width-override',
    isDelivery && fulfilledByTrellisco && 'fulfilled-by-trellisco',
  ];
  // A failure replaces the picker with the reload notice only if there is no rejection message.
  // With one, the picker stays, so the shopper can see the message and choose another timeslot.
  return (
    <div className={classes.filter(Boolean).join(' ')}>
      {failure && !rejectionMessage ? (
        <Alert type="error" live>
          <p>{texts.cantLoadTimeslots}</p>
          <Button size="small" onClick={() => void load()}>
            {texts.reload}
          </Button>
        </Alert>
      ) : (
        <TimeSlots
          timeSlots={entries ?? []}
          isLoading={!entries}
          onTimeSlotSelected={reserve}
          selectedTimeSlot={reservationService.reservation}
          i18n={getPickerTexts(isDelivery, rejectionMessage)}
          error={error}
          readOnly={!timeslotsAreSelectable}
          onDaySelected={() => analytics.logEvent('fulfillment timeslot day of week button', 'click')}
          onWeekChanged={({ currentPage, newPage }) =>
            analytics.logEvent(`fulfillment timeslot ${newPage > currentPage ? 'next' : 'last'} week button`, 'click')
          }
          alwaysShowAvailabilityCheckbox={isDelivery && showAvailableTimeslotsOnlyCheckbox}
          availabilityCheckboxThreshold={config.shoppingSelector[type].timeslotAvailabilityCheckboxThreshold}
          onGoToCart={() => void router.stateService.go('main.checkout.cartV2')}
          hasRxItem={cartService.cartHasRxItem()}
        />
      )}
    </div>
  );
});

/** Maps modes such as catering to the one that the server knows. */
function getFulfillmentType({ config, shoppingContextService }: Services): ShoppingMode {
  const { effectiveMode: mode } = shoppingContextService;
  // If the section for `catering` has `behaveAs` set to `pickup`, the result is `pickup`; a mode
  // without the setting is used as it is.
  return config.shoppingSelector[mode].behaveAs ?? mode;
}

/**
 * Translates between the names of the shared texts and those of the picker, for example `lastWeek`
 * to `previousWeek`. A rejection message takes the place of the notice for an empty list; without
 * one, the notice depends on delivery or pickup.
 */
function getPickerTexts(isDelivery: boolean, rejectionMessage?: string): PickerTextOverrides {
  return {
    availabilityCheckboxLabel: texts.availableTimeslotsOnly,
    goToCart: texts.goToCart,
    moreTimes: texts.moreTimes,
    nextWeek: texts.nextWeek,
    previousWeek: texts.lastWeek,
    changeWeek: texts.changeWeek,
    noTimeslotsAvailableMessage:
      rejectionMessage || (isDelivery ? texts.noTimeslotsAvailableDelivery : texts.noTimeslotsAvailablePickup),
    rxWarning: texts.rx.timeslotWarning,
    aria: { daySelection: texts.aria.daySelection },
    day: { today: texts.today },
    timeSlot: {
      selected: texts.selected,
      unavailable: texts.unavailable,
      hideDetail: texts.hideDetails,
      showDetail: texts.showDetails,
      select: texts.select,
      deliveryFeeLabel: texts.deliveryFees,
      shopFeeLabel: texts.pickFees,
      free: texts.free,
      noAlcohol: texts.noAlcohol,
      highDemand: texts.timeslotsHighDemand,
    },
  };
}
