import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CheckoutStepName } from '../core/steps';
import { texts } from './texts';

interface MissingStepHintProps {
  /** The one that is open, or that lacks something. */
  step: CheckoutStepName | null;
  /** "pickup" or "delivery" */
  fulfillmentType: string;
}

/** Why the order can't be placed yet. */
export const MissingStepHint = observer(function WhatIsMissing({ step, fulfillmentType }: MissingStepHintProps) {
  const { lang } = useServices();
  const missing: Partial<Record<CheckoutStepName, string>> = {
    pickup: texts.pleaseSelectPickup,
    schedule: lang.templateAsString(texts.pleaseSelectTimeslot, {
      fulfillmentType: fulfillmentType === 'pickup' ? texts.pickup : texts.delivery,
    }),
    contact: texts.pleaseFillContactInfo,
    payment: texts.pleaseSelectPaymentMethod,
    delivery: texts.pleaseSelectDeliveryAddress,
    orderDeliveryInstructions: texts.pleaseSaveInstructions,
    banner: texts.pleaseSelectBanner,
  };
  const text = step && missing[step];
  return text ? <p className="what-is-missing">{text}</p> : null;
});
