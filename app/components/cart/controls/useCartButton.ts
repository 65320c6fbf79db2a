import { useEffect, useRef, useState } from 'react';
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import { capitalize } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ButtonAppearance } from '../../../shared/kit/Button';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { PageStatus } from '../../../shell/PageAnnouncer';
import { useServices } from '../../../shell/services';
import { type ConfigurationInput, formatConfigForCart } from '../../product/options/configuration';
import { getProductLabel, isProductAvailable } from '../../product/record/products';
import { AddToCartService } from './addToCartService';
import { OrderWeightOptionsService } from './orderWeightOptions';
import { texts } from './texts';

export interface AddToCartProps {
  product: StoreProduct;
  small?: boolean;
  /** Compact layout for the popover of a product with preparation styles. */
  isDropdown?: boolean;
  /** Location for analytics and element ids. */
  location?: string;
  locationValue?: unknown;
  index?: number;
  /** Selected product options. */
  configuration?: ConfigurationInput | null;
  /** Quantity that the first click adds. */
  initialQuantity?: number;
  isProductCell?: boolean;
  isRelatedProduct?: boolean;
  /** Cart line of the product, if there is exactly one. */
  existingConfigSingular?: CartItem;
  /** Total quantity of all its configurations in the cart. */
  aggregateQuantity?: number;
  isModal?: boolean;
  /** False while a mandatory option is not selected. */
  productOptionsValidated?: boolean;
  /** Uses the kit's button if the configuration allows it. */
  useReact?: boolean;
  /** Styles of the kit's button; the default button has fixed styles. */
  reactStyles?: ButtonAppearance['styles'];
  color?: 'primary' | 'secondary' | 'highlight';
  buttonType?: 'trigger' | 'modify';
  triggerCallback?: () => void;
  /** Element id of the controls that the trigger has opened. `undefined` while they are closed. */
  openControlsId?: string;
  removeCallback?: () => void;
}

export type CartButton = ReturnType<typeof useCartButton>;

const INCREMENT = 'add-to-cart-button-cart-service-update-item-quantity-increment-';

/** State and actions of one add-to-cart button. The calling component has to be an `observer`. */
export function useCartButton(props: AddToCartProps) {
  const {
    product,
    configuration,
    existingConfigSingular,
    location,
    locationValue,
    index,
    isModal,
    initialQuantity = 1,
  } = props;
  const services = useServices();
  const { analytics, auth, cartService, config, lang, mobileService, productsService, rootScope } = services;
  const addToCartService = services.get(AddToCartService);
  const orderWeightOptionsService = services.get(OrderWeightOptionsService);
  const { click } = useAnalyticsProps();
  const root = useRef<HTMLDivElement>(null);
  const [notices, setNotices] = useState({ added: '', removed: '' });
  const [wasModifyingOrder] = useState(() => rootScope.modifyingOrder);
  useEffect(() => addToCartService.registerAddToCartAnalytics(root.current, index), [addToCartService, index]);

  const { id, ordering_parameters: ordering, product_config: productConfig } = product;
  const type = productConfig?.options?.length ? productConfig.config_type : undefined;
  // Falls back to the default preparation style.
  const chosen =
    configuration ??
    existingConfigSingular?.product_config ??
    (type === 'prep_style' ? formatConfigForCart(product) : undefined);
  const cartItem = existingConfigSingular ?? cartService.getItem(product, chosen);
  const quantity = cartItem?.quantity ?? 0;
  const { intent } = auth.getContext();
  const isInStock = isProductAvailable(product, config);
  const maxInCart = Math.min(product.ext_data?.max_in_cart || Infinity, product.ordering_parameters.max || Infinity);
  const isInStoreList = intent === 'instore';
  // Each preparation style has its own button, so its name is part of the label.
  const style = configuration && 'name' in configuration && configuration.name;
  const name = [getProductLabel(product), style].filter(Boolean).join(', ');
  const isOrderEdit = rootScope.modifyingOrder && !isInStoreList;
  const { addToCartButtonLabel, addToListButtonLabel, addToOrderButtonLabel } = texts;
  const label = isOrderEdit ? addToOrderButtonLabel : isInStoreList ? addToListButtonLabel : addToCartButtonLabel;

  const getPosition = () => ({ element: root.current, index, isModal, location, locationValue });
  const logQuantityChange = (change: 'addItem' | 'removeItem', count: number) =>
    services.get(CartAnalytics)[change](product, count, index, location, locationValue, {
      ...addToCartService.getAnalyticsData(getPosition()),
      ...(!props.buttonType && { is_dynamic_collection: addToCartService.isDynamicCollection }),
    });

  /** Call it after the change. Empties the other notice: screen readers announce only changed text. */
  function announce(change: 'added' | 'removed') {
    const { aria } = texts;
    const [ofCart, ofOrder, ofList] =
      change === 'added'
        ? [aria.itemAdded, aria.itemAddedToOrder, aria.itemAddedToList]
        : [aria.itemRemoved, aria.itemRemovedFromOrder, aria.itemRemovedFromList];
    // The product's minimum and maximum can change the quantity by more or less than 1.
    const current = cartService.getItem(product, chosen)?.quantity ?? 0;
    const text = isOrderEdit ? ofOrder : isInStoreList ? ofList : ofCart;
    const amount = product.order_by_weight ? `${current} ${ordering.display_name}` : current;
    const notice = lang.templateAsString(text, { name, quantity: amount });
    // Adding a configured product closes its dialog or page.
    if (type === 'custom') services.get(PageStatus).announce(notice);
    else setNotices({ added: '', removed: '', [change]: notice });
  }

  /** Focuses the first match if the clicked control was removed. */
  function restoreFocus(selector: string) {
    setTimeout(() => {
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost) root.current?.querySelector<HTMLElement>(selector)?.focus({ preventScroll: true });
    });
  }

  return {
    ...props,
    root,
    name,
    notices,
    /** "prep_style" or "custom"; `undefined` without options. */
    type,
    cartItem,
    quantity,
    isInCart: quantity > 0,
    isInStock,
    isAddable: isInStock || config.enableOutOfStockAddToCartContexts.some((one) => one === intent),
    isMobile: mobileService.isMobile,
    isInStoreList,
    maxInCart,
    hasReachedLimit: quantity >= maxInCart,
    /** Suffix of all element ids. */
    idSuffix: `${id}${location ? `-${location.toLowerCase().replace(/\s/g, '-')}` : ''}`,
    label,
    addButtonLabel: `${capitalize(label)} ${name}`,
    weights: orderWeightOptionsService.generate({ product }) ?? [],

    add() {
      rootScope.broadcast('productAdded', product);
      logQuantityChange('addItem', initialQuantity);
      if (type === 'custom') void cartService.addItemConfigurable(product, initialQuantity, chosen);
      else void cartService.incrementItem(product, initialQuantity, chosen);
      void productsService.getBeacon(product.onAddToCartBeacon);
      announce('added');
      analytics.logFBAddToCart(product, initialQuantity);
      if (type !== 'custom') addToCartService.appReviewCheck();
      setTimeout(() => {
        const plus = root.current?.querySelector<HTMLElement>(`[id^="${INCREMENT}"]`);
        // Scrolling would move the button away from a second tap.
        plus?.focus({ preventScroll: true });
      });
    },

    increment() {
      logQuantityChange('addItem', 1);
      void cartService.incrementItem(product, 1, chosen);
      void productsService.getBeacon(product.onAddToCartBeacon);
      if (!props.buttonType) announce('added');
      analytics.logFBAddToCart(product, 1);
      addToCartService.appReviewCheck();
    },

    decrement() {
      logQuantityChange('removeItem', 1);
      void cartService.decrementItem(product, 1, chosen);
      if (!props.buttonType) announce('removed');
      restoreFocus('button');
    },

    removeAll() {
      logQuantityChange('removeItem', quantity);
      void cartService.removeItem(product, chosen);
      announce('removed');
      restoreFocus('select');
    },

    selectWeight(weight: number) {
      addToCartService.updateWeight({
        ...getPosition(),
        cartItem,
        product,
        configuration: chosen,
        weight,
      });
      // The select itself announces later changes.
      if (!cartItem) announce('added');
      addToCartService.appReviewCheck();
    },

    /** Props that log a click. Empty in order edit mode, which has its own analytics. */
    getClickProps: (control: string, isAlwaysLogged = false) =>
      wasModifyingOrder && !isAlwaysLogged ? {} : click(`add to cart ${control} button`, 'click'),
    unit: ordering.display_name,
  };
}
