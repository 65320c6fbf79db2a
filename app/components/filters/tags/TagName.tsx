import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';

/** What a tag of a product is called. */
export const TagName = observer(function TagName({ id }: { id: string }) {
  return useServices().tagsService.getName(id);
});
