import type { RecipeTags } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';

/** Those that any recipe has. */
export const fetchTags = ({ http }: Services) =>
  http.request<RecipeTags>('GET', ['recipes', 'tags'], { needs: 'tags', quiet: true });
