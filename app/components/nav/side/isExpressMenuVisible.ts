import type { Services } from '../../../shell/services';

/** The membership requires a linked account (`tl_linked`). */
export const isExpressMenuVisible = ({ auth, config, express }: Services) =>
  config.tlExpress.enabled && Boolean(auth.user?.tl_linked) && express.isPlacementConfigEnabled('userDropdown');
