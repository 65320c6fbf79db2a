import { useEffect } from 'react';
import { NativeMobileBrightnessService } from '../../../platform/native/nativeMobileBrightnessService';
import { useServices } from '../../../shell/services';

/**
 * Sets full screen brightness in the phone app while the card is visible. `isCovered` pauses it while other content
 * covers the card.
 */
export function useFullBrightness(isCovered = false) {
  const { config, get, mobileService } = useServices();
  const isOn = mobileService.isMobileApp() && !config.disableLoyaltyCard;
  // Has to be the first effect: if both clean up, the original brightness is restored last.
  useEffect(() => {
    if (!isOn || !isCovered) return;
    const brightness = get(NativeMobileBrightnessService);
    void brightness.pauseFullBrightnessMode();
    return () => void brightness.resumeFullBrightnessMode();
  }, [get, isCovered, isOn]);
  useEffect(() => {
    if (!isOn) return;
    const brightness = get(NativeMobileBrightnessService);
    void brightness.enableFullBrightnessMode();
    return () => void brightness.resetBrightnessMode();
  }, [get, isOn]);
}
