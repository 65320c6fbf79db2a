import { observer } from 'mobx-react-lite';
import { Pager } from '../../../shared/kit/Pager';
import { useAnnouncedItemCount } from '../../../shell/PageAnnouncer';
import { useServices } from '../../../shell/services';
import { getPage } from '../../filters/filterOptions';

interface ListPagerProps {
  itemCount?: number;
  /** What analytics call a press on it. */
  clickCategory: string;
}

/** The pages of the current list. Each has an address of its own. */
export const ListPager = observer(function ListPager({ itemCount = 0, clickCategory }: ListPagerProps) {
  const { analytics, config, router } = useServices();
  useAnnouncedItemCount(itemCount);
  return (
    <Pager
      page={getPage(router.globals.params)}
      totalPages={Math.ceil(itemCount / config.productsPerPage)}
      onChange={(page) => {
        analytics.logEvent(clickCategory, 'click');
        void router.stateService.go('.', { page: String(page) });
      }}
    />
  );
});
