/*
 * Renders the banner that is meant for the current device.
 */
import { observer } from 'mobx-react-lite';
import { getImageUrl } from '../../../shared/images/assets';
import { useServices } from '../../../shell/services';

interface OnboardingImageProps {
  /** URLs for desktop and phones. Without a URL nothing is rendered. */
  wide?: string;
  phone?: string;
  alt: string;
}

export const OnboardingImage = observer(function OnboardingImage({ wide, phone, alt }: OnboardingImageProps) {
  const { mobileService } = useServices();
  // Neither URL stands in for the other: a step that passes just `wide`, as the login does, shows
  // no picture on mobile.
  const path = mobileService.isMobile ? phone : wide;
  return path && <img className="onboarding-picture" src={getImageUrl(path)} alt={alt} />;
});
