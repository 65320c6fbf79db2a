import { observer } from 'mobx-react-lite';
import { type ComponentProps, useState } from 'react';
import { useServices } from '../../../shell/services';
import { KovraSearchNav } from '../../search/box/KovraSearchNav';

/** Search box of the headers. Starts with the search term of the URL, because it may mount after the search page. */
export const NavSearch = observer(function NavSearch(props: Omit<ComponentProps<typeof KovraSearchNav>, 'searchTerm'>) {
  const { params, transition } = useServices().router.globals;
  const [searchTerm] = useState<string>(() => (transition?.params() ?? params).search_term ?? '');
  return <KovraSearchNav {...props} searchTerm={searchTerm} />;
});
