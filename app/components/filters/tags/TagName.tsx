import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { FacetedSearchService } from '../faceted/facetedSearchService';

/** What a tag of a product is called. The facets know more names than the configuration, but come later. */
export const TagName = observer(function TagName({ id }: { id: string }) {
  const services = useServices();
  return services.get(FacetedSearchService).getTagName(id) ?? (services.tagsService.byVal(id)?.name || id);
});
