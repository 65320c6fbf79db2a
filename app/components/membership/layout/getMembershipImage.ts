import type { Services } from '../../../shell/services';

/** They come with these pages, not with the shop. */
const bundledImages = import.meta.glob<string>('../images/**/*.*', { eager: true, query: '?no-inline', import: 'default' });

/** The address of a picture that the settings name. */
export const getMembershipImage = ({ utilService }: Services, path: string) =>
  bundledImages[`../${path}`] ?? utilService.loadInternalExternalAssets(path);
