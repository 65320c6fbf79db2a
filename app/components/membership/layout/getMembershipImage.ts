import type { Services } from '../../../shell/services';

/** Images of the lazy-loaded membership chunk. */
const bundledImages = import.meta.glob<string>('../images/**/*.*', {
  eager: true,
  query: '?no-inline',
  import: 'default',
});

/** Returns the URL of an image from the settings. */
export const getMembershipImage = ({ utilService }: Services, path: string) =>
  bundledImages[`../${path}`] ?? utilService.loadInternalExternalAssets(path);
