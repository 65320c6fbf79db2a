import { isMobileWeb } from '../../shell/platformChecks';
import { useServices } from '../../shell/services';
import { useMediaQuery } from '../kit/useMediaQuery';

// Components that use these hooks must be an `observer`.

/** True for the phone layout in a browser. `mobileService.isMobile` also includes the phone app. */
export const useIsMobile = () => isMobileWeb(useServices().config);

/** True if table rows have to be stacked: on phones, and in windows that are narrow relative to the font size. */
export function useStackedRows() {
  const isNarrow = useMediaQuery('(width < 50rem)');
  return useServices().mobileService.isMobile || isNarrow;
}

/** URL of the logo link: the retailer's web site if it is connected, else the home page. */
export function useHomeUrl() {
  const { enable, url } = useServices().config.dotComModule;
  return enable ? url : '/';
}
