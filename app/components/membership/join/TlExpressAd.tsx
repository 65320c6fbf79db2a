/*
 * Renders the benefits as a list, then an optional plan picker and optional join buttons. It keeps
 * no state of its own: the plan selection and the clicks go to the parent through callbacks, and
 * the parent passes the selected plan back as the default. Prices and amounts come from the
 * membership settings and are filled into the benefit texts, which may contain markup and
 * placeholders.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { Markup } from '../../../shared/markup/Markup';
import type { ExpressSubscriptionPlan } from '../../../shared/records/membership';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { formatDollars } from '../express/plans';
import type { MembershipStatus } from '../express/rules';
import { getMembershipImage } from '../layout/getMembershipImage';
import { ExpressPlans } from './ExpressPlans';
import './TlExpressAd.css';
import { texts } from './texts';

interface TlExpressAdProps {
  /**
   * `name` and `desc` are templates that may use the keys of `values`, such as `${yearlyPrice}`.
   * `name` is also the React key, so it has to be unique within the list.
   */
  list: readonly { name: string; desc: string; icon: string }[];
  /** Used in the texts of the list. */
  cancellationDate: string;
  /** Without a label, no buttons are shown. */
  ctaButtonLabel?: string;
  onCtaButtonClicked?: () => void;
  /**
   * Belongs to the main button: without `ctaButtonLabel` it has no effect.
   */
  ctaLinkButtonLabel?: string;
  /** Markup. */
  ctaLinkButtonDescription?: string;
  onCtaLinkButtonClicked?: () => void;
  /**
   * If left out, no plan can be chosen here, since the picker needs an exact status.
   */
  userSubscriptionStatus?: MembershipStatus | 'UNAUTHENTICATED';
  eligibleSubscriptionPlans?: readonly ExpressSubscriptionPlan[];
  planIdToSubscribeTo?: number;
  onPlanSelectedCallback?: (planId: number) => void;
}

/** Benefits of the membership, with buttons to join. */
export const TlExpressAd = observer(function TlExpressAd({ list, cancellationDate, ...props }: TlExpressAdProps) {
  const { ctaButtonLabel, ctaLinkButtonDescription: description = '', eligibleSubscriptionPlans: plans } = props;
  const services = useServices();
  const { get, lang, mobileService } = services;
  // On mobile the tooltip is disabled, so the link's description is printed below the button
  // instead.
  const { isMobile } = mobileService;
  const settings = get(Membership).settings;
  const values = {
    date: cancellationDate,
    amount: formatDollars(services, settings.minimumOrderAmount),
    savingsAmount: formatDollars(services, settings.averageSavingsAmount),
    yearlyPrice: formatDollars(services, settings.plans.yearly.price),
    monthlyPrice: formatDollars(services, settings.plans.monthly.price, 2),
  };
  // A shopper who may still have a trial gets no plan picker, even if plans were passed, because
  // the status must be exactly `MEMBERSHIP_ELIGIBLE`.
  const canChoosePlan = settings.enablePlanPurchaseSelection && props.userSubscriptionStatus === 'MEMBERSHIP_ELIGIBLE';
  return (
    <div className="tl-express-ad">
      <ul>
        {list.map(({ name, desc, icon }) => (
          <li key={name}>
            <img src={getMembershipImage(icon)} alt="" width="48" height="48" />
            <strong>
              <Markup html={lang.template(name, values)} />
            </strong>
            <span>
              <Markup html={lang.template(desc, values)} />
            </span>
          </li>
        ))}
      </ul>
      {canChoosePlan && plans && (
        <section>
          <h2>{texts.chooseAPlan}:</h2>
          <ExpressPlans
            plans={plans}
            defaultSelectedPlanId={props.planIdToSubscribeTo}
            onPlanSelect={(planId) => props.onPlanSelectedCallback?.(planId)}
          />
        </section>
      )}
      {ctaButtonLabel && (
        <div className="tl-express-ad-buttons">
          <Button size="large" onClick={props.onCtaButtonClicked}>
            {ctaButtonLabel}
          </Button>
          {props.ctaLinkButtonLabel && (
            <>
              <Tooltip content={<Markup html={description} />} disabled={isMobile}>
                <Button variant="link" onClick={props.onCtaLinkButtonClicked}>
                  {props.ctaLinkButtonLabel}
                </Button>
              </Tooltip>
              {isMobile && (
                <small>
                  <Markup html={description} />
                </small>
              )}
            </>
          )}
        </div>
      )}
    </div>
  );
});
