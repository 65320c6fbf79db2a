import type { Services } from '../../../shell/services';

/** They come with the membership, not with the shop. */
const own = import.meta.glob<string>('../images/*.*', { eager: true, query: '?no-inline', import: 'default' });

/** The address of a picture that the membership's settings name. */
export function expressImage({ utilService }: Services, path: string) {
  return own[path.replace('images/tl-express/', '../images/')] ?? utilService.loadInternalExternalAssets(path);
}
