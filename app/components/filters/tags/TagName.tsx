import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';

/** What a tag of a product is called. The facets know more names than the configuration, but come later. */
export const TagName = observer(function TagName({ id }: { id: string }) {
  return useServices().facetedSearchService.getTagName(id);
});
