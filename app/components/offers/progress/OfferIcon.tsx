/*
 * Maps an offer's reward to an icon name, which serves both as CSS class and as part of the
 * fallback image's file name. A name configured in `offerIcons` therefore reaches both places.
 */
import { observer } from 'mobx-react-lite';
import { platformImage } from '../../../shared/images/assets';
import { Image } from '../../../shared/kit/Image';
import type { Offer } from '../../../shared/records/offer';
import type { ClientConfig } from '../../../shell/config/config';
import { useServices } from '../../../shell/services';
import './OfferIcon.css';

/** Name of the fallback icon, by the type of the discount. */
export function getOfferIconName(offer: Offer | undefined, { offerIcons }: Pick<ClientConfig, 'offerIcons'>) {
  // A missing offer or reward type counts as `cart`. A `percent` reward of 20 uses
  // `offerIcons.percent`, but one of 100 skips the configuration and gets `amount`, as does a type
  // without an entry.
  const { type = 'cart', value } = offer?.reward ?? {};
  return (type === 'percent' && value === 100 ? undefined : offerIcons[type]) ?? 'amount';
}

/** Small image of an offer. */
export const OfferIcon = observer(function OfferIcon({ offer }: { offer?: Offer }) {
  const { config } = useServices();
  const icon = getOfferIconName(offer, config);
  return (
    <span className={`offer-icon ${icon}`}>
      <Image
        src={offer?.images?.tile.medium ?? undefined}
        alt=""
        fallback={platformImage(`offer-${icon}.svg`)}
        fillStyle="contain"
      />
    </span>
  );
});
