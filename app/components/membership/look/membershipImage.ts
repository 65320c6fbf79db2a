import type { Services } from '../../../shell/services';

/** They come with these pages, not with the shop. */
const own = import.meta.glob<string>('../images/**/*.*', { eager: true, query: '?no-inline', import: 'default' });

/** The address of a picture that the settings name. */
export const membershipImage = ({ utilService }: Services, path: string) =>
  own[`../${path}`] ?? utilService.loadInternalExternalAssets(path);
