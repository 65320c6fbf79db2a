import type { Services } from '../../../shell/services';
import type { Flyer } from './flyerPreviewService';

/** This week's ad and, if it is ready, that of the next week. Without an answer there is nothing to choose. */
export const fetchFlyers = ({ http }: Services) =>
  http.request<{ current?: Flyer | null; preview?: Flyer | null }>('GET', ['flyer', 'preview'], { quiet: true });
