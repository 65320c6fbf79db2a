/*
 * Declares the router states for the page of all lists and for the page of one list, both inside
 * the account frame. The second one loads the list named in the address but passes on only its id,
 * because the page looks the list up in the service and so follows later changes.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { accountPage } from '../../account/frame/accountPage';
import { texts as accountTexts } from '../../account/texts';
import { ListPage } from './ListPage';
import { ListsPage } from './ListsPage';
import { texts } from './texts';

/** Pages of the saved lists. */
export default function listPages({ catalogCategoriesService, list }: Services): ReactStateDeclaration[] {
  // The breadcrumb with `state: 'lists'` leads back to the first page, so that name and the
  // state's name must stay the same.
  const { saveForLaterListDetails, saveForLaterLists } = texts;
  const top = { label: accountTexts.accountDetails };
  return [
    {
      name: 'lists',
      data: { title: saveForLaterLists, breadcrumbs: [top, { label: saveForLaterLists }] },
      ...accountPage(ListsPage),
    },
    {
      name: 'list',
      data: {
        title: saveForLaterListDetails,
        breadcrumbs: [top, { label: saveForLaterLists, state: 'lists' }, { label: saveForLaterListDetails }],
      },
      ...accountPage(ListPage, {
        // `requirePricing`: otherwise the response has no prices of options.
        id: async (transition) => (await list.getList(transition.params().list_id, true)).id,
        // Categories only serve to group the items, so a failed request gives an empty array and
        // doesn't keep the page from opening.
        categories: () => withFallback(catalogCategoriesService.fetchCategories(), []),
      }),
    },
  ];
}
