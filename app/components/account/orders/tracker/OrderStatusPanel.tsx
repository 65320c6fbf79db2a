/*
 * Shows the title, description and actions for one stage of an order. The panel itself decides on
 * the texts and the notice, while `getButtons` turns the same props into a list of button
 * descriptions that the panel filters and renders. The stage comes first: the flags can hide or
 * disable a button, but cannot bring one into a stage it does not belong to.
 */
import { observer } from 'mobx-react-lite';
import { ariaDisabled } from '../../../../shared/kit/ariaDisabled';
import { Button } from '../../../../shared/kit/Button';
import { Tooltip } from '../../../../shared/kit/Tooltip';
import { OrderTrackStage, type Stage } from './orderStages';
import { texts } from './texts';

export interface OrderStatusPanelProps {
  stage: Stage;
  resources: {
    /** "pickup" or "delivery". */
    fulfillmentTypeLang: string;
    /** URL of the Trellisco logo. */
    poweredByTrellisco: string;
    /**
     * Replaces the standard label of the modify button; if undefined, the standard one is used.
     */
    modifyButtonLang?: string;
  };
  buttonSize?: 'small' | 'regular' | 'large';
  /**
   * An omitted `show` or `enable` flag counts as true, since the code looks for an explicit
   * `false`.
   */
  showModifyButton?: boolean;
  showCancelButton?: boolean;
  showOrderDetailButton?: boolean;
  showPickupDetailButton?: boolean;
  showTipsRatingButton?: boolean;
  enableModifyButton?: boolean;
  enableCancelButton?: boolean;
  enableOrderDetailButton?: boolean;
  enablePickupDetailButton?: boolean;
  enableTipsRatingButton?: boolean;
  /** Reasons for disabled buttons, shown as tooltips. */
  noModifyReason?: string;
  noCancelReason?: string;
  /**
   * The callbacks do not affect visibility: a button without one is still shown.
   */
  onModify?: () => void;
  onCancel?: () => void;
  onOrderDetail?: () => void;
  onPickupDetail?: () => void;
  onTipRating?: () => void;
}

const { ORDER_PLACED, ORDER_COMPLETE, CANCELLED_STAGE } = OrderTrackStage;

/** Description and actions of the current stage. */
export const OrderStatusPanel = observer(function OrderStatusPanel(props: OrderStatusPanelProps) {
  const { stage, resources, buttonSize: size } = props;
  // These defaults serve the notice below. `getButtons` reads the props again and applies the same
  // default by comparing with `false`, so both places must be changed together.
  const { enableModifyButton = true, showModifyButton = true } = props;
  const { app, orderStatus } = texts.orderTracker;
  // The key remounts the panel when the stage changes. Buttons with a reason use `ariaDisabled` in
  // place of `disabled`, because a natively disabled button cannot take focus and its tooltip
  // would be out of reach for the keyboard. The tooltip is switched off while the button is
  // enabled.
  return (
    <div key={stage} className="order-track-panel">
      <h2>{orderStatus.title[stage]}</h2>
      <p>{orderStatus.description[stage]}</p>
      {stage === ORDER_PLACED && enableModifyButton && showModifyButton && <p>{app.orderPlacedModifyNotice}</p>}
      {stage !== CANCELLED_STAGE && (
        <>
          <p className="order-track-provider">
            {resources.fulfillmentTypeLang} {orderStatus.providedBy}
            <img src={resources.poweredByTrellisco} alt={orderStatus.providedByTrelliscoLogoAria} />
          </p>
          <div className="order-track-buttons">
            {getButtons(props)
              .filter(({ isShown }) => isShown)
              .map(({ isShown, isEnabled, label, reason, ...button }) => (
                <Tooltip key={label} content={reason} disabled={isEnabled}>
                  <Button {...button} size={size} {...(reason ? ariaDisabled(!isEnabled) : { disabled: !isEnabled })}>
                    {label}
                  </Button>
                </Tooltip>
              ))}
          </div>
        </>
      )}
    </div>
  );
});

/** All buttons are shown and enabled by default. */
function getButtons(props: OrderStatusPanelProps) {
  const { stage, resources } = props;
  const { orderStatus } = texts.orderTracker;
  // Splits the buttons into two groups: a placed order offers modify and cancel, later stages
  // offer order progress and pickup details. `ORDER_COMPLETE` adds the rating button to the second
  // group. In the cancelled stage the panel leaves out the whole block, so this list is not used.
  const isPlaced = stage === ORDER_PLACED;
  // The array order is the display order. Labels are React keys, so buttons shown together need
  // different ones. Fields other than `isShown`, `isEnabled`, `label` and `reason` are passed on
  // to `Button` as props.
  return [
    {
      isShown: props.showModifyButton !== false && isPlaced,
      isEnabled: props.enableModifyButton !== false,
      label: resources.modifyButtonLang ?? orderStatus.modifyButton,
      reason: props.noModifyReason,
      onClick: props.onModify,
    },
    {
      isShown: props.showOrderDetailButton !== false && !isPlaced,
      isEnabled: props.enableOrderDetailButton !== false,
      label: orderStatus.viewOrderProgressButton,
      onClick: props.onOrderDetail,
    },
    {
      isShown: props.showPickupDetailButton !== false && !isPlaced,
      isEnabled: props.enablePickupDetailButton !== false,
      label: orderStatus.pickupDetailsButton,
      variant: 'outline' as const,
      onClick: props.onPickupDetail,
    },
    {
      isShown: props.showCancelButton !== false && isPlaced,
      isEnabled: props.enableCancelButton !== false,
      label: orderStatus.cancelButton,
      reason: props.noCancelReason,
      variant: 'link' as const,
      color: 'highlight' as const,
      onClick: props.onCancel,
    },
    {
      isShown: props.showTipsRatingButton !== false && stage === ORDER_COMPLETE,
      isEnabled: props.enableTipsRatingButton !== false,
      label: orderStatus.tipsRatingButton,
      color: 'secondary' as const,
      onClick: props.onTipRating,
    },
  ];
}
