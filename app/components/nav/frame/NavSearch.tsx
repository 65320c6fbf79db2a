import { observer } from 'mobx-react-lite';
import { type ComponentProps, useState } from 'react';
import { useServices } from '../../../shell/services';
import { KovraSearchNav } from '../../search/box/KovraSearchNav';

/** The search box of headers. They may come, or come back, after the page: it starts with what that is searched for. */
export const NavSearch = observer(function NavSearch(props: Omit<ComponentProps<typeof KovraSearchNav>, 'searchTerm'>) {
  const { params, transition } = useServices().router.globals;
  const [searchTerm] = useState<string>(() => (transition?.params() ?? params).search_term ?? '');
  return <KovraSearchNav {...props} searchTerm={searchTerm} />;
});
