/*
 * Draws the header's description of how, where and when the shopper shops, as a set of buttons.
 * The outer component merges configured overrides into the props and guards the inner one with an
 * error boundary. The inner one derives its labels from the session context, the user's store and
 * the configuration while rendering, and holds no state. Clicks are passed to the caller by button
 * name, so the caller decides what opens.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { SimpleErrorBoundary } from '../../../shared/modals/ErrorBoundary';
import type { ShoppingMode } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import './ContextSelector.css';
import { texts } from './texts';

/**
 * These names are also the keys by which `openSelectorStage` picks a stage, and they appear as
 * `data-part` in the markup, except for 'icon'.
 */
export type ContextButton = 'icon' | 'context' | 'store' | 'reservation';

interface ContextSelectorProps {
  onContextButtonClick: (button: ContextButton) => void;
  reservationTimeslotButtonContent?: { prependText: string; bodyText: string };
  /** Logo of the store's brand. */
  bannerImageUrl?: string;
  /** Draws a triangle from the icon towards the text. */
  showSideTriangle?: boolean;
  isDisabled?: boolean;
  /** Color of the icon button by shopping mode. */
  intentBackgroundColors?: Partial<Record<ShoppingMode | 'list', string>>;
}

/**
 * Header buttons with the current shopping mode, store or address, and timeslot. Each opens its stage of the shopping
 * selector.
 */
export const ContextSelector = observer(function ContextSelector(props: ContextSelectorProps) {
  // The overrides are spread after the props below, so a configured value wins over what the
  // caller passes.
  const { config } = useServices();
  return (
    <SimpleErrorBoundary fallback={<p role="alert">{texts.defaultErrorMessage}</p>}>
      <Buttons {...props} {...config.propOverrides.contextSelector} />
    </SimpleErrorBoundary>
  );
});

/**
 * Kept apart from the exported component because an error boundary catches only errors thrown
 * below it, not those of the component that renders it.
 */
const Buttons = observer(function Buttons(props: ContextSelectorProps) {
  const { onContextButtonClick, reservationTimeslotButtonContent: timeslot, bannerImageUrl, isDisabled } = props;
  const { showSideTriangle = true, intentBackgroundColors } = props;
  const { auth, config, timeslotService } = useServices();
  const { aria } = texts;
  const choiceId = useId();
  const { defaultShoppingContext, eComLight, multipleBanners, shoppingSelector } = config;
  const { deliveryPostalCode, intent: chosen, shopping_mode, street_address } = auth.getContext();
  // Until the shopper has chosen, the default mode stands in, so the lookups below have a key.
  const intent: ShoppingMode = chosen ?? defaultShoppingContext;
  const isDelivery = intent === 'delivery';
  // In-store shopping uses the name 'list' for both the icon class and the background color:
  // 'instore' gives `icon-list`, 'pickup' gives `icon-pickup`.
  const type = intent === 'instore' ? 'list' : intent;
  // Catering replaces only the title. With `eComLight` enabled, intent 'pickup' and shopping mode
  // 'catering', the text comes from the catering entry while the icon stays `icon-pickup`.
  const mode = shoppingSelector[eComLight.enabled && shopping_mode === 'catering' ? 'catering' : intent];
  const { name: storeName, banner } = auth.user?.store ?? {};
  // Missing parts are dropped before joining, so a postal code alone gives '27514' without a
  // leading comma, and both parts give '1 Main Street, 27514'.
  const address = [street_address, deliveryPostalCode].filter(Boolean).join(', ');
  // There is no timeslot to choose for in-store shopping, even if timeslots are shown for the
  // other modes.
  const hasTimeslot = intent !== 'instore' && !timeslotService.areHidden;

  // A plain function, not a component: defined inside the render, a component would be a new type
  // each time and React would remount its button, losing the focus.
  const button = (name: ContextButton, text?: string, prepended?: string) => (
    <>
      {prepended && <small>{prepended}</small>}
      <button
        type="button"
        data-part={name}
        title={text}
        disabled={isDisabled}
        onClick={() => onContextButtonClick(name)}
      >
        {text}
      </button>
    </>
  );
  // `|| undefined` removes the attribute when the flag is false. React would otherwise write
  // `data-delivery="false"`, which a selector for the mere attribute still matches.
  return (
    <div className="context-selector" data-delivery={isDelivery || undefined}>
      <button
        type="button"
        className="context-selector-icon"
        data-triangle={showSideTriangle || undefined}
        style={{ backgroundColor: intentBackgroundColors?.[type] }}
        aria-label={aria.howToShop}
        // Screen readers read the new choice when the focus returns from the selector.
        aria-describedby={choiceId}
        disabled={isDisabled}
        onClick={() => onContextButtonClick('icon')}
      >
        <FontIcon className={`icon-${type}` as IconClass} />
      </button>
      {multipleBanners.enabled && bannerImageUrl && <img src={bannerImageUrl} alt={banner} />}
      <div id={choiceId}>
        <p>
          {button('context', mode.shortTitle || mode.title || defaultShoppingContext)}
          {isDelivery
            ? button('store', address, texts.to)
            : button('store', storeName ?? texts.selectAStore, texts.atStore)}
        </p>
        {hasTimeslot && (
          <p>{button('reservation', timeslot?.bodyText || texts.changeTimeslot, timeslot?.prependText)}</p>
        )}
      </div>
    </div>
  );
});
