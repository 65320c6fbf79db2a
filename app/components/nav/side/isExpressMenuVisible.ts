import type { Services } from '../../../shell/services';

/** The membership is for those who have linked their account with the maker's. */
export const isExpressMenuVisible = ({ auth, config, express }: Services) =>
  config.tlExpress.enabled && Boolean(auth.user?.tl_linked) && express.isPlacementConfigEnabled('userDropdown');
