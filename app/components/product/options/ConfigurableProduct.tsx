/*
 * Shows the options of a product and lets the shopper add the configured product to the cart or
 * change an existing line. `ConfigurableProduct` picks between a list of preparation styles, each
 * with a cart button, and `OptionsForm`. The form keeps one `OptionChoices` object for as long as
 * it is mounted: the pickers write to it, and the form reads the configuration, total and validity
 * back to drive the price and the buttons. Its effects report the total, register a check for
 * unsaved work and save the choices.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { UnsavedWork } from '../../../platform/offline/unsavedWork';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import type { CartItem } from '../../../shared/records/cart';
import type { ProductConfig, StoreProduct } from '../../../shared/records/product';
import { focusWithin } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { PriceAlertButton } from '../../account/priceAlerts/PriceAlertButton';
import { AddToCart } from '../../cart/controls/AddToCart';
import { AddToList } from '../../lists/saved/AddToList';
import { isConfigEqual } from './configuration';
import { OptionPicker } from './OptionPicker';
import { OptionChoices } from './optionChoices';
import { SavedChoices } from './savedChoices';
import './options.css';
import { texts } from './texts';

interface ConfigurableProductProps {
  product: StoreProduct;
  configType?: ProductConfig['config_type'];
  /** Cart line whose options are changed. By default a new line is added. */
  item?: CartItem;
  /** Quantity to add to the cart. */
  quantity?: number;
  /** Called with the price including the chosen options. */
  onTotalChange?: (total: number) => void;
}

/** The options of a product, with a cart button. */
export function ConfigurableProduct({ configType, ...props }: ConfigurableProductProps) {
  const { id, product_config: config } = props.product;
  // A `configType` from the caller overrides the product's own. The key remounts the form for
  // another product; without it the form would keep the choices of the previous one, as they are
  // created only on mount.
  return (configType ?? config?.config_type) === 'prep_style' ? (
    <PreparationStyles {...props} />
  ) : (
    <OptionsForm key={id} {...props} />
  );
}

/**
 * The styles are the items of the first option, and a whole item serves as the configuration.
 */
const PreparationStyles = ({ product }: ConfigurableProductProps) => (
  <ul className="preparation-styles">
    {product.product_config?.options[0]?.items?.map((style) => (
      <li key={style.id}>
        <span>{style.name}</span>
        <AddToCart product={product} configuration={style} />
      </li>
    ))}
  </ul>
);

const OptionsForm = observer(function OptionsForm(props: ConfigurableProductProps) {
  const { item, product, quantity, onTotalChange } = props;
  const { auth, cartService, config, get, lang, mobileService, modals } = useServices();
  // Undefined when a new line is to be added; the code below tells changing from adding by this.
  const options = item?.product_config?.options;
  const root = useRef<HTMLDivElement>(null);
  const savedChoices = get(SavedChoices);
  // The options of a cart line win over saved choices, so changing a line starts from what is in
  // the cart. Without either, the product's initial choices apply.
  const [choices] = useState(() => {
    const initial = new OptionChoices(product, lang);
    if (options) return initial.select(options);
    const saved = savedChoices.restore(product.id);
    return saved ? initial.copyFrom(saved) : initial;
  });
  const { configuration, total, validity } = choices;
  // `validity` is either true or a text with the problems, so a plain truthiness test would accept
  // the text too.
  const isValid = validity === true;
  const isGuest = auth.user?.status === 'trial';
  const totalPrice = product.product_config?.has_pricing && (
    <p className="options-total">
      {texts.total} <strong>{formatCurrency(total)}</strong>
    </p>
  );

  // The effect event calls the latest `onTotalChange` without being a dependency, so a new
  // callback from the parent doesn't cause another report; a new total does.
  const reportTotal = useEffectEvent((price: number) => onTotalChange?.(price));
  useEffect(() => reportTotal(total), [total]);
  // A new line is compared with the untouched product, so restored choices that differ from it
  // count as unsaved as well.
  useEffect(() => {
    const initial = options ?? new OptionChoices(product, lang).configuration;
    return get(UnsavedWork).register(() => !isConfigEqual(choices.configuration, initial));
  }, [choices, get, lang, options, product]);
  // Skipped for a cart line, so that changing it doesn't replace the choices saved for a new one.
  useEffect(() => {
    if (!options) savedChoices.save(product.id, choices);
  }, [savedChoices, choices, options, product.id]);

  function changeOptions(line: CartItem) {
    // The focus returns to the line before the changed one replaces it.
    flushSync(() => modals.dismissAll());
    void cartService.changeOptions(line, configuration);
  }

  function focusFirstProblem() {
    // Relies on the pickers being drawn in the order of `choices.options`, one `.product-option`
    // each: index 2 is the third fieldset. With no problem the index is -1, which finds no
    // element.
    const index = choices.options.findIndex((option) => choices.getProblem(option));
    const option = root.current?.querySelectorAll('.product-option')[index];
    if (!option) return;
    focusWithin(option, 0);
    option.scrollIntoView({ block: 'center' });
  }

  return (
    <div ref={root} className="product-options">
      {!mobileService.isMobile && totalPrice}
      {choices.options.map((option) => (
        <OptionPicker key={option.id} option={option} choices={choices} />
      ))}
      {mobileService.isMobile && totalPrice}
      <div>
        {!isValid && (
          <Button className="options-problems" variant="plain" iconBefore="icon-warning" onClick={focusFirstProblem}>
            {validity}
          </Button>
        )}
        {item && options && !isConfigEqual(configuration, options) ? (
          <Button disabled={!isValid} onClick={() => changeOptions(item)}>
            {texts.save}
          </Button>
        ) : (
          <AddToCart
            product={product}
            initialQuantity={quantity}
            configuration={configuration}
            productOptionsValidated={isValid}
          />
        )}
      </div>
      {!mobileService.isMobile && totalPrice}
      {!isGuest && product.price_alert?.id && <PriceAlertButton product={product} source="pdp" />}
      {!isGuest && !config.disableSaveForLaterLists && (
        <AddToList products={[product]} configuration={configuration} isConfigurationInvalid={!isValid} />
      )}
    </div>
  );
});
