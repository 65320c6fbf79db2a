/*
 * Turns the configured quick links into a sorted list of cards for the shopping mode. `QuickLinks`
 * filters and orders them and adds the points to the loyalty card; `QuickLinkCard` decides what a
 * click does.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { FontIcon } from '../../../../shared/kit/Icon';
import type { QuickLink } from '../../../../shell/config/builtin/content';
import { StateLink } from '../../../../shell/StateLink';
import { useServices } from '../../../../shell/services';
import { openLoyalty } from '../../../nav/frame/openLoyalty';
import { texts } from '../texts';

/**
 * `id` is the link's key in the config, and `iconText` is a small text beside the icon.
 */
type Link = QuickLink & { id: string; iconText?: string };

/** Configured links for the current shopping mode. */
export const QuickLinks = observer(function QuickLinks() {
  const { auth, config, userService } = useServices();
  const { hasLoyaltyPoints } = config;
  // Any intent other than `instore` counts as `cart`. The result is the key looked up in a link's
  // `context`.
  const list = auth.getContext().intent === 'instore' ? 'list' : 'cart';

  // Requests the cards only where points are in use. A failure is ignored, and without a primary
  // card the text shows 0 points.
  useEffect(() => {
    if (hasLoyaltyPoints) userService.getLoyaltyCards().catch(() => {});
  }, [hasLoyaltyPoints, userService]);

  // `id` comes after the spread, so the config key wins over an `id` inside the link. Sorting is
  // done on the new array from `filter` and leaves the config as it is. Links with `order` 3, 1
  // and 2 come out as 1, 2, 3.
  const links = Object.entries(config.quickLinks)
    .map(([id, link]): Link => ({ ...link, id }))
    .filter(({ context }) => context[list])
    .sort((one, other) => one.order - other.order);
  const points = userService.getPrimaryLoyaltyCard()?.points_balance ?? 0;

  return (
    <section className="home-quick-links">
      <h2>{texts.quickLinks}</h2>
      <ul>
        {links.map((link) => (
          <li key={link.id}>
            <QuickLinkCard
              {...link}
              iconText={link.id === 'loyalty' && hasLoyaltyPoints ? `${points} ${texts.points}` : undefined}
            />
          </li>
        ))}
      </ul>
    </section>
  );
});

const QuickLinkCard = observer(function QuickLinkCard({
  id,
  name,
  icon,
  iconText,
  state,
  stateParams,
  href,
  dotComLinkPath,
}: Link) {
  const services = useServices();
  const { config, mobileService } = services;
  const card = {
    'aria-label': `${texts.quickLink} - ${name}`,
    children: (
      <>
        <FontIcon className={`icon-${icon}`} />
        {iconText && <small>{iconText}</small>}
        <span>{name}</span>
      </>
    ),
  };
  // The first match wins: the loyalty link opens its own view even if it has an `href` or a
  // `state`, and `href` goes before `state`.
  if (id === 'loyalty') return <button type="button" {...card} onClick={() => openLoyalty(services)} />;
  if (href) return <a {...card} href={href} target="_blank" rel="noopener noreferrer" />;
  if (state) return <StateLink {...card} to={state} params={stateParams} />;
  // Applies only to the last case, links to the `dotComModule` site. A browser stays in the same
  // window; the app opens another.
  const inNewWindow = mobileService.isMobileApp() ? { target: '_blank', rel: 'noopener noreferrer' } : undefined;
  return <a {...card} {...inNewWindow} href={config.dotComModule.url + dotComLinkPath} />;
});
