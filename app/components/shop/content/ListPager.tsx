import { observer } from 'mobx-react-lite';
import { Pager } from '../../../shared/kit/Pager';
import { useAnnouncedItemCount } from '../../../shell/PageAnnouncer';
import { useServices } from '../../../shell/services';
import { getPage } from '../../filters/filterOptions';

interface ListPagerProps {
  itemCount?: number;
  /** Analytics category of clicks. */
  clickCategory: string;
}

/** Page navigation of the current list. The page number is part of the URL. */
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
