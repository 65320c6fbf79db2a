import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    allEntries: 'All',
    current: 'Current',
    foldedMenu: 'Departments and Filters',
    seeMoreCollection: 'See more ${name}',
    shopHomepageBannersHeader: 'Banners',
    shopHomepageCollectionsHeader: 'Collections',
    waysToShopHeader: 'Ways To Shop',
    aria: {
      requestLogin: 'Request Login',
    },
  },
  above,
);
