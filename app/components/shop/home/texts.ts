/*
 * Defines the labels of the shop's home pages on top of the shell's texts; `${name}` stands in
 * plain quotes, so it stays a literal placeholder here.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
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
  parentTexts,
);
