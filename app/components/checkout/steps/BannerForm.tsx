/*
 * Lets the shopper pick the banner that delivers the order, out of those available for the postal
 * code of the address. `BannerForm` draws the step frame around the current banner and passes the
 * address and callbacks on to `Banners`, which fetches the available slugs and shows the selector.
 * A pick goes through `changeBanner` first. `onChangeBanner` runs only if that gives a truthy
 * result, and a failure of either one goes to `onError`.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Alert } from '../../../shared/kit/Alert';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { BannerSelector } from '../../context/selector/BannerChooser';
import { texts as selectorTexts } from '../../context/selector/texts';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import './BannerForm.css';
import { changeBanner } from './fulfillmentChanges';

interface BannerFormProps extends StepProps {
  address: UserAddress;
  onChangeBanner: () => Promise<void>;
  onError: (failure: unknown) => void;
}

/** Step for choosing the banner (brand) that delivers the order. */
export const BannerForm = observer(function BannerForm({ address, onChangeBanner, onError, ...step }: BannerFormProps) {
  const { auth, config } = useServices();
  // In edit mode, or when the user has no store yet, the title falls back to the `whereToShop`
  // text. Without a banner there is no icon either.
  const banner = auth.user?.store?.store_banner;
  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.BANNER}
      className="banner-form"
      icon={banner && <BannerImage bannerSlug={banner.key} />}
      title={(!step.editMode && banner?.name) || selectorTexts.whereToShop}
    >
      <Alert type="warn-light" disableBorder smallText>
        {config.multipleBanners.changeStoreMessage}
      </Alert>
      <Banners {...{ address, onChangeBanner, onError }} />
    </StepFrame>
  );
});

/** Banners that deliver to the address. */
const Banners = observer(function Banners(props: Omit<BannerFormProps, keyof StepProps>) {
  const { address, onChangeBanner, onError } = props;
  const services = useServices();
  const { auth, config, storesService } = services;
  const postalCode = address.postal_code ?? '';
  const { value, failure, retry } = useFetched(postalCode, () =>
    storesService.fetchBanners({ delivery_postal_code: postalCode }),
  );
  const [changing, setChanging] = useState<string>();

  async function select(slug: string) {
    // Ignores a pick while an earlier one is still being processed.
    if (changing) return;
    setChanging(slug);
    try {
      // Waiting for `onChangeBanner` inside the `try` keeps the new slug selected until the flow
      // has finished, and sends its rejection to `onError` as well.
      if (await changeBanner(services, slug, address)) await onChangeBanner();
    } catch (reason) {
      onError(reason);
    }
    // Reached after success, refusal and failure alike. The selector then goes back to the store's
    // banner, so a pick that didn't go through no longer looks selected.
    setChanging(undefined);
  }

  if (failure) return <LoadFailure onRetry={retry} />;
  if (!value) return <LoadingDots />;
  return (
    <BannerSelector
      banners={config.multipleBanners.banners}
      availableBannerSlugs={value.items}
      hideUnavailableBanners
      selected={changing ?? auth.user?.store?.store_banner?.key}
      onSelect={(slug) => void select(slug)}
    />
  );
});
