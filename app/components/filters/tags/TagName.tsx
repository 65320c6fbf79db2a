/*
 * Renders the name that `getName` returns for a tag id.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';

export const TagName = observer(function TagName({ id }: { id: string }) {
  return useServices().tagsService.getName(id);
});
