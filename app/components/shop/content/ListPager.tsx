import { observer } from 'mobx-react-lite';
import { Pager } from '../../../shared/kit/Pager';
import { focusNewContent } from '../../../shared/util/pageTools';
import { succeeds } from '../../../shared/util/succeeds';
import { useAnnouncedItemCount } from '../../../shell/PageAnnouncer';
import { useServices } from '../../../shell/services';
import { getPage } from '../../filters/filterOptions';

interface ListPagerProps {
  itemCount?: number;
  pageSize?: number;
  /** Analytics category of clicks. */
  clickCategory: string;
}

/** Page navigation of the current list. The page number is part of the URL. */
export const ListPager = observer(function ListPager({ itemCount = 0, pageSize, clickCategory }: ListPagerProps) {
  const { analytics, config, router } = useServices();
  useAnnouncedItemCount(itemCount);

  async function goToPage(page: number) {
    analytics.logEvent(clickCategory, 'click');
    const button = document.activeElement;
    const isOpened = await succeeds(router.stateService.go('.', { page: String(page) }));
    // The user may have moved the focus to the search field.
    if (!isOpened || ![button, document.body].includes(document.activeElement)) return;
    // The button is removed while the list is loading.
    const stopWaiting = focusNewContent('.cells, .recipe-cells');
    router.transitionService.onStart({}, stopWaiting, { invokeLimit: 1 });
  }

  return (
    <Pager
      page={getPage(router.globals.params)}
      totalPages={Math.ceil(itemCount / (pageSize ?? config.productsPerPage))}
      onChange={(page) => void goToPage(page)}
    />
  );
});
