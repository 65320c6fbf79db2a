import { useEffect } from 'react';
import { NativeMobileBrightnessService } from '../../../platform/native/nativeMobileBrightnessService';
import { useServices } from '../../../shell/services';

/** In the phone app the screen is as bright as it can be while the card shows. `isCovered`: something else shows now. */
export function useFullBrightness(isCovered = false) {
  const { config, get, utilService } = useServices();
  const isOn = utilService.isMobileApp() && !config.disableLoyaltyCard;
  // This one first: who leaves from what covers the card has his own brightness again in the end.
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
