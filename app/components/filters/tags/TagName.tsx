import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';

/** What a tag of a product is called. Without a name, the words of its id: "fat_free" is "Fat Free". */
export function useTagName(id: string) {
  const name = useServices().tagsService.nameOf(id);
  return name === id ? id.replaceAll('_', ' ').replace(/\b[a-z]/g, (first) => first.toUpperCase()) : name;
}

export const TagName = observer(function TagName({ id }: { id: string }) {
  return useTagName(id);
});
