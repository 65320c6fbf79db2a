import { type ComponentProps, useState } from 'react';
import { useServices } from '../../../shell/services';
import { KovraSearchNav } from '../../search/box/KovraSearchNav';

/** The bars' search box. It starts with what the page is searched for: the bars come back after pages without them. */
export function NavSearch(props: Omit<ComponentProps<typeof KovraSearchNav>, 'searchTerm'>) {
  const { params, transition } = useServices().router.globals;
  const [searchTerm] = useState<string>(() => (transition?.params() ?? params).search_term ?? '');
  return <KovraSearchNav {...props} searchTerm={searchTerm} />;
}
