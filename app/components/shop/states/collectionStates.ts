/*
 * Declares the routes for collections and for featured departments, which group collections.
 * Parent routes resolve the shared data once, `collectionCategories` for a collection and
 * `featuredDepartment` with its entries for a department, and child routes read it by name through
 * `getResolved`. From that data each `tree` builds the current entry, its parents and the
 * neighbouring entries. The product lists use the endpoint of the collection in the URL, also
 * within a department. Renaming a resolve therefore means changing the strings in the child routes
 * too.
 */
import type { Transition } from '@uirouter/react';
import { readApiError } from '../../../platform/http/apiFailure';
import type { Placement } from '../../../shared/records/placement';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { wait } from '../../../shared/util/wait';
import { getResolved } from '../../../shell/page';
import { CollectionsCategoriesService } from '../categories/menuEntries';
import { CollectionsHomePage } from '../home/CollectionsHomePage';
import { FeaturedDepartmentPage } from '../home/FeaturedDepartmentPage';
import type { ShopEntries } from './entries';
import { handleMissingItem } from './handleMissingItem';
import { findEntry, listPage, type ShopContext, shopPage } from './shopState';

/**
 * Result of the `collectionCategories` resolve, read by the collection page and by its category
 * page.
 */
interface CollectionCategories {
  name: string;
  entries: ShopNavItem[];
}

/**
 * Path segments of the list request: a URL with collection 7 gives `['collections', '7']`.
 */
const collectionList = (transition: Transition) => ['collections', transition.params().collection_id as string];

/** States of collections and their categories. */
export function collectionStates(context: ShopContext) {
  const { services, entries } = context;
  const above = [entries.waysToShop, entries.collections];

  return [
    {
      name: 'main.shop.collections',
      ...shopPage(context, 'main.shop.collections', CollectionsHomePage, {
        tree: async () => ({
          current: entries.collections,
          parents: [entries.waysToShop],
          children: await services.get(CollectionsCategoriesService).fetch(),
        }),
      }),
    },
    {
      name: 'main.shop.collection',
      ...listPage(context, 'main.shop.collection', {
        src: (transition) => ({ endpoint: collectionList(transition) }),
        async collectionCategories(transition): Promise<CollectionCategories> {
          const { collection_id } = transition.params();
          // Only a 404 means that the collection is missing. It triggers the handling for missing
          // items and yields an empty result, so that `tree` can still finish. Any other error is
          // rethrown and fails the resolve.
          const { name, items } = await services.collectionsService.getCategories(collection_id).catch((reason) => {
            if (readApiError(reason).status !== 404) throw reason;
            handleMissingItem(services);
            return { name: '', items: [] };
          });
          // The `category_id` is turned into a string, the form in which ids usually arrive from a
          // URL, while `id` keeps its original type.
          return {
            name,
            entries: items.map((category) => ({
              id: category.id,
              name: category.name,
              state: 'main.shop.collection.category',
              params: { collection_id, category_id: String(category.id) },
            })),
          };
        },
        async tree(transition) {
          const { collection_id } = transition.params();
          const { name, entries } = await getResolved<CollectionCategories>(transition, 'collectionCategories');
          // A lone category is not offered as a child: one entry gives an empty list, two entries
          // give both. The category page below still sees the full list as siblings.
          return {
            current: { name, state: 'main.shop.collection', params: { collection_id } },
            parents: above,
            children: entries.length === 1 ? [] : entries,
            siblings: await services.get(CollectionsCategoriesService).fetch(),
          };
        },
      }),
    },
    {
      name: 'main.shop.collection.category',
      ...listPage(context, 'main.shop.collection.category', {
        src: (transition) => ({ endpoint: collectionList(transition) }),
        async tree(transition) {
          const { collection_id, category_id } = transition.params();
          // Comes from the parent state, so this page makes no request of its own for the names.
          const { name, entries } = await getResolved<CollectionCategories>(transition, 'collectionCategories');
          const collection = { name, state: 'main.shop.collection', params: { collection_id } };
          // `params` stands after the spread, so the current entry carries both ids from the URL
          // whatever entry `findEntry` returns.
          return {
            current: {
              ...findEntry(entries, 'category_id', transition, collection),
              params: { collection_id, category_id },
            },
            parents: [...above, collection],
            children: [],
            siblings: entries,
          };
        },
      }),
    },
  ];
}

const SCRIPT_DELAY = 2000;

/** States of featured departments, which consist of collections. */
export function departmentStates(context: ShopContext) {
  const { services, entries } = context;
  // A function rather than a constant, so the setting is read each time it is needed and not when
  // the states are declared.
  const hasGivenCollections = () => services.config.allowPassingCollectionIDAsQueryParams.merchandisingLandingPage;

  async function featuredDepartment(transition: Transition) {
    const { placementsService } = services;
    const params = transition.params();
    // Collections from the URL count only if the setting allows them. An empty list is passed on
    // as undefined, so the service can tell "none given" from a list.
    const given = hasGivenCollections() ? placementsService.getURLPassedCollectionsList(params) : [];
    const department = await placementsService.getFeaturedDepartmentById(
      params.category_id,
      given.length ? given : undefined,
    );
    // Also covers a department that exists but has no collection list. The record is returned all
    // the same, and the resolves below fall back to an empty list or name.
    if (!department?.target?.collection_list) handleMissingItem(services);
    return department;
  }

  // Builds the menu entries of the department's collections. It has to wait for
  // `featuredDepartment`, because the collection ids come from that record.
  async function collectionEntries(transition: Transition) {
    const { collectionsService, placementsService } = services;
    const department = await getResolved<Placement | undefined>(transition, 'featuredDepartment');
    const collections = await collectionsService.getCollectionsFromSet(department?.target?.collection_list ?? [], true);
    const params = transition.params();
    const isGiven = hasGivenCollections() && placementsService.getURLPassedCollectionsList(params).length > 0;
    // With collections from the URL, the entries keep the URL's `category_id`, so their links lead
    // back to the same department address. Otherwise the id of the loaded record is used.
    const category_id = isGiven ? params.category_id : String(department?.id);
    // Collections without an id are dropped, as no link could be built for them. Ids 5 and
    // undefined give a single entry with `collection_id: '5'`.
    return collections.flatMap(({ id, name = '' }): ShopNavItem[] =>
      id === undefined
        ? []
        : [{ name, state: 'main.shop.departments.featured', params: { collection_id: String(id), category_id } }],
    );
  }

  const above = ({ waysToShop, departments }: ShopEntries) => [waysToShop, departments];

  return [
    {
      name: 'main.shop.departments',
      ...shopPage(context, 'main.shop.departments', FeaturedDepartmentPage, {
        featuredDepartment,
        featuredDepartmentCollectionCategories: collectionEntries,
        // Both resolves belong to this same state. Awaiting them here makes the tree appear only
        // once the name and the collections are known.
        async tree(transition) {
          const placement = await getResolved<Placement | undefined>(transition, 'featuredDepartment');
          return {
            current: { name: placement?.name ?? '', state: 'main.shop.departments', placement },
            parents: above(entries),
            children: await getResolved<ShopNavItem[]>(transition, 'featuredDepartmentCollectionCategories'),
            siblings: [],
          };
        },
      }),
    },
    {
      name: 'main.shop.departments.loading',
      // Waits for a script of the retailer to load.
      redirectTo: async () => {
        // The delay applies only if collections may be passed in the URL; otherwise the wait is 0
        // and the redirect follows right away.
        await wait(hasGivenCollections() ? SCRIPT_DELAY : 0);
        return 'main.shop.departments';
      },
    },
    {
      name: 'main.shop.departments.featured',
      ...listPage(context, 'main.shop.departments.featured', {
        // The `category_id` in this URL names the department, not a product category, so it is set
        // to null for the product list.
        src: (transition) => ({ endpoint: collectionList(transition), params: { category_id: null } }),
        async tree(transition) {
          const { category_id, collection_id } = transition.params();
          const placement = await getResolved<Placement | undefined>(transition, 'featuredDepartment');
          // The list built by the parent state serves both as the menu and as the source of the
          // current entry's name.
          const siblings = await getResolved<ShopNavItem[]>(transition, 'featuredDepartmentCollectionCategories');
          const department = { name: placement?.name ?? '', state: 'main.shop.departments', params: { category_id } };
          return {
            current: {
              ...findEntry(siblings, 'collection_id', transition, department),
              params: { collection_id, category_id },
            },
            parents: [...above(entries), department],
            children: [],
            siblings,
          };
        },
      }),
    },
  ];
}
