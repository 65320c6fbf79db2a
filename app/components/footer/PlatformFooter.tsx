import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../shared/images/assets';
import { Markup } from '../../shared/markup/Markup';
import { SafeLink } from '../../shared/markup/SafeLink';
import { useServices } from '../../shell/services';
import { texts } from '../../shell/texts';
import type { FooterLinkRecord } from './footerLinks';
import './PlatformFooter.css';
import './socialIcons.css';

interface PlatformFooterProps {
  primary: FooterLinkRecord[];
  secondary: FooterLinkRecord[];
}

/** Logo, links and copyright from the configuration. */
export const PlatformFooter = observer(function PlatformFooter({ primary, secondary }: PlatformFooterProps) {
  const { config, frameViews, lang } = useServices();
  const { click } = useAnalyticsProps();
  // Renamed with a capital letter, because JSX takes a lower-case tag for an HTML element.
  const { customFooter: CustomFooter } = frameViews;
  const copyright = lang.getValue('copyright');
  return (
    <>
      {CustomFooter && <CustomFooter />}
      <div className="footer-row">
        <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} width="150" height="36" />
        <Links links={primary} />
        <ul className="footer-social">
          {Object.entries(config.footerSocialLinks).map(([platform, href]) => (
            <li key={platform}>
              <SafeLink
                id={`footer-social-${platform}`}
                className={`icon-social-${platform}`}
                href={href}
                target="_blank"
                aria-label={platform}
                {...click(`footer ${platform} link`, 'click')}
              />
            </li>
          ))}
        </ul>
      </div>
      <div className="footer-row">
        {typeof copyright === 'string' && (
          <small>
            <Markup html={lang.template(copyright, { year: new Date().getFullYear() })} />
          </small>
        )}
        <Links links={secondary} />
      </div>
    </>
  );
});

/**
 * `text` is both label and React key, so it has to be unique within a list. The other fields, such
 * as `id` and `target`, become props of `SafeLink`.
 */
function Links({ links }: { links: FooterLinkRecord[] }) {
  return (
    <ul className="footer-links">
      {links.map(({ text, ...link }) => (
        <li key={text}>
          <SafeLink {...link}>{text}</SafeLink>
        </li>
      ))}
    </ul>
  );
}
