/*
 * Shows how many of a product are in the cart, or an invitation to add it, on a button that opens
 * a menu of preparation styles. `ConfigurableProductDropdown` owns the open state and puts the
 * same `Styles` content in a bottom panel on phones and in a popover elsewhere. `Styles` chooses
 * which styles to list, gives each a cart button and can lead on to the product details.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Button } from '../../../shared/kit/Button';
import { Panel } from '../../../shared/kit/Panel';
import { Popover } from '../../../shared/kit/Popover';
import { plainText } from '../../../shared/markup/plainText';
import type { CartItem } from '../../../shared/records/cart';
import type { ConfigChoice, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { AddToCart } from '../../cart/controls/AddToCart';
import { findDefault } from './configuration';
import './options.css';
import { texts } from './texts';

/** In milliseconds, after the pointer has left the popover. */
const HIDE_DELAY = 400;

interface ConfigurableProductDropdownProps {
  product: StoreProduct;
  /** Cart items with this product, one per preparation style. */
  existingConfig: CartItem[];
  /** Total quantity of these items. */
  aggregateQuantity: number;
  location?: string;
}

/** Cart button of a product with preparation styles. It opens a popover, or a panel on phones. */
export const ConfigurableProductDropdown = observer(function ConfigurableProductDropdown(
  props: ConfigurableProductDropdownProps,
) {
  const { product, aggregateQuantity } = props;
  const { auth, mobileService, router } = useServices();
  const { added, addToCartButtonLabel, addToListButtonLabel } = texts;
  const { isMobile } = mobileService;
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  // A ref, because the pending timer must outlive a render for `onMouseEnter` to cancel it, and
  // nothing drawn depends on it.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const name = plainText(product.name);
  const close = () => setOpen(false);
  // While the menu is open, the start of a route transition closes it. The cleanup also drops a
  // pending hide timer, which could otherwise close a menu that was reopened within the delay.
  useEffect(() => {
    if (!isOpen) return;
    const stop = router.transitionService.onStart({}, () => setOpen(false));
    return () => {
      stop();
      clearTimeout(timer.current);
    };
  }, [isOpen, router]);

  // A quantity of 3 gives "3", the display name and, except on phones, the `added` text, joined by
  // spaces; `filter` drops empty parts. A quantity of 0 falls through to the add labels, where the
  // 'instore' intent selects the one for lists.
  const label = aggregateQuantity
    ? [aggregateQuantity, product.ordering_parameters.display_name, !isMobile && added].filter(Boolean).join(' ')
    : auth.user?.context?.intent === 'instore'
      ? addToListButtonLabel
      : addToCartButtonLabel;
  // The product name is added for screen readers, as the visible label doesn't tell which product
  // it belongs to. `as const` keeps the literal types of `size` and `variant`.
  const buttonProps = {
    size: 'small',
    variant: aggregateQuantity ? 'outline' : 'filled',
    className: aggregateQuantity ? 'in-cart' : undefined,
    fullWidth: true,
    iconAfter: 'icon-caret-down',
    'aria-label': `${label} ${name}`,
  } as const;

  // React events bubble along the component tree, so clicks in the portal arrive here too,
  // although its elements are elsewhere in the page. The panel goes into the modal around the
  // button, if there is one, because content outside an `aria-modal` element may be ignored by
  // assistive technology.
  return (
    // biome-ignore lint/a11y: it only stops clicks, including those in the popover, from reaching the surrounding cell
    <div onClick={(event) => event.stopPropagation()}>
      {isMobile ? (
        <>
          <Button
            {...buttonProps}
            ref={button}
            aria-haspopup="dialog"
            aria-expanded={isOpen}
            onClick={() => setOpen(true)}
          >
            {label}
          </Button>
          {isOpen &&
            createPortal(
              <Panel side="bottom" open onClose={close} label={name}>
                <Styles {...props} onClose={close} />
              </Panel>,
              button.current?.closest('[aria-modal="true"]') ?? document.body,
            )}
        </>
      ) : (
        <Popover
          label={name}
          className="preparation-popover"
          open={isOpen}
          onOpenChange={setOpen}
          trigger={(trigger) => (
            <Button {...buttonProps} {...trigger}>
              {label}
            </Button>
          )}
        >
          {/* biome-ignore lint/a11y/noStaticElementInteractions: it only handles pointer events */}
          <div
            onMouseEnter={() => clearTimeout(timer.current)}
            onMouseLeave={() => {
              // Returning within the delay keeps the popover open: leaving and coming back after
              // 300 ms clears the timer.
              timer.current = setTimeout(close, HIDE_DELAY);
            }}
          >
            <Styles {...props} onClose={close} />
          </div>
        </Popover>
      )}
    </div>
  );
});

/** Lists the styles in the cart, or all styles if none is the default. */
const Styles = observer(function Styles({
  product,
  existingConfig,
  location,
  onClose,
}: ConfigurableProductDropdownProps & { onClose: () => void }) {
  const { productDetailsModal } = useServices();
  const all = product.product_config?.options[0]?.items ?? [];
  // With a default style the menu lists just what is in the cart, and the link below it leads to
  // the rest. Without one it lists everything and needs no link.
  const showAllOptions = !findDefault(all);
  // An item without a chosen style yields an empty array, which `flatMap` drops. Style ids become
  // keys below, which relies on one cart item per style.
  const inCart = existingConfig.flatMap(({ product_config: config }) => {
    const entry = config?.options[0];
    return entry?.base ?? entry?.item ?? [];
  });

  // Closes the menu first, so that it doesn't stay open behind the details.
  function addAnother() {
    onClose();
    productDetailsModal.open(product.id, { location });
  }

  return (
    <div className="preparation-menu">
      <ul className="preparation-styles">
        {(showAllOptions ? all : inCart).map((style: ConfigChoice) => (
          <li key={style.id}>
            <span>{style.name}</span>
            <AddToCart product={product} configuration={style} location={location} isDropdown />
          </li>
        ))}
      </ul>
      {!showAllOptions && existingConfig.length > 0 && (
        <Button variant="link" onClick={addAnother}>
          {texts.options.addAnother}
        </Button>
      )}
    </div>
  );
});
