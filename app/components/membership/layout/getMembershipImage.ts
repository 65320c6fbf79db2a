import { getImageUrl } from '../../../shared/images/assets';

/** Images of the lazy-loaded membership chunk. */
const bundledImages = import.meta.glob<string>('../images/**/*.*', {
  eager: true,
  query: '?no-inline',
  import: 'default',
});

/** Returns the URL of an image from the settings. */
export const getMembershipImage = (path: string) => bundledImages[`../${path}`] ?? getImageUrl(path);
