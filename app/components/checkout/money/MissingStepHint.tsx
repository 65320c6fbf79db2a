import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CheckoutStepName } from '../core/steps';
import { texts } from './texts';

interface MissingStepHintProps {
  /** The open step, or the first incomplete one. */
  step: CheckoutStepName | null;
  /** "pickup" or "delivery" */
  fulfillmentType: string;
}

/** Says which step has to be completed before the order can be placed. */
export const MissingStepHint = observer(function MissingStepHint({ step, fulfillmentType }: MissingStepHintProps) {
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
