/*
 * Renders the configured links of the mobile home page as a list. Items are filtered by shopping
 * mode and by whether their page exists, then become links or buttons. Cart count and loyalty
 * points come from the parent and appear as badges on the items that ask for them.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Badge } from '../../../shared/kit/Badge';
import { FontIcon } from '../../../shared/kit/Icon';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { MobileHomeLink } from '../../../shell/config/builtin/navigation';
import { hasPage } from '../../../shell/page';
import { createPlatformUrl } from '../../../shell/platformChecks';
import { useServices } from '../../../shell/services';
import './MobileListNav.css';
import { texts } from '../texts';

interface MobileListNavProps {
  cartCount?: number;
  loyaltyPoints?: number;
  /** For items without a link. */
  onItemClick?: (event: MouseEvent, item: MobileHomeLink) => void;
}

/** Links on the mobile home page for the current shopping mode. */
export const MobileListNav = observer(function MobileListNav(props: MobileListNavProps) {
  const { cartCount = 0, loyaltyPoints = 0, onItemClick } = props;
  const services = useServices();
  const { auth, config, lang } = services;

  const { icons, items, variant } = config.mobileHomeLinksv2;
  // Falls back to the configured mode while the shopper has not chosen one, so that items bound to
  // a mode can still match.
  const intent = auth.getContext().intent ?? config.defaultShoppingContext;

  // Badges need both the item's flag and a number above zero. A cart count of 1 uses the singular
  // text, 2 the plural. A label without a translation is shown as it is.
  const content = ({ count, iconCssClass, label, points }: MobileHomeLink) => (
    <>
      {icons && iconCssClass && <FontIcon className={iconCssClass} />}
      <span>{String(lang.getValue(label) ?? label)}</span>
      {count && cartCount > 0 && (
        <Badge>
          {cartCount} {cartCount > 1 ? texts.items : texts.item}
        </Badge>
      )}
      {points && loyaltyPoints > 0 && (
        <Badge>
          {loyaltyPoints} {loyaltyPoints > 1 ? texts.points : texts.point}
        </Badge>
      )}
      <FontIcon className="icon-chevron-right" />
    </>
  );

  // Items without a `context` appear in every mode, and items without an `href` skip the page
  // check. An item with an `event` becomes a button even if it has an `href`; its click does
  // nothing unless `onItemClick` is given.
  return (
    <ul className="mobile-list-nav" data-variant={variant}>
      {items
        .filter(({ context }) => !context || context.some((one) => one === intent))
        .filter(({ href }) => !href || hasPage(services, href))
        .map((item) => (
          <li key={item.id}>
            {item.event || !item.href ? (
              <button type="button" id={item.id} onClick={(event) => onItemClick?.(event, item)}>
                {content(item)}
              </button>
            ) : (
              <SafeLink
                id={item.id}
                href={createPlatformUrl(config, item.href)}
                target={item.external ? '_blank' : undefined}
                referrerPolicy="no-referrer"
              >
                {content(item)}
              </SafeLink>
            )}
          </li>
        ))}
    </ul>
  );
});
