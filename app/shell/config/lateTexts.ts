/*
 * Joins the late texts of the features into two flat records, which `lateConfig` passes on as
 * `lang` and `langAria`. `firstTexts.ts` imports only their types, so the full set of keys is
 * known there without loading these modules. The spreads are shallow: if two features define the
 * same key, the later one replaces the earlier, nested records included, so keys have to differ
 * between features.
 */
import { signInTexts } from '../../components/account/signIn/texts';
import { accountAria, accountTexts } from '../../components/account/texts';
import { cartAria, cartTexts } from '../../components/cart/texts';
import { checkoutAria, checkoutTexts } from '../../components/checkout/texts';
import { contentTexts } from '../../components/content/texts';
import { contextAria, contextTexts } from '../../components/context/texts';
import { filtersAria, filtersTexts } from '../../components/filters/texts';
import { listsAria, listsTexts } from '../../components/lists/texts';
import { loyaltyAria, loyaltyTexts } from '../../components/loyalty/texts';
import { membershipTexts } from '../../components/membership/texts';
import { navAria, navTexts } from '../../components/nav/texts';
import { offersAria, offersTexts } from '../../components/offers/texts';
import { paymentTexts } from '../../components/payment/texts';
import { productAria, productTexts } from '../../components/product/texts';
import { searchTexts } from '../../components/search/texts';
import { shopAria, shopTexts } from '../../components/shop/texts';
import { kitTexts } from '../../shared/kit/texts';
import { sharedAria, sharedTexts } from '../../shared/texts';

/** Texts that the home page does without. They come with the first other page, or window. */
export const lateTexts = {
  ...cartTexts,
  ...signInTexts,
  ...contentTexts,
  ...contextTexts,
  ...filtersTexts,
  ...navTexts,
  ...offersTexts,
  ...productTexts,
  ...searchTexts,
  ...shopTexts,
  ...kitTexts,
  ...sharedTexts,
  ...listsTexts,
  ...checkoutTexts,
  ...paymentTexts,
  ...accountTexts,
  ...loyaltyTexts,
  ...membershipTexts,
};

/**
 * Separate from `lateTexts` because a key may occur in both with different wording; in one record,
 * one would overwrite the other.
 */
export const lateAriaTexts = {
  ...cartAria,
  ...contextAria,
  ...filtersAria,
  ...navAria,
  ...offersAria,
  ...productAria,
  ...shopAria,
  ...sharedAria,
  ...listsAria,
  ...checkoutAria,
  ...accountAria,
  ...loyaltyAria,
};
