/*
 * Promotes the app with a picture that opens the app store. The outer component decides from the
 * operating system, configuration and device whether there is anything to promote. The inner one
 * then reads the closed state from storage or a cookie, and shows the picture until the shopper
 * closes it.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import './MobileAppPromotionBanner.css';
import { texts } from './texts';

const KEY = 'hideMobilePromotionBanner';

/**
 * Needs at least one character after the equals sign, so a cookie with an empty value does not
 * count. The leading group keeps longer cookie names that merely end in the key from matching.
 */
const hasCookie = () => new RegExp(`(^|; )${KEY}=[^;]`).test(document.cookie);

/** Promotes the app in mobile browsers, if an image is configured for the operating system. */
export const MobileAppPromotionBanner = observer(function MobileAppPromotionBanner() {
  const { config, mobileService } = useServices();
  const os = mobileService.getMobileOs();
  const link = os && config.appStoreLinks[os];
  const picture = os && config.mobileAppPromotionBannerImageUrl[os];
  const isShown = link && picture && mobileService.isMobile && !mobileService.isMobileApp();
  return isShown && <Promotion link={link} picture={picture} />;
});

/** Stays closed on this device: the state is stored. */
const Promotion = observer(function Promotion({ link, picture }: { link: string; picture: string }) {
  const { storage, utilService } = useServices();
  // Starts hidden, so that a banner closed earlier does not flash before the storage has answered.
  const [isHidden, setHidden] = useState(true);
  useEffect(() => {
    void storage.getItem(KEY).then((isClosed) => setHidden(Boolean(isClosed) || hasCookie()));
  }, [storage]);

  function hide() {
    setHidden(true);
    void storage.setItem(KEY, true);
  }

  if (isHidden) return null;
  return (
    <aside className="app-promotion">
      <button type="button" aria-label={texts.aria.goToAppStore} onClick={() => utilService.openExtLink(link)}>
        <img src={getImageUrl(picture)} alt={texts.banner} />
      </button>
      <Button variant="plain" round iconBefore="icon-close" aria-label={texts.close} onClick={hide} />
    </aside>
  );
});
