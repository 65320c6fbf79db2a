import { firstInspectorTexts } from '../../analytics/inspector/firstTexts';
import { firstSignInAria, firstSignInTexts } from '../../components/account/signIn/firstTexts';
import { firstCartAria, firstCartTexts } from '../../components/cart/firstTexts';
import { firstContentAria, firstContentTexts } from '../../components/content/firstTexts';
import { firstContextAria, firstContextTexts } from '../../components/context/firstTexts';
import { firstFiltersTexts } from '../../components/filters/firstTexts';
import { firstFooterTexts } from '../../components/footer/firstTexts';
import { firstNavAria, firstNavTexts } from '../../components/nav/firstTexts';
import { firstOffersTexts } from '../../components/offers/firstTexts';
import { firstProductAria, firstProductTexts } from '../../components/product/firstTexts';
import { firstSearchAria, firstSearchTexts } from '../../components/search/firstTexts';
import { firstShopTexts } from '../../components/shop/firstTexts';
import { firstSessionTexts } from '../../platform/session/firstTexts';
import { firstSharedAria, firstSharedTexts } from '../../shared/firstTexts';
import { firstKitTexts } from '../../shared/kit/firstTexts';
import { firstShellTexts } from '../firstTexts';
import type { lateAriaTexts, lateTexts } from './lateTexts';

/** Every text of the storefront, by its key. Each feature keeps its own. */
export type Texts = typeof firstTexts & typeof lateTexts;

/** What screen readers are told; where a key is missing here, the text of that key serves. */
export type AriaTexts = typeof firstAriaTexts & typeof lateAriaTexts;

/** Texts of the home page, and of all that stands around every page. */
export const firstTexts = {
  ...firstInspectorTexts,
  ...firstSignInTexts,
  ...firstCartTexts,
  ...firstContentTexts,
  ...firstContextTexts,
  ...firstFiltersTexts,
  ...firstFooterTexts,
  ...firstNavTexts,
  ...firstOffersTexts,
  ...firstProductTexts,
  ...firstSearchTexts,
  ...firstShopTexts,
  ...firstSessionTexts,
  ...firstKitTexts,
  ...firstSharedTexts,
  ...firstShellTexts,
};

export const firstAriaTexts = {
  ...firstSignInAria,
  ...firstCartAria,
  ...firstContentAria,
  ...firstContextAria,
  ...firstNavAria,
  ...firstProductAria,
  ...firstSearchAria,
  ...firstSharedAria,
};

/** Texts for errors, by the number that the server gives them. */
export const errorTexts = { default: {} as Record<string, string>, mobile: {} as Record<string, string> };
